/*
 * Checks which edge of a dragged component leads over a series of pointer positions, and how fast
 * an area scrolls near its ends.
 */
import { expect, test } from 'vitest';
import {
  getColorPickerAutoScrollIntent,
  getColorPickerDragBoundaryY,
  startColorPickerDragMotion,
  updateColorPickerDragMotion,
} from './dragMotion';

test('the leading edge follows clear movements and not a trembling hand', () => {
  // Top 100, middle 120. 113 is only 3 away from 110; 115 is 5 away and means down, so 105 + 40 =
  // 145; 111 is 4 back from 115 and means up.
  let motion = startColorPickerDragMotion(110, 10, 40);
  const edges = [getColorPickerDragBoundaryY(motion)];
  for (const y of [113, 115, 112, 111]) {
    motion = updateColorPickerDragMotion(motion, y);
    edges.push(getColorPickerDragBoundaryY(motion));
  }
  // Middle, middle, bottom, bottom, top.
  expect(edges).toEqual([120, 123, 145, 142, 101]);
});

const area = { top: 100, bottom: 500 };
// For 495 going down: 5 inside, so (12 - 5) / 32 = 0.21875 and 50 + 350 * 0.21875 = 126.5625.
test.each([
  [112, 'up', 50],
  [80, 'up', 400],
  [79, 'up', undefined],
  [113, 'up', undefined],
  [100, 'down', undefined],
  [495, 'down', 126.5625],
  [520, 'down', 400],
  [521, 'down', undefined],
] as const)('an edge at %i that goes %s scrolls with %s px/s', (y, direction, speed) => {
  expect(getColorPickerAutoScrollIntent(y, direction, area)?.speed).toBe(speed);
});
