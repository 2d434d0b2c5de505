import type { Cmyk, Hsl, Hsv, Lab, Lch, Rgb } from './spaces';

export const colorOriginalTypes = [
  'HSL',
  'HSV',
  'RGB',
  'CMYK',
  'LAB',
  'VHSV',
  'LCH',
  'OKLAB',
  'OKLCH',
] as const;

export type ColorOriginalType = (typeof colorOriginalTypes)[number];

/** A colour in the one space that was edited. */
export type ColorSource =
  | { type: 'HSV' | 'VHSV'; value: Hsv }
  | { type: 'HSL'; value: Hsl }
  | { type: 'RGB'; value: Rgb }
  | { type: 'CMYK'; value: Cmyk }
  | { type: 'LAB' | 'OKLAB'; value: Lab }
  | { type: 'LCH' | 'OKLCH'; value: Lch };

/** The nine spaces of a colour record, in the order in which it holds them. */
export interface ColorSpaceValues {
  hsvValue: Hsv;
  hslValue: Hsl;
  /** 8-bit. */
  rgbValue: Rgb;
  cmykValue: Cmyk;
  labValue: Lab;
  vhsvValue: Hsv;
  lchValue: Lch;
  oklabValue: Lab;
  oklchValue: Lch;
}

/** One colour in all nine spaces; `originalType` names the space that holds the source's own numbers. */
export interface ColorInfo extends ColorSpaceValues {
  originalType: ColorOriginalType;
}

/** A colour as it travels between programs and windows: any space may be missing. */
export type ProtocolColorInfo = { originalType: ColorOriginalType } & {
  [Space in keyof ColorSpaceValues]?: ColorSpaceValues[Space] | null;
};

export function isCompleteColorInfo(info: Partial<ProtocolColorInfo>): info is ColorInfo {
  return (
    info.hsvValue != null &&
    info.hslValue != null &&
    info.rgbValue != null &&
    info.cmykValue != null &&
    info.labValue != null &&
    info.vhsvValue != null &&
    info.lchValue != null &&
    info.oklabValue != null &&
    info.oklchValue != null
  );
}
