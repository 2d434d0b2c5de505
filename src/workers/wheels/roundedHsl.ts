import { hexToRgb, rgbToHex } from '../../common/color/hex';
import { hslUiToHsvUi, srgbFloatToHslUi } from '../../common/color/hsl';
import { hsvUiToHslUi } from '../../common/color/hsv';
import type { Hsl, Hsv } from '../../common/color/spaces';

// `hslToRgb` is for the pictures of the wheels, pixel by pixel. The others round what they answer, so
// colour records are built with the exact conversions.

function roundToHundredth(value: number): number {
  return Math.round(value * 100) / 100;
}

export function hsvToHsl(h: number, s: number, v: number): Hsl {
  const hsl = hsvUiToHslUi(h, s, v);
  return { h, s: roundToHundredth(hsl.s), l: roundToHundredth(hsl.l) };
}

export function hslToHsv(h: number, s: number, l: number): Hsv {
  const hsv = hslUiToHsvUi(h, s, l);
  return { h, s: roundToHundredth(hsv.s), v: roundToHundredth(hsv.v) };
}

/** Takes s and l as fractions 0–1; the channels are 0–255, not rounded. */
export function hslToRgb(h: number, s: number, l: number): [r: number, g: number, b: number] {
  const q = l < 0.5 ? l * (1 + s) : l + s - l * s;
  const p = 2 * l - q;
  const channel = (turn: number): number => {
    const t = turn < 0 ? turn + 1 : turn > 1 ? turn - 1 : turn;
    if (t < 1 / 6) return (p + (q - p) * 6 * t) * 255;
    if (t < 1 / 2) return q * 255;
    if (t < 2 / 3) return (p + (q - p) * (2 / 3 - t) * 6) * 255;
    return p * 255;
  };
  return [channel(h / 360 + 1 / 3), channel(h / 360), channel(h / 360 - 1 / 3)];
}

export function hslToHex(h: number, s: number, l: number): string {
  const [r, g, b] = hslToRgb(h, s / 100, l / 100);
  return rgbToHex({ r, g, b });
}

/** Whole numbers; a text that holds no colour gives black. */
export function hexToHsl(text: string): Hsl {
  const { r, g, b } = hexToRgb(text) ?? { r: 0, g: 0, b: 0 };
  const { h, s, l } = srgbFloatToHslUi({ r: r / 255, g: g / 255, b: b / 255 });
  return { h: Math.round(h), s: Math.round(s), l: Math.round(l) };
}
