import type { IconNode } from './drawIcon';

/** The icon's first colour, else that of the text around it. */
export const iconColor = 'var(--mv-icon-color-1, currentColor)';

/** A line with round ends, as nearly all icons are drawn with. */
export function line(d: string, { width = 3, fill = 'none' } = {}): IconNode {
  return [
    'path',
    {
      d,
      fill,
      stroke: iconColor,
      'stroke-width': width,
      'stroke-linecap': 'round',
      'stroke-linejoin': 'round',
    },
  ];
}
