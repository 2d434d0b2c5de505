/*
 * Converts HSV, with saturation and value in percent, from and to RGB, and directly to HSL. Hue
 * and chroma are handled by helpers shared with the other hue-based spaces.
 */
import { clamp } from './clamp';
import { hueAndChromaToLinearRgb, hueOfSrgbFloat } from './hue';
import type { Hsl, Hsv, Rgb } from './spaces';
import { linearToSrgbFloat } from './srgb';

/** Black and white get exactly 0 and 100, which the sRGB formulas miss by a hair. */
function snapHsvValuePercent(percent: number): number {
  if (Math.abs(percent) < 1e-9) return 0;
  if (Math.abs(percent - 100) < 1e-9) return 100;
  return percent;
}

export function srgbFloatToHsvUi(srgb: Rgb): Hsv {
  const max = Math.max(srgb.r, srgb.g, srgb.b);
  const chroma = max - Math.min(srgb.r, srgb.g, srgb.b);
  return {
    h: hueOfSrgbFloat(srgb, max, chroma),
    s: max === 0 ? 0 : (chroma / max) * 100,
    v: snapHsvValuePercent(max * 100),
  };
}

export function linearRgbToHsvUi(linear: Rgb): Hsv {
  return srgbFloatToHsvUi(linearToSrgbFloat(linear));
}

/**
 * Saturation and value are clamped here, unlike in the direct conversion to HSL, so the result
 * stays inside sRGB.
 */
export function hsvUiToLinearRgb(h: number, s: number, v: number): Rgb {
  const value = clamp(v / 100, 0, 1);
  return hueAndChromaToLinearRgb(h, value * clamp(s / 100, 0, 1), value);
}

/** Exact, without the way through RGB; nothing is clamped. */
export function hsvUiToHslUi(h: number, s: number, v: number): Hsl {
  const chroma = (v / 100) * (s / 100);
  const lightness = (v / 100) * (1 - s / 100 / 2);
  // Stays 0 for lightness 0 or 1, where a divisor would be 0, and for lightness outside that
  // range. Full saturation and value give chroma 1 and lightness 0.5, hence saturation 100.
  let saturation = 0;
  if (lightness > 0 && lightness < 0.5) saturation = chroma / (2 * lightness);
  else if (lightness >= 0.5 && lightness < 1) saturation = chroma / (2 - 2 * lightness);
  return { h, s: saturation * 100, l: lightness * 100 };
}
