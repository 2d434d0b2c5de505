import { clamp } from './clamp';
import type { Rgb } from './spaces';
import { linearRgbToRgb, rgbToLinearRgb } from './srgb';

/** Reads the first six digits, with or without "#"; nothing when they are not hexadecimal. */
export function hexToRgb(text: string): Rgb | undefined {
  const digits = /^#?([0-9a-f]{6})/i.exec(text)?.[1];
  if (!digits) return undefined;
  const value = Number.parseInt(digits, 16);
  return { r: value >> 16, g: (value >> 8) & 255, b: value & 255 };
}

/** "#" and six lower-case digits; channels are rounded and clamped to 0–255. */
export function rgbToHex({ r, g, b }: Rgb): string {
  return `#${hexPair(r)}${hexPair(g)}${hexPair(b)}`;
}

function hexPair(channel: number): string {
  return clamp(Math.round(channel), 0, 255).toString(16).padStart(2, '0');
}

export function hexToLinearRgb(text: string): Rgb | undefined {
  const rgb = hexToRgb(text);
  return rgb && rgbToLinearRgb(rgb);
}

export function linearRgbToHex(linear: Rgb): string {
  return rgbToHex(linearRgbToRgb(linear));
}
