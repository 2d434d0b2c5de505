/*
 * Converts HSL, with saturation and lightness in percent, from and to RGB, and directly to HSV.
 * The formulas work on sRGB floats, so linear light is encoded before them and decoded after them.
 * Only the way from linear light clips to the gamut.
 */
import { hueOfSrgbFloat, normalizeHue } from './hue';
import type { Hsl, Hsv, Rgb } from './spaces';
import { linearToSrgbFloat, srgbFloatToLinear } from './srgb';

export function srgbFloatToHslUi(srgb: Rgb): Hsl {
  const max = Math.max(srgb.r, srgb.g, srgb.b);
  const min = Math.min(srgb.r, srgb.g, srgb.b);
  const chroma = max - min;
  const lightness = (max + min) / 2;
  // Black and white have chroma 0 too, and their divisor would be 0.
  const saturation = chroma === 0 ? 0 : chroma / (lightness > 0.5 ? 2 - max - min : max + min);
  return { h: hueOfSrgbFloat(srgb, max, chroma), s: saturation * 100, l: lightness * 100 };
}

export function linearRgbToHslUi(linear: Rgb): Hsl {
  return srgbFloatToHslUi(linearToSrgbFloat(linear));
}

/** Saturation and lightness are not clamped, so numbers outside 0–100 leave the sRGB gamut. */
export function hslUiToLinearRgb(h: number, s: number, l: number): Rgb {
  const turnTwelfths = normalizeHue(h) / 30;
  const lightness = l / 100;
  const spread = (s / 100) * Math.min(lightness, 1 - lightness);
  // Hue 120, saturation 100, lightness 50 gives k 4, 0 and 8 for red, green and blue, hence 0, 1
  // and 0.
  const channel = (offset: number): number => {
    const k = (offset + turnTwelfths) % 12;
    return lightness - spread * Math.max(-1, Math.min(k - 3, 9 - k, 1));
  };
  return srgbFloatToLinear(channel(0), channel(8), channel(4));
}

/** Exact, without the way through RGB; nothing is clamped. */
export function hslUiToHsvUi(h: number, s: number, l: number): Hsv {
  const lightness = l / 100;
  const value = lightness + (s / 100) * Math.min(lightness, 1 - lightness);
  // Value 0 has no ratio to take, so saturation becomes 0.
  const saturation = value > 0 ? 2 * (1 - lightness / value) : 0;
  return { h, s: saturation * 100, v: value * 100 };
}
