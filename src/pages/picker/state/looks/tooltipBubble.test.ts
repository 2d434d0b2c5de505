/*
 * Checks the size and position of the two mask layers, body first and tail second, at the limits
 * of bubble width and tail position.
 */
import { expect, test } from 'vitest';
import { getColorPickerTooltipBubbleMaskStyle } from './tooltipBubble';

// With a radius of 4 and a tail of 12 the narrowest bubble is 20 wide, and at width 100 the tail
// may start from 4 to 84.
test.each([
  ['a short text', { width: 10 }, '20px 26px, 12px 4px', '0 0, 4px 100%'],
  ['a fraction of a pixel', { width: 60.2 }, '61px 26px, 12px 4px', '0 0, 24.5px 100%'],
  [
    'an anchor beyond the right end',
    { width: 100, tailLeft: 95 },
    '100px 26px, 12px 4px',
    '0 0, 84px 100%',
  ],
  [
    'a bubble below its anchor',
    { width: 100, side: 'bottom' as const, tailLeft: -3 },
    '100px 26px, 12px 4px',
    '0 100%, 4px 0',
  ],
])('%s keeps the tail between the round corners', (_, options, size, position) => {
  const style = getColorPickerTooltipBubbleMaskStyle(options);
  expect([style.maskSize, style.maskPosition]).toEqual([size, position]);
});
