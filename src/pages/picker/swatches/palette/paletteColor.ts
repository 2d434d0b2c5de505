import { clamp } from '../../../../common/color/clamp';
import { linearRgbToOklch, oklchToRgb } from '../../../../common/color/oklch';
import type { Lch, Rgb } from '../../../../common/color/spaces';
import { rgbToLinearRgb } from '../../../../common/color/srgb';

/** A colour of a swatch card, in OKLCH. */
export interface PaletteColor extends Readonly<Lch> {
  readonly name?: string;
}

/** What a palette file holds of a colour: whole channels from 0 to 255. */
export interface SwatchExportRgbEntry extends Rgb {
  name?: string;
}

/** What a palette file gives: a card that the list has not given its id yet. */
export interface ImportedSwatchCard {
  title: string;
  colors: PaletteColor[];
  image?: string;
}

export function toExportRgbEntry({ name, ...color }: PaletteColor): SwatchExportRgbEntry {
  const { r, g, b } = oklchToRgb(color);
  return {
    name: name?.trim() || undefined,
    r: clampChannel(r),
    g: clampChannel(g),
    b: clampChannel(b),
  };
}

/** Takes what a file holds, whatever that is. */
export function rgbToColor(r: number, g: number, b: number, name?: string): PaletteColor {
  const rgb = { r: clampChannel(r), g: clampChannel(g), b: clampChannel(b) };
  const color = linearRgbToOklch(rgbToLinearRgb(rgb));
  return name ? { ...color, name } : color;
}

function clampChannel(channel: number): number {
  return Number.isNaN(channel) ? 0 : Math.round(clamp(channel, 0, 255));
}
