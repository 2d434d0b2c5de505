/*
 * Checks on a fake clock that putOff can only extend the wait, and that a cancelled deadline can
 * be used again.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { createDeadline } from './createDeadline';

beforeAll(() => {
  vi.useFakeTimers();
});
afterAll(() => {
  vi.useRealTimers();
});

test('a deadline passes once, when the last time that was asked for is over', () => {
  const action = vi.fn();
  const { putOff, cancel } = createDeadline(action);
  putOff(500);
  vi.advanceTimersByTime(300);
  putOff(500);
  putOff(10);
  vi.advanceTimersByTime(499);
  // 300 + 500 ms is 800; the later request for 310 does not shorten it.
  expect(action).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  expect(action).toHaveBeenCalledOnce();

  putOff(500);
  cancel();
  vi.advanceTimersByTime(1000);
  expect(action).toHaveBeenCalledOnce();
  putOff(20);
  vi.advanceTimersByTime(20);
  expect(action).toHaveBeenCalledTimes(2);
});
