/*
 * Ranks colours by squared distance in r, g and b, which gives the same order as the distance
 * itself without a root.
 */
import type { Rgb } from '../../common/color/spaces';

export function squaredDistance(a: Rgb, b: Rgb): number {
  return (a.r - b.r) ** 2 + (a.g - b.g) ** 2 + (a.b - b.b) ** 2;
}

/** The first of the nearest colours. */
export function findNearest(color: Rgb, candidates: readonly Rgb[]): number {
  // Without candidates this 0 is still the answer.
  let nearest = 0;
  let least = Number.POSITIVE_INFINITY;
  for (let index = 0; index < candidates.length; index++) {
    const distance = squaredDistance(color, candidates[index] as Rgb);
    if (distance >= least) continue;
    least = distance;
    nearest = index;
  }
  return nearest;
}
