/*
 * Chains the conversions of the other spaces so that each reaches OKLCh through linear RGB, and
 * leaves it the same way. Whether a colour is clipped depends on the space at the other end.
 */
import { labToLinearRgb, lchToLab } from './cieLab';
import { cmykToLinearRgb } from './cmyk';
import { hexToLinearRgb, linearRgbToHex } from './hex';
import { hslUiToLinearRgb } from './hsl';
import { hsvUiToLinearRgb, linearRgbToHsvUi } from './hsv';
import { linearRgbToOklab, oklabToLinearRgb, oklabToOklch, oklchToOklab } from './oklab';
import type { CieLab, Cmyk, Hsv, Lch, Rgb } from './spaces';
import { linearRgbToRgb } from './srgb';
import { hsvUiToVhsvUi, vhsvUiToLinearRgb } from './vhsv';

/* Swatches and the history keep their colours as OKLCh; these are their ways in and out. */

export function linearRgbToOklch(linear: Rgb): Lch {
  return oklabToOklch(linearRgbToOklab(linear));
}

function labToOklch(lab: CieLab): Lch {
  return linearRgbToOklch(labToLinearRgb(lab));
}

/**
 * The CIE form cannot be relabelled as OKLCh: its lightness runs to 100 and its hues differ, so it
 * goes through linear light.
 */
export function lchToOklch(lch: Lch): Lch {
  return labToOklch(lchToLab(lch));
}

/**
 * Not clamped, so numbers beyond 100 can give a colour outside sRGB; the HSV and CMYK ways clamp
 * theirs.
 */
export function hslUiToOklch(h: number, s: number, l: number): Lch {
  return linearRgbToOklch(hslUiToLinearRgb(h, s, l));
}

export function hsvUiToOklch(h: number, s: number, v: number): Lch {
  return linearRgbToOklch(hsvUiToLinearRgb(h, s, v));
}

export function vhsvUiToOklch(h: number, s: number, v: number): Lch {
  return linearRgbToOklch(vhsvUiToLinearRgb(h, s, v));
}

export function cmykToOklch(cmyk: Cmyk): Lch {
  return linearRgbToOklch(cmykToLinearRgb(cmyk));
}

export function hexToOklch(text: string): Lch | undefined {
  const linear = hexToLinearRgb(text);
  // Only unreadable text gives undefined; black is an object of zeros and passes the test.
  return linear && linearRgbToOklch(linear);
}

export function oklchToLinearRgb(oklch: Lch): Rgb {
  return oklabToLinearRgb(oklchToOklab(oklch));
}

/**
 * Clips each channel to the gamut and rounds to 8 bits, so a wide colour does not survive the way
 * back.
 */
export function oklchToRgb(oklch: Lch): Rgb {
  return linearRgbToRgb(oklchToLinearRgb(oklch));
}

function oklchToHsvUi(oklch: Lch): Hsv {
  return linearRgbToHsvUi(oklchToLinearRgb(oklch));
}

export function oklchToVhsvUi(oklch: Lch): Hsv {
  const { h, s, v } = oklchToHsvUi(oklch);
  return hsvUiToVhsvUi(h, s, v);
}

export function oklchToHex(oklch: Lch): string {
  return linearRgbToHex(oklchToLinearRgb(oklch));
}
