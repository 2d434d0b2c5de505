import { clamp } from './clamp';
import type { Rgb } from './spaces';

/** Not clipped: values outside 0–1 follow the segment on their side. */
function srgbChannelToLinear(channel: number): number {
  return channel > 0.04045 ? ((channel + 0.055) / 1.055) ** 2.4 : channel / 12.92;
}

/** Not clipped. 1 gives 0.9999999999999999, the nearest to 1 that the formula comes. */
export function linearToSrgbChannel(channel: number): number {
  return channel > 0.0031308 ? 1.055 * channel ** (1 / 2.4) - 0.055 : 12.92 * channel;
}

export function srgbFloatToLinear(r: number, g: number, b: number): Rgb {
  return { r: srgbChannelToLinear(r), g: srgbChannelToLinear(g), b: srgbChannelToLinear(b) };
}

/** Clipped to the sRGB gamut, channel by channel. */
export function linearToSrgbFloat({ r, g, b }: Rgb): Rgb {
  return {
    r: clamp(linearToSrgbChannel(r), 0, 1),
    g: clamp(linearToSrgbChannel(g), 0, 1),
    b: clamp(linearToSrgbChannel(b), 0, 1),
  };
}

export function rgbToLinearRgb({ r, g, b }: Rgb): Rgb {
  return srgbFloatToLinear(r / 255, g / 255, b / 255);
}

export function srgbFloatToRgb({ r, g, b }: Rgb): Rgb {
  return { r: Math.round(r * 255), g: Math.round(g * 255), b: Math.round(b * 255) };
}

export function linearRgbToRgb(linear: Rgb): Rgb {
  return srgbFloatToRgb(linearToSrgbFloat(linear));
}
