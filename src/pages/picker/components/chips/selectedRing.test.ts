/*
 * Checks ring thickness and gap for several pixel ratios, with 0 treated like 1, and how a size is
 * rounded.
 */
import { expect, test } from 'vitest';
import { getCircleSelectedDeviceGeometry, getSelectedRingDeviceMetrics } from './selectedRing';

test.each([
  [1, 2, 1],
  [1.25, 3, 1],
  [1.5, 3, 2],
  [2, 4, 2],
  [0, 2, 1],
])('at %d device pixels per CSS pixel a ring is %i thick and %i away', (ratio, ring, gap) => {
  expect(getSelectedRingDeviceMetrics(ratio)).toEqual({ ring, gap });
});

// 21 × 1.25 = 26.25 rounds to 26 device pixels, which take up 26 / 1.25 = 20.8 CSS pixels.
test('a ring takes whole device pixels, also where the chip does not', () => {
  expect(getCircleSelectedDeviceGeometry(21, 1.25)).toMatchObject({ device: 26, cssSize: 20.8 });
});
