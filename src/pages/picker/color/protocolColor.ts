import type {
  ColorInfo,
  ColorOriginalType,
  ColorSource,
  ColorSpaceValues,
  ProtocolColorInfo,
} from '../../../common/color/colorInfo';
import { createCompleteColorInfo } from './createCompleteColorInfo';

const OWN_SPACE: Record<ColorOriginalType, keyof ColorSpaceValues> = {
  HSL: 'hslValue',
  HSV: 'hsvValue',
  RGB: 'rgbValue',
  CMYK: 'cmykValue',
  LAB: 'labValue',
  VHSV: 'vhsvValue',
  LCH: 'lchValue',
  OKLAB: 'oklabValue',
  OKLCH: 'oklchValue',
};

const BLACK: ColorSource = { type: 'RGB', value: { r: 0, g: 0, b: 0 } };

/** The space that `originalType` names, or nothing: the other spaces are never looked at. */
export function sourceFromProtocol(record: ProtocolColorInfo): ColorSource | undefined {
  const type = record.originalType;
  const value = record[OWN_SPACE[type]];
  return value ? ({ type, value } as ColorSource) : undefined;
}

/** An unusable record leaves the previous colour as it is; without one it becomes black. */
export function colorInfoFromProtocol(record: ProtocolColorInfo, previous?: ColorInfo): ColorInfo {
  const source = sourceFromProtocol(record);
  if (source) return createCompleteColorInfo(source, previous);
  return previous ?? createCompleteColorInfo(BLACK);
}

/** Keeps the host application's own numbers in every space it reported and derives the others. */
export function colorInfoFromHostUpdate(record: ProtocolColorInfo): ColorInfo {
  return copySpaces(record, colorInfoFromProtocol(record));
}

export function colorInfoToProtocol(info: ColorInfo): ColorInfo {
  return copySpaces(info, info);
}

function copySpaces(record: ProtocolColorInfo, fallback: ColorInfo): ColorInfo {
  return {
    originalType: record.originalType,
    hsvValue: { ...(record.hsvValue ?? fallback.hsvValue) },
    hslValue: { ...(record.hslValue ?? fallback.hslValue) },
    rgbValue: { ...(record.rgbValue ?? fallback.rgbValue) },
    cmykValue: { ...(record.cmykValue ?? fallback.cmykValue) },
    labValue: { ...(record.labValue ?? fallback.labValue) },
    vhsvValue: { ...(record.vhsvValue ?? fallback.vhsvValue) },
    lchValue: { ...(record.lchValue ?? fallback.lchValue) },
    oklabValue: { ...(record.oklabValue ?? fallback.oklabValue) },
    oklchValue: { ...(record.oklchValue ?? fallback.oklchValue) },
  };
}
