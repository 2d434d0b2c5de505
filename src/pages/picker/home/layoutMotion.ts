import { areWindowsCut } from '../../kit/platform';

/** Panel and tab rail glide to their new places; otherwise they are there at once. */
export function doesLayoutGlide(): boolean {
  return !areWindowsCut && !matchMedia('(prefers-reduced-motion: reduce)').matches;
}
