/*
 * Converts linear RGB to CIE Lab and back by way of XYZ, and Lab to and from its polar form. The
 * two directions mirror each other step by step, and nothing is clipped, so a Lab colour outside
 * sRGB yields channels below 0 or above 1.
 */
import { labPlaneToPolar, polarToLabPlane } from './polar';
import type { CieLab, Lch, Rgb, Xyz } from './spaces';
import { linearRgbToXyz, xyzToLinearRgb } from './xyz';

const D65: Readonly<Xyz> = { x: 95.047, y: 100, z: 108.883 };

const LINEAR_BELOW = 0.008856;
const LINEAR_SLOPE = 7.787;
const LINEAR_OFFSET = 16 / 116;

function compress(ratio: number): number {
  return ratio > LINEAR_BELOW ? Math.cbrt(ratio) : LINEAR_SLOPE * ratio + LINEAR_OFFSET;
}

function expand(value: number): number {
  // The limit applies to the ratio, so the cube is compared, not the value: 0.1 cubes to 0.001 and
  // takes the straight line.
  const cube = value * value * value;
  return cube > LINEAR_BELOW ? cube : (value - LINEAR_OFFSET) / LINEAR_SLOPE;
}

function xyzToLab({ x, y, z }: Xyz): CieLab {
  const fx = compress(x / D65.x);
  const fy = compress(y / D65.y);
  const fz = compress(z / D65.z);
  // Black has all three at 16/116, which makes L, a and b 0.
  return { L: 116 * fy - 16, a: 500 * (fx - fy), b: 200 * (fy - fz) };
}

function labToXyz({ L, a, b }: CieLab): Xyz {
  const fy = (L + 16) / 116;
  const fx = a / 500 + fy;
  const fz = fy - b / 200;
  return { x: D65.x * expand(fx), y: D65.y * expand(fy), z: D65.z * expand(fz) };
}

export function linearRgbToLab(linear: Rgb): CieLab {
  return xyzToLab(linearRgbToXyz(linear));
}

export function labToLinearRgb(lab: CieLab): Rgb {
  return xyzToLinearRgb(labToXyz(lab));
}

export function labToLch({ L, a, b }: CieLab): Lch {
  return labPlaneToPolar(L, a, b);
}

export function lchToLab(lch: Lch): CieLab {
  const { l, a, b } = polarToLabPlane(lch);
  return { L: l, a, b };
}
