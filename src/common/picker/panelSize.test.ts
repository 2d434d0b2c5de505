/*
 * Checks the step from a configured panel size to a window width, and the way back.
 */
import { expect, test } from 'vitest';
import { panelSizeToDimensions, widthToPanelSize } from './panelSize';

test('panel sizes beyond the ends count as the ends, others that are none as the smallest', () => {
  // 7 is clamped to 2, while 1.5 and NaN pass the clamp but match no level.
  const widths = [0, 1, 2, -3, 7, 1.5, Number.NaN, '2', undefined].map(
    size => panelSizeToDimensions(size).width,
  );
  expect(widths).toEqual([220, 260, 300, 220, 300, 220, 220, 220, 220]);
});

test('the width of a panel size leads back to it', () => {
  expect([0, 1, 2].map(size => widthToPanelSize(panelSizeToDimensions(size).width))).toEqual([
    0, 1, 2,
  ]);
});
