/*
 * Converts linear RGB to OKLab and back: a matrix, a cube root and a second matrix, then the same
 * in reverse. Nothing is clipped, and lightness runs from 0 to about 1, not to 100.
 */
import { labPlaneToPolar, polarToLabPlane } from './polar';
import type { Lab, Lch, Rgb } from './spaces';

export function linearRgbToOklab({ r, g, b }: Rgb): Lab {
  // Colours outside the gamut can make these sums negative. Math.cbrt keeps the sign, where a
  // power of 1/3 would give NaN.
  const l = Math.cbrt(0.4122214708 * r + 0.5363325363 * g + 0.0514459929 * b);
  const m = Math.cbrt(0.2119034982 * r + 0.6806995451 * g + 0.1073969566 * b);
  const s = Math.cbrt(0.0883024619 * r + 0.2817188376 * g + 0.6299787005 * b);
  return {
    l: 0.2104542553 * l + 0.793617785 * m - 0.0040720468 * s,
    a: 1.9779984951 * l - 2.428592205 * m + 0.4505937099 * s,
    b: 0.0259040371 * l + 0.7827717662 * m - 0.808675766 * s,
  };
}

export function oklabToLinearRgb(oklab: Lab): Rgb {
  // Cubing undoes the cube root and keeps the sign as well.
  const l = (oklab.l + 0.3963377774 * oklab.a + 0.2158037573 * oklab.b) ** 3;
  const m = (oklab.l - 0.1055613458 * oklab.a - 0.0638541728 * oklab.b) ** 3;
  const s = (oklab.l - 0.0894841775 * oklab.a - 1.291485548 * oklab.b) ** 3;
  return {
    r: 4.0767416621 * l - 3.3077115913 * m + 0.2309699292 * s,
    g: -1.2684380046 * l + 2.6097574011 * m - 0.3413193965 * s,
    b: -0.0041960863 * l - 0.7034186147 * m + 1.707614701 * s,
  };
}

export function oklabToOklch({ l, a, b }: Lab): Lch {
  return labPlaneToPolar(l, a, b);
}

export function oklchToOklab(oklch: Lch): Lab {
  return polarToLabPlane(oklch);
}
