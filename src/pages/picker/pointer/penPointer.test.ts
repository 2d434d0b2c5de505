/*
 * Checks when a pen counts as touching the tablet, and how long a noted activity lasts. Fake
 * timers also hold the clock that the activity is measured by, so its end can be tested to the
 * millisecond.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { isPenInContact, isPenPointerActive, notePenPointerActivity } from './penPointer';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

test.each([
  ['a pen above the tablet', { pointerType: 'pen', buttons: 0, pressure: 0 }, false],
  ['a pen that presses', { pointerType: 'pen', buttons: 0, pressure: 0.1 }, true],
  ['a pen that only holds its side button', { pointerType: 'pen', buttons: 2, pressure: 0 }, false],
  ['a pen that touches without pressure', { pointerType: 'pen', buttons: 1, pressure: 0 }, true],
  ['a pressed mouse', { pointerType: 'mouse', buttons: 1, pressure: 0.5 }, false],
])('%s is in contact: %s', (_, pointer, expected) => {
  expect(isPenInContact(pointer)).toBe(expected);
});

test('a short activity never ends a longer one', () => {
  notePenPointerActivity(4000);
  // The default of 2000 ms would end sooner, so the later end at 4000 stays. At 3999 the pen is
  // still active; at 4000 it no longer is, because the end itself does not count.
  notePenPointerActivity();
  vi.advanceTimersByTime(3999);
  expect(isPenPointerActive()).toBe(true);
  vi.advanceTimersByTime(1);
  expect(isPenPointerActive()).toBe(false);
});
