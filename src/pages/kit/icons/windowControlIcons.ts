/*
 * Defines icons as filled shapes; having no stroke, their paths are not moved by fitToPixels.
 */
import { createMvIcon } from './createMvIcon';

const fill = 'var(--mv-icon-color-1, currentColor)';

export const MvMinusFilled = createMvIcon('minus_filled', [
  ['path', { fill, d: 'M10 21h28a3 3 0 0 1 0 6H10a3 3 0 0 1 0-6z' }],
]);

/**
 * An upright plus, turned by 45 degrees around the middle.
 */
export const MvCrossFilled = createMvIcon('cross_filled', [
  [
    'path',
    {
      fill,
      transform: 'rotate(45 24 24)',
      d: 'M21 7a3 3 0 0 1 6 0v14h14a3 3 0 0 1 0 6H27v14a3 3 0 0 1-6 0V27H7a3 3 0 0 1 0-6h14z',
    },
  ],
]);
