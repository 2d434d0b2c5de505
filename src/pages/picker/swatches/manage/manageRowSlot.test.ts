/*
 * Pins the borders between places: a pointer exactly on a row's middle, as at 60, already counts
 * as past it.
 */
import { expect, test } from 'vitest';
import { findManageRowSlot } from './manageRowSlot';

test.each([
  [0, 0],
  [59, 0],
  // The first row reaches from 40 to 80.
  [60, 1],
  [99, 1],
  [100, 2],
  [500, 2],
])('at %i of a list with two rows a card lands at place %i', (contentY, slot) => {
  expect(findManageRowSlot([40, 32], 32, contentY)).toBe(slot);
});
