/*
 * Holds the SVG paths of the drawn mouse: for each action a closed outline and the marks on it,
 * then those outlines joined into one path, the body below them and a separator line. All share
 * one coordinate space, so a shape that moves must move together with its neighbours.
 */
import type { IconNode } from '../../../kit/icons/drawIcon';
import { iconColor, line } from '../../../kit/icons/line';
import type { MouseActionId } from './mouseActions';

// A mouse from above, 204 × 240. Its buttons are cut out around the wheel, and its parts stand apart.

interface MouseRegion {
  outline: string;
  mark: IconNode[];
}

/**
 * A path such as `M46 54h0` has no length, so the dot shows by the caps of its line alone.
 */
const dot = (d: string) => line(d, { width: 7 });
const thin = (d: string) => line(d, { width: 1.5 });

export const mouseRegions: Readonly<Record<MouseActionId, MouseRegion>> = {
  left: {
    outline: 'M0 90C0 34 38 0 92 0H97a3 3 0 0 1 3 3V39.1A22 22 0 0 0 80 61V90z',
    mark: [dot('M46 54h0')],
  },
  'left-x2': {
    outline: 'M0 90H80V99A22 22 0 0 0 100 120.9V157a3 3 0 0 1-3 3H3a3 3 0 0 1-3-3z',
    mark: [
      dot('M36 125h0'),
      thin('M44.5 122.5l5 5M49.5 122.5l-5 5M54 121.8a2.8 2.8 0 0 1 5.6 0c0 2.4-5.6 4-5.6 7.2h6'),
    ],
  },
  right: {
    outline:
      'M204 90C204 34 166 0 112 0H107a3 3 0 0 0-3 3V39.1A22 22 0 0 1 124 61V99A22 22 0 0 1 104 120.9V157a3 3 0 0 0 3 3h94a3 3 0 0 0 3-3z',
    mark: [dot('M158 54h0')],
  },
  'wheel-up': {
    outline: 'M84 80V61a18 18 0 0 1 36 0V80H115a13 13 0 0 0-26 0z',
    mark: [thin('M97 58.5l5-5 5 5')],
  },
  'wheel-down': {
    outline: 'M84 80V99a18 18 0 0 0 36 0V80H115a13 13 0 0 1-26 0z',
    mark: [thin('M97 101.5l5 5 5-5')],
  },
  'wheel-press': {
    outline: 'M113 80a11 11 0 1 1-22 0 11 11 0 0 1 22 0z',
    mark: [line('M98.5 76.5h7l-3.5 4z', { width: 1, fill: iconColor }), thin('M98 84.5h8')],
  },
};

/**
 * Each outline starts with an absolute `M` and ends with `z`, so they can be joined with nothing
 * between them.
 */
export const mouseParts = Object.values(mouseRegions)
  .map(({ outline }) => outline)
  .join('');
export const mouseBody = 'M0 167a3 3 0 0 1 3-3H201a3 3 0 0 1 3 3V240H0z';
/** Between click and double click. */
export const mouseSeparator = 'M34 90h24';
