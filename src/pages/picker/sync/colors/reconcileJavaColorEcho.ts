import { dequal } from 'dequal';
import type {
  ColorOriginalType,
  ColorSpaceValues,
  ProtocolColorInfo,
} from '../../../../common/color/colorInfo';
import type { EditableColorTarget, FullColorInfo } from '../../color/fullColorInfo';
import {
  colorInfoFromHostUpdate,
  colorInfoFromProtocol,
  sourceFromProtocol,
} from '../../color/protocolColor';
import {
  type ColorEchoFingerprints,
  compareWithCandidate,
  createEchoCandidate,
  isSameRgb,
  pruneCandidates,
  readHostReport,
} from './echoCandidates';

interface ReconcileOptions {
  fingerprints: ColorEchoFingerprints;
  application?: string | null;
  now?: number;
}

/**
 * What the picker is to show after the host application has reported `incoming`: the colours as they
 * stand here where the report only echoes what was sent, and the host's own where the user chose there.
 */
export function reconcileJavaColorEcho(
  incoming: FullColorInfo,
  local: FullColorInfo,
  options: ReconcileOptions,
): FullColorInfo {
  return {
    ...incoming,
    foreColor: reconcileSlot('FORE', incoming.foreColor, local.foreColor, options),
    backColor: reconcileSlot('BACK', incoming.backColor, local.backColor, options),
  };
}

function reconcileSlot(
  slot: EditableColorTarget,
  incoming: ProtocolColorInfo,
  local: ProtocolColorInfo,
  { fingerprints, application = null, now = Date.now() }: ReconcileOptions,
): ProtocolColorInfo {
  const candidates = pruneCandidates(fingerprints[slot], application, now);
  fingerprints[slot] = candidates;
  const report = readHostReport(incoming);
  const verdicts = candidates.map(candidate => compareWithCandidate(report, candidate));

  const present = createEchoCandidate(local, application, now);
  const isOfPresentColor = compareWithCandidate(report, present) === 'echo';

  // The candidates stay: a host may report the same colour more than once. It also reports the slot that
  // nobody has touched for long, which is to keep its numbers.
  if (verdicts.includes('echo') || (isOfPresentColor && isSameRgb(report, present))) {
    return isOfPresentColor ? mergeJavaFieldsOntoLocalEcho(incoming, local) : local;
  }
  fingerprints[slot] = [];
  return colorInfoFromHostUpdate(incoming);
}

type Space = keyof ColorSpaceValues;

/** HSV and its relatives follow from RGB alone: the host's differ by rounding, and lose a grey's hue. */
const HUE_SPACES: Space[] = ['hsvValue', 'hslValue', 'vhsvValue'];
const OWN_SPACES: Partial<Record<ColorOriginalType, Space[]>> = {
  LAB: ['labValue', 'lchValue'],
  LCH: ['labValue', 'lchValue'],
  OKLAB: ['oklabValue', 'oklchValue'],
  OKLCH: ['oklabValue', 'oklchValue'],
  RGB: ['rgbValue'],
  CMYK: ['cmykValue'],
};

/** The local colour, with the numbers that the host computes in its own way, its CMYK for example. */
function mergeJavaFieldsOntoLocalEcho(
  incoming: ProtocolColorInfo,
  local: ProtocolColorInfo,
): ProtocolColorInfo {
  if (!sourceFromProtocol(incoming)) return local;
  const derived = colorInfoFromProtocol(incoming);
  const kept = [...HUE_SPACES, ...(OWN_SPACES[local.originalType] ?? [])];
  const { originalType: _, ...spaces } = incoming;
  const own = Object.entries(spaces).filter(([name, value]) => {
    const space = name as Space;
    return value && !kept.includes(space) && !dequal(value, derived[space]);
  });
  return own.length > 0 ? { ...local, ...Object.fromEntries(own) } : local;
}
