import type { ColorInfo } from '../../../common/color/colorInfo';
import type { Lch } from '../../../common/color/spaces';
import { createCompleteColorInfo } from './createCompleteColorInfo';

/* Colours from a few numbers of one space, as sliders and wheels hold them; nothing is clamped. */

export function buildColorInfoFromHsvUi(h: number, s: number, v: number): ColorInfo {
  return createCompleteColorInfo({ type: 'HSV', value: { h, s, v } });
}

export function buildColorInfoFromVhsvUi(h: number, s: number, v: number): ColorInfo {
  return createCompleteColorInfo({ type: 'VHSV', value: { h, s, v } });
}

export function buildColorInfoFromHslUi(h: number, s: number, l: number): ColorInfo {
  return createCompleteColorInfo({ type: 'HSL', value: { h, s, l } });
}

export function buildColorInfoFromRgbUi(r: number, g: number, b: number): ColorInfo {
  return createCompleteColorInfo({ type: 'RGB', value: { r, g, b } });
}

/** All four in percent. */
export function buildColorInfoFromCmykUi(c: number, m: number, y: number, k: number): ColorInfo {
  const value = { c: c / 100, m: m / 100, y: y / 100, k: k / 100 };
  return createCompleteColorInfo({ type: 'CMYK', value });
}

/** `l` in percent. */
export function buildColorInfoFromOklchUi(l: number, c: number, h: number): ColorInfo {
  return createCompleteColorInfo({ type: 'OKLCH', value: { l: l / 100, c, h } });
}

export function buildColorInfoFromLabUi(l: number, a: number, b: number): ColorInfo {
  return createCompleteColorInfo({ type: 'LAB', value: { l, a, b } });
}

/** Swatches and the history hold their colours as OKLCh. */
export function buildColorInfoForApplication(oklch: Lch): ColorInfo {
  return createCompleteColorInfo({ type: 'OKLCH', value: oklch });
}
