/*
 * Checks the guard that marks incoming colours as echoes of a drag or the knob, with fake timers
 * to place each check at an exact millisecond.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  colorPickerLocalDrag,
  setColorPickerKnobEchoGuard,
  setColorPickerPointerDrag,
} from './echoGuard';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  // The guard's signals belong to the module, so a grace timer still pending must run out here, or
  // the next test would start with the guard up.
  vi.runAllTimers();
  vi.useRealTimers();
});

test('echoes are kept out for 150 ms after a drag, without a gap before the next one', () => {
  setColorPickerPointerDrag(false);
  expect(vi.getTimerCount()).toBe(0);

  setColorPickerPointerDrag(true);
  setColorPickerPointerDrag(false);
  vi.advanceTimersByTime(149);
  expect(colorPickerLocalDrag.value).toBe(true);

  setColorPickerPointerDrag(true);
  vi.advanceTimersByTime(1000);
  expect(colorPickerLocalDrag.value).toBe(true);

  setColorPickerPointerDrag(false);
  vi.advanceTimersByTime(100);
  // A second release starts the grace time afresh: the guard still holds 249 ms after the first
  // release and falls at 250.
  setColorPickerPointerDrag(false);
  vi.advanceTimersByTime(149);
  expect(colorPickerLocalDrag.value).toBe(true);
  vi.advanceTimersByTime(1);
  expect(colorPickerLocalDrag.value).toBe(false);
});

test('the knob keeps echoes out by itself', () => {
  setColorPickerKnobEchoGuard(true);
  expect(colorPickerLocalDrag.value).toBe(true);
  setColorPickerKnobEchoGuard(false);
  expect(colorPickerLocalDrag.value).toBe(false);
});
