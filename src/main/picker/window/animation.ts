import { isSameRectangle, type Rectangle } from '../../../common/geometry';
import { desktop } from '../../../desktop/current';
import type { Timer } from '../../../desktop/desktop';

/** Every animation lasts this long, the window system's own included. */
const ANIMATION_DURATION_MS = 240;
const DEFAULT_ANIMATION_FREQUENCY_HZ = 60;
const MIN_ANIMATION_FREQUENCY_HZ = 30;
const MAX_ANIMATION_FREQUENCY_HZ = 120;
const ANIMATION_FRAME_MS = 1000 / 60;

export interface WindowAnimation {
  from: Rectangle;
  to: Rectangle;
  apply: (bounds: Rectangle) => void;
  /** Not called after a cancellation. */
  onComplete?: () => void;
  /** Hands the target to the window system, which then animates by itself. */
  applyNativeAnimation?: (bounds: Rectangle) => void;
}

type CancelAnimation = () => void;
type FrameAt = (from: Rectangle, to: Rectangle, progress: number) => Rectangle;

export function getAnimationFrameInterval(refreshRate: number | undefined): number {
  const hz =
    refreshRate && refreshRate > 0 && Number.isFinite(refreshRate)
      ? refreshRate
      : DEFAULT_ANIMATION_FREQUENCY_HZ;
  const clamped = Math.min(MAX_ANIMATION_FREQUENCY_HZ, Math.max(MIN_ANIMATION_FREQUENCY_HZ, hz));
  return 1000 / clamped;
}

/** One coordinate of a cubic Bézier curve from 0 to 1 with the control values `p1` and `p2`. */
function cubicBezierCoordinate(t: number, p1: number, p2: number): number {
  return 3 * (1 - t) ** 2 * t * p1 + 3 * (1 - t) * t ** 2 * p2 + t ** 3;
}

/** Fast at first, then settling softly: the curve through (0.2, 0) and (0, 1). */
function layoutEase(progress: number): number {
  let low = 0;
  let high = 1;
  for (let step = 0; step < 12; step++) {
    const middle = (low + high) / 2;
    if (cubicBezierCoordinate(middle, 0.2, 0) < progress) low = middle;
    else high = middle;
  }
  return cubicBezierCoordinate((low + high) / 2, 0, 1);
}

function lerp(a: number, b: number, t: number): number {
  return a + (b - a) * t;
}

/** Never the negative zero that rounding makes of -0.4. */
function roundWindowCoordinate(value: number): number {
  return Math.round(value) || 0;
}

function easeInside(progress: number): number {
  const clamped = Math.min(1, Math.max(0, progress));
  return clamped === 0 || clamped === 1 ? clamped : layoutEase(clamped);
}

/** The target's x and width hold from the first frame on. */
export function getVerticalAnimationBounds(
  from: Rectangle,
  to: Rectangle,
  progress: number,
): Rectangle {
  const eased = easeInside(progress);
  return {
    ...to,
    y: roundWindowCoordinate(lerp(from.y, to.y, eased)),
    height: roundWindowCoordinate(lerp(from.height, to.height, eased)),
  };
}

/** The target's size holds from the first frame on. */
function getPositionAnimationBounds(from: Rectangle, to: Rectangle, progress: number): Rectangle {
  const eased = easeInside(progress);
  if (eased === 0) return { ...to, x: from.x, y: from.y };
  if (eased === 1) return to;
  return {
    ...to,
    x: roundWindowCoordinate(lerp(from.x, to.x, eased)),
    y: roundWindowCoordinate(lerp(from.y, to.y, eased)),
  };
}

/** Glides the window to the target's position; the first frame is applied within the call. */
export function animateWindowPosition(
  animation: WindowAnimation & { frameIntervalMs?: number },
): CancelAnimation {
  const { from, to, frameIntervalMs = ANIMATION_FRAME_MS } = animation;
  if (from.x === to.x && from.y === to.y) return applyAtOnce(animation);
  return runAnimation(animation, getPositionAnimationBounds, frameIntervalMs);
}

/** Moves the window's top edge and height to the target's. */
export function animateWindowVerticalBounds(animation: WindowAnimation): CancelAnimation {
  const { from, to, applyNativeAnimation } = animation;
  // The window system still animates a change of x or width.
  if (from.y === to.y && from.height === to.height && !applyNativeAnimation) {
    return applyAtOnce(animation);
  }
  return runAnimation(animation, getVerticalAnimationBounds, ANIMATION_FRAME_MS);
}

function applyAtOnce({ to, apply, onComplete }: WindowAnimation): CancelAnimation {
  apply(to);
  onComplete?.();
  return () => {};
}

function runAnimation(
  { from, to, apply, onComplete, applyNativeAnimation }: WindowAnimation,
  frameAt: FrameAt,
  frameIntervalMs: number,
): CancelAnimation {
  const { clock } = desktop;
  const start = clock.monotonic();
  let timer: Timer;
  let isCancelled = false;
  let lastFrame: Rectangle | undefined;

  const showFrame = (progress: number) => {
    const frame = frameAt(from, to, progress);
    if (!isSameRectangle(frame, lastFrame)) apply(frame);
    lastFrame = frame;
    // Applying a frame can make somebody cancel.
    if (isCancelled) return;
    if (progress < 1) timer = clock.setTimeout(showNextFrame, frameIntervalMs);
    else onComplete?.();
  };
  // Progress follows the clock, so that late timers skip frames and never lengthen the animation.
  const showNextFrame = () => {
    showFrame((clock.monotonic() - start) / ANIMATION_DURATION_MS);
  };

  if (applyNativeAnimation) {
    applyNativeAnimation(to);
    timer = clock.setTimeout(() => onComplete?.(), ANIMATION_DURATION_MS);
  } else {
    showFrame(0);
  }
  return () => {
    isCancelled = true;
    clock.clearTimeout(timer);
  };
}

interface AnimationEnd {
  complete(bounds: Rectangle): void;
  cancel(): void;
}

/** Whichever end of an animation comes first cleans up, once; only completion is told. */
export function createAnimationEnd(options: {
  cleanup: () => void;
  onSettled?: (bounds: Rectangle) => void;
}): AnimationEnd {
  let isSettled = false;
  const settle = (afterCleanup?: () => void) => {
    if (isSettled) return;
    isSettled = true;
    options.cleanup();
    afterCleanup?.();
  };
  return {
    complete: bounds => settle(() => options.onSettled?.(bounds)),
    cancel: () => settle(),
  };
}
