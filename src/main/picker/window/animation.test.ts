import { beforeEach, expect, test, vi } from 'vitest';
import type { Rectangle } from '../../../common/geometry';
import { installDesktop } from '../../../desktop/current';
import { createRecordingDesktop } from '../../../desktop/recording/createRecordingDesktop';
import {
  animateWindowPosition,
  animateWindowVerticalBounds,
  createAnimationEnd,
  getAnimationFrameInterval,
  getVerticalAnimationBounds,
} from './animation';

const from = { x: 10, y: 100, width: 200, height: 300 };
const to = { x: 50, y: 200, width: 220, height: 200 };

let system = createRecordingDesktop();
beforeEach(() => {
  system = createRecordingDesktop();
  installDesktop(system);
});

test('frames follow the display’s refresh rate within limits', () => {
  const hz = [144, 240, 24, 60, 0, -1, undefined].map(getAnimationFrameInterval);
  expect(hz.map(Math.round)).toEqual([8, 8, 33, 17, 17, 17, 17]);
});

test('half way through the time most of the way is done', () => {
  const half = getVerticalAnimationBounds(from, to, 0.5);
  expect(half).toEqual({ x: 50, y: 188, width: 220, height: 212 });
});

test.each([
  ['glide', animateWindowPosition, { ...to, x: 10, y: 100 }],
  ['vertical', animateWindowVerticalBounds, { ...to, y: 100, height: 300 }],
])('%s: first frame at once, target after 240 ms, no frame twice', async (_, animate, first) => {
  const frames: Rectangle[] = [];
  const onComplete = vi.fn();
  animate({ from, to, apply: frame => frames.push(frame), onComplete });
  expect(frames).toEqual([first]);

  await system.clock.advance(239);
  expect(onComplete).not.toHaveBeenCalled();
  await system.clock.advance(18);
  expect(onComplete).toHaveBeenCalledOnce();
  expect(frames.at(-1)).toEqual(to);
  expect(new Set(frames.map(frame => JSON.stringify(frame))).size).toBe(frames.length);
  expect(frames.length).toBeGreaterThan(8);
});

test('cancelling, even from within a frame, ends the animation without completing it', async () => {
  const onComplete = vi.fn();
  const apply = vi.fn(() => {
    if (apply.mock.calls.length === 3) cancel();
  });
  const cancel = animateWindowPosition({ from, to, apply, onComplete });
  await system.clock.advance(1000);
  expect(apply).toHaveBeenCalledTimes(3);
  expect(onComplete).not.toHaveBeenCalled();
});

test('a change without way to go is applied at once, by the window system only if it animates', async () => {
  const apply = vi.fn();
  const onComplete = vi.fn();
  const wider = { ...from, width: 250 };
  animateWindowVerticalBounds({ from, to: wider, apply, onComplete });
  expect(apply).toHaveBeenCalledExactlyOnceWith(wider);
  expect(onComplete).toHaveBeenCalledOnce();

  const applyNativeAnimation = vi.fn();
  const native = { from, to: wider, apply, applyNativeAnimation, onComplete };
  animateWindowVerticalBounds(native);
  expect(applyNativeAnimation).toHaveBeenCalledExactlyOnceWith(wider);
  await system.clock.advance(239);
  expect(onComplete).toHaveBeenCalledOnce();
  await system.clock.advance(1);
  expect(onComplete).toHaveBeenCalledTimes(2);
  expect(apply).toHaveBeenCalledOnce();
});

test('a settlement cleans up once, and tells only of completion', () => {
  const calls: string[] = [];
  const settlement = () =>
    createAnimationEnd({
      cleanup: () => calls.push('cleanup'),
      onSettled: bounds => calls.push(`settled at ${bounds.x}`),
    });
  const completed = settlement();
  completed.complete(to);
  completed.cancel();
  expect(calls).toEqual(['cleanup', 'settled at 50']);
  const cancelled = settlement();
  cancelled.cancel();
  cancelled.complete(to);
  expect(calls).toEqual(['cleanup', 'settled at 50', 'cleanup']);
});
