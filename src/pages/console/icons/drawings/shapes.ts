import type { IconNode } from '../../../kit/icons/drawIcon';
import { iconColor, line } from '../../../kit/icons/line';

export type IconDrawings = Readonly<Record<string, IconNode[]>>;

/**
 * Straight lines of these drawings lie at 1.5, 4.5, 7.5 … on the grid of 48, where they fill whole pixels
 * at 16 px. One in the middle lies at 22.5, with an edge between two pixels at every even size.
 */

/** Filled, with corners as round as those of the lines. */
export function solid(d: string): IconNode {
  return line(d, { fill: iconColor });
}

export function dots(d: string, width = 6): IconNode {
  return line(d, { width });
}

/** A full disc with a white mark on it. */
export function badge(mark: string): IconNode[] {
  return [
    ['path', { d: 'M43.5 24a19.5 19.5 0 1 1-39 0 19.5 19.5 0 0 1 39 0z', fill: iconColor }],
    [
      'path',
      {
        d: mark,
        fill: 'none',
        stroke: 'var(--mv-icon-color-2, #fff)',
        'stroke-width': 4,
        'stroke-linecap': 'round',
        'stroke-linejoin': 'round',
      },
    ],
  ];
}
