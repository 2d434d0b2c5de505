import { clamp } from './clamp';
import type { Rgb } from './spaces';
import { srgbFloatToLinear } from './srgb';

/** Any angle in degrees, brought into 0 ≤ hue < 360. */
export function normalizeHue(hue: number): number {
  return ((hue % 360) + 360) % 360;
}

/** The hue that HSL, HSV and V-HSV share, in degrees; `max` and `chroma` are those of the colour. */
export function hueOfSrgbFloat({ r, g, b }: Rgb, max: number, chroma: number): number {
  if (chroma === 0) return 0;
  if (max === r) {
    const turns = (g - b) / (6 * chroma) + (g < b ? 1 : 0);
    // A hue a hair below 0 rounds up to a whole turn, which is 0.
    return turns === 1 ? 0 : turns * 360;
  }
  if (max === g) return ((b - r) / (6 * chroma) + 1 / 3) * 360;
  return ((r - g) / (6 * chroma) + 2 / 3) * 360;
}

/** The colour whose largest channel is `value` and whose smallest lies `chroma` below it. */
export function hueAndChromaToLinearRgb(hue: number, chroma: number, value: number): Rgb {
  const sector = normalizeHue(hue) / 60;
  const min = value - chroma;
  // V-HSV chroma can exceed the value; what falls below 0 is cut off.
  const high = clamp(chroma + min, 0, 1);
  const middle = clamp(chroma * (1 - Math.abs((sector % 2) - 1)) + min, 0, 1);
  const low = clamp(min, 0, 1);
  if (sector < 1) return srgbFloatToLinear(high, middle, low);
  if (sector < 2) return srgbFloatToLinear(middle, high, low);
  if (sector < 3) return srgbFloatToLinear(low, high, middle);
  if (sector < 4) return srgbFloatToLinear(low, middle, high);
  if (sector < 5) return srgbFloatToLinear(middle, low, high);
  return srgbFloatToLinear(high, low, middle);
}
