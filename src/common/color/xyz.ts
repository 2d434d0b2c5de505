/*
 * Converts linear RGB to XYZ and back with two matrices that undo each other up to rounding;
 * nothing is clipped.
 */
import type { Rgb, Xyz } from './spaces';

export function linearRgbToXyz({ r, g, b }: Rgb): Xyz {
  return {
    x: (0.4124564 * r + 0.3575761 * g + 0.1804375 * b) * 100,
    y: (0.2126729 * r + 0.7151522 * g + 0.072175 * b) * 100,
    z: (0.0193339 * r + 0.119192 * g + 0.9503041 * b) * 100,
  };
}

export function xyzToLinearRgb(xyz: Xyz): Rgb {
  const x = xyz.x / 100;
  const y = xyz.y / 100;
  const z = xyz.z / 100;
  return {
    r: 3.2404542 * x - 1.5371385 * y - 0.4985314 * z,
    g: -0.969266 * x + 1.8760108 * y + 0.041556 * z,
    b: 0.0556434 * x - 0.2040259 * y + 1.0572252 * z,
  };
}
