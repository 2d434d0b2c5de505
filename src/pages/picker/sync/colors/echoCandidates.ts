import { dequal } from 'dequal';
import type { ColorOriginalType, ProtocolColorInfo } from '../../../../common/color/colorInfo';
import type { Hsv, Rgb } from '../../../../common/color/spaces';
import { vhsvUiToHsvUi } from '../../../../common/color/vhsv';
import { createCompleteColorInfo } from '../../color/createCompleteColorInfo';
import {
  type ColorPickCurrentTarget,
  type EditableColorTarget,
  type FullColorInfo,
  getActiveColorInfo,
} from '../../color/fullColorInfo';
import { colorInfoFromProtocol } from '../../color/protocolColor';

// The host application reports each colour that it is given. These rules tell such an echo, which may
// be late, rounded or clamped, from a colour that the user chose over there.

export const COLOR_ECHO_CANDIDATE_TTL_MS = 2000;
const RGB_ECHO_TOLERANCE = 1;
const HSV_HUE_ECHO_TOLERANCE = 0.5;
const HSV_SV_ECHO_TOLERANCE = 0.5;
const CANDIDATE_LIMIT = 128;

/** A colour that was sent to the host application, and how its echo may look. */
interface EchoCandidate {
  application: string | null;
  sourceRgb: Rgb;
  hue: number;
  /** The numbers in which the user chose the colour. */
  chosen: HueCoordinates | undefined;
  /** The host shows no HSV saturation above 100, which a V-HSV colour may have. */
  clamped: { rgb: Rgb; hsv: Hsv } | undefined;
  expiresAt: number;
}

/** For HSL, `v` is the lightness. */
interface HueCoordinates extends Hsv {
  type: 'HSV' | 'HSL' | 'VHSV';
}

/** The colours sent lately, oldest first. The transparent colour is never edited, so it has none. */
export type ColorEchoFingerprints = Record<EditableColorTarget, EchoCandidate[]>;

export function createEmptyColorEchoFingerprints(): ColorEchoFingerprints {
  return { FORE: [], BACK: [] };
}

export function rememberPanelColorFingerprint(
  fingerprints: ColorEchoFingerprints,
  slot: ColorPickCurrentTarget,
  color: ProtocolColorInfo,
  application: string | null = null,
  now = Date.now(),
): void {
  if (slot === 'TRANSPARENT') return;
  const candidates = pruneCandidates(fingerprints[slot], application, now);
  candidates.push(createEchoCandidate(color, application, now));
  if (candidates.length > CANDIDATE_LIMIT) candidates.shift();
  fingerprints[slot] = candidates;
}

/** Another window has sent its selected colour. */
export function rememberSharedColorFingerprint(
  fingerprints: ColorEchoFingerprints,
  full: FullColorInfo,
  application: string | null = null,
  now = Date.now(),
): void {
  const color = getActiveColorInfo(full);
  rememberPanelColorFingerprint(fingerprints, full.currentTarget, color, application, now);
}

export function pruneCandidates(
  candidates: EchoCandidate[],
  application: string | null,
  now: number,
): EchoCandidate[] {
  return candidates.filter(
    candidate => candidate.application === application && candidate.expiresAt >= now,
  );
}

/** Called for each turn of the knob, so it computes nothing that can wait for a report. */
export function createEchoCandidate(
  color: ProtocolColorInfo,
  application: string | null,
  now: number,
): EchoCandidate {
  const chosen = getHueCoordinates(color, color.originalType);
  return {
    application,
    sourceRgb: color.rgbValue ?? colorInfoFromProtocol(color).rgbValue,
    hue: chosen?.h ?? (color.hsvValue ?? colorInfoFromProtocol(color).hsvValue).h,
    chosen,
    clamped: application === null ? undefined : getClampedEcho(color),
    expiresAt: now + COLOR_ECHO_CANDIDATE_TTL_MS,
  };
}

