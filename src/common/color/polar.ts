import type { Lab, Lch } from './spaces';

/** The polar form of a Lab plane, CIE or OK. A chroma too small to have a hue gets hue 0. */
export function labPlaneToPolar(l: number, a: number, b: number): Lch {
  const c = Math.sqrt(a * a + b * b);
  if (c < 1e-8) return { l, c, h: 0 };
  const h = (Math.atan2(b, a) * 180) / Math.PI;
  // A hue a hair below 0 rounds up to 360, which is 0.
  return { l, c, h: h < 0 ? (h + 360) % 360 : h };
}

export function polarToLabPlane({ l, c, h }: Lch): Lab {
  const angle = (h * Math.PI) / 180;
  return { l, a: c * Math.cos(angle), b: c * Math.sin(angle) };
}
