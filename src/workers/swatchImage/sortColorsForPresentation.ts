/*
 * Gives each colour one number, worked out once before sorting, and leaves the given array as it
 * was.
 */
import { srgbFloatToHslUi } from '../../common/color/hsl';
import type { Rgb } from '../../common/color/spaces';

/** By hue; greys come first, the darkest before the others. */
export function sortColorsForPresentation(colors: readonly Rgb[]): Rgb[] {
  return colors
    .map(color => ({ color, key: getSortKey(color) }))
    .sort((a, b) => a.key - b.key)
    .map(({ color }) => color);
}

function getSortKey({ r, g, b }: Rgb): number {
  const { h, s, l } = srgbFloatToHslUi({ r: r / 255, g: g / 255, b: b / 255 });
  // Saturation and lightness add at most 3, as much as one degree of hue.
  return 3 * h + 2 * (s / 100) + l / 100;
}