function getClampedEcho({ originalType, vhsvValue }: ProtocolColorInfo): EchoCandidate['clamped'] {
  if (originalType !== 'VHSV' || !vhsvValue) return undefined;
  const { h, s, v } = vhsvUiToHsvUi(vhsvValue.h, vhsvValue.s, vhsvValue.v);
  if (s <= 100) return undefined;
  const hsv = { h, s: 100, v };
  return { hsv, rgb: createCompleteColorInfo({ type: 'HSV', value: hsv }).rgbValue };
}

function getHueCoordinates(
  { hsvValue, hslValue, vhsvValue }: ProtocolColorInfo,
  type: ColorOriginalType,
): HueCoordinates | undefined {
  if (type === 'HSV' && hsvValue) return { type, ...hsvValue };
  if (type === 'VHSV' && vhsvValue) return { type, ...vhsvValue };
  if (type === 'HSL' && hslValue) return { type, h: hslValue.h, s: hslValue.s, v: hslValue.l };
  return undefined;
}

/** A colour that the host application reports. */
interface HostReport {
  rgb: Rgb;
  hsv: Hsv;
  chosen: HueCoordinates | undefined;
}

export function readHostReport(color: ProtocolColorInfo): HostReport {
  const { rgbValue, hsvValue } = colorInfoFromProtocol(color);
  return {
    rgb: color.rgbValue ?? rgbValue,
    hsv: hsvValue,
    chosen: getHueCoordinates(color, color.originalType),
  };
}

/** How a colour of the host application relates to one that it was sent. */
type EchoVerdict = 'echo' | 'edited-there' | 'unrelated';

export function compareWithCandidate(report: HostReport, candidate: EchoCandidate): EchoVerdict {
  const { sourceRgb, clamped } = candidate;
  if (isRgbClose(report.rgb, sourceRgb) || (clamped && isRgbClose(report.rgb, clamped.rgb))) {
    return isEditThatLooksTheSame(report, candidate) ? 'edited-there' : 'echo';
  }
  return clamped && isHsvClose(report.hsv, clamped.hsv) ? 'echo' : 'unrelated';
}

/** Bit by bit, as the host application shows the colour. */
export function isSameRgb({ rgb }: HostReport, { sourceRgb, clamped }: EchoCandidate): boolean {
  return dequal(rgb, sourceRgb) || dequal(rgb, clamped?.rgb);
}

/** The user turned the hue of a grey, or moved a number by too little to change the 8-bit colour. */
function isEditThatLooksTheSame(
  { rgb, chosen: chosenThere }: HostReport,
  { sourceRgb, hue, chosen }: EchoCandidate,
): boolean {
  if (!chosenThere) return false;
  // A host that keeps 8-bit channels only computes its numbers from them: no hue for a grey.
  const rounded = createCompleteColorInfo({ type: 'RGB', value: sourceRgb });
  const computed = getHueCoordinates(rounded, chosenThere.type);
  if (computed && isHsvClose(chosenThere, computed)) return false;
  const isGreyTurned =
    isGrey(rgb) && isGrey(sourceRgb) && hueDistance(chosenThere.h, hue) > HSV_HUE_ECHO_TOLERANCE;
  return isGreyTurned || (chosenThere.type === chosen?.type && !isHsvClose(chosenThere, chosen));
}

function isRgbClose(a: Rgb, b: Rgb): boolean {
  return (
    Math.abs(a.r - b.r) <= RGB_ECHO_TOLERANCE &&
    Math.abs(a.g - b.g) <= RGB_ECHO_TOLERANCE &&
    Math.abs(a.b - b.b) <= RGB_ECHO_TOLERANCE
  );
}

function isGrey({ r, g, b }: Rgb): boolean {
  return r === g && g === b;
}

function isHsvClose(a: Hsv, b: Hsv): boolean {
  return (
    hueDistance(a.h, b.h) <= HSV_HUE_ECHO_TOLERANCE &&
    Math.abs(a.s - b.s) <= HSV_SV_ECHO_TOLERANCE &&
    Math.abs(a.v - b.v) <= HSV_SV_ECHO_TOLERANCE
  );
}

/** 359 and 1 are 2 apart. */
function hueDistance(a: number, b: number): number {
  return Math.abs(((((a - b + 540) % 360) + 360) % 360) - 180);
}
