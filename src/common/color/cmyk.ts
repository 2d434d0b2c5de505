/*
 * Converts between CMYK fractions and RGB by plain arithmetic on sRGB floats, without an ink
 * profile. Linear light passes through the sRGB curve first.
 */
import { clamp } from './clamp';
import type { Cmyk, Rgb } from './spaces';
import { linearToSrgbFloat, srgbFloatToLinear } from './srgb';

export function srgbFloatToCmyk(r: number, g: number, b: number): Cmyk {
  const k = 1 - Math.max(r, g, b);
  // Black would divide by zero below, so it gets no colour ink. For comparison, (0.5, 0.25, 0)
  // gives k 0.5, c 0, m 0.5, y 1.
  if (k >= 1 - 1e-10) return { c: 0, m: 0, y: 0, k: 1 };
  return { c: (1 - r - k) / (1 - k), m: (1 - g - k) / (1 - k), y: (1 - b - k) / (1 - k), k };
}

function cmykToSrgbFloat({ c, m, y, k }: Cmyk): Rgb {
  const light = 1 - clamp(k, 0, 1);
  return {
    r: (1 - clamp(c, 0, 1)) * light,
    g: (1 - clamp(m, 0, 1)) * light,
    b: (1 - clamp(y, 0, 1)) * light,
  };
}

export function cmykToLinearRgb(cmyk: Cmyk): Rgb {
  const { r, g, b } = cmykToSrgbFloat(cmyk);
  return srgbFloatToLinear(r, g, b);
}

export function linearRgbToCmyk(linear: Rgb): Cmyk {
  const { r, g, b } = linearToSrgbFloat(linear);
  return srgbFloatToCmyk(r, g, b);
}
