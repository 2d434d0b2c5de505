import { clamp } from './clamp';
import { linearRgbToHsvUi } from './hsv';
import { hueAndChromaToLinearRgb } from './hue';
import type { Hsv, Rgb } from './spaces';

/*
 * V-HSV is HSV with another saturation: it measures chroma (largest minus smallest sRGB channel)
 * with a correction by value, so saturation 100 is fully saturated at every value. At value 100 the
 * two spaces coincide.
 */

/** Chroma of a V-HSV saturation at a value, all fractions. It can exceed the value. */
function saiVhsvChroma(s: number, v: number): number {
  return s + (v - 1) * 0.5 * s * s;
}

/** Inverse of `saiVhsvChroma`, all fractions; not clamped. */
function saiVhsvSaturationFromHsvChroma(chroma: number, v: number): number {
  const curve = (v - 1) * 0.5;
  if (Math.abs(curve) < 1e-12) return chroma;
  return (Math.sqrt(Math.max(0, 0.25 + curve * chroma)) - 0.5) / curve;
}

function saturationFromChroma(chroma: number, v: number): number {
  return clamp(saiVhsvSaturationFromHsvChroma(chroma, v), 0, 1) * 100;
}

export function vhsvUiToLinearRgb(h: number, s: number, v: number): Rgb {
  const value = clamp(v / 100, 0, 1);
  return hueAndChromaToLinearRgb(h, saiVhsvChroma(clamp(s / 100, 0, 1), value), value);
}

/** For an HSV colour that was derived from RGB. */
export function derivedHsvToVhsvUi({ h, s, v }: Hsv): Hsv {
  return { h, s: saturationFromChroma((s / 100) * (v / 100), v / 100), v };
}

export function linearRgbToVhsvUi(linear: Rgb): Hsv {
  return derivedHsvToVhsvUi(linearRgbToHsvUi(linear));
}

/** The HSV saturation exceeds 100 where the chroma exceeds the value. */
export function vhsvUiToHsvUi(h: number, s: number, v: number): Hsv {
  const value = clamp(v / 100, 0, 1);
  const saturation = clamp(s / 100, 0, 1);
  if (value === 0) return { h, s: saturation * 100, v: 0 };
  return { h, s: (saiVhsvChroma(saturation, value) / value) * 100, v: value * 100 };
}

/** Black keeps its saturation, so that a wheel's indicator stays where it is. */
export function hsvUiToVhsvUi(h: number, s: number, v: number): Hsv {
  const value = clamp(v / 100, 0, 1);
  if (value === 0) return { h, s: clamp(s / 100, 0, 1) * 100, v: 0 };
  return { h, s: saturationFromChroma((s / 100) * value, value), v: value * 100 };
}
