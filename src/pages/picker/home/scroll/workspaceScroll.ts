/*
 * Moves a scroll position towards a target over several animation frames. Each step shifts the
 * target's top, and at most one frame is waiting at a time; that frame moves the element part of
 * the way and asks for the next until it arrives. The target object is the only state between
 * calls, so the same one has to be passed for the same element. Code that sets the position itself
 * must reset the target first, or a waiting frame would pull the element back.
 */
import { clamp } from '../../../../common/color/clamp';

// The controller's scroll wheel sends steps; the workspace follows them smoothly.

/** Share of the remaining way that a frame covers. */
const SCROLL_FOLLOW_RATIO = 0.7;
const SCROLL_MAX_PX_PER_MS = 3;
/**
 * A late frame counts as 32 ms at most, so no frame moves further than 32 * 3 = 96 px.
 */
const SCROLL_MAX_FRAME_INTERVAL_MS = 32;
const SCROLL_INITIAL_FRAME_INTERVAL_MS = 16;
const ARRIVED_PX = 1;

/** Where a scroll is going; all null while none runs. */
interface WorkspaceScrollTarget {
  top: number | null;
  frameId: number | null;
  lastFrameTime: number | null;
}

export function createWorkspaceScrollTarget(): WorkspaceScrollTarget {
  return { top: null, frameId: null, lastFrameTime: null };
}

type ScrollElement = Pick<HTMLElement, 'scrollTop' | 'scrollHeight' | 'clientHeight'>;
type FrameSource = Pick<Window, 'requestAnimationFrame' | 'cancelAnimationFrame'>;

export function isColorPickerWorkspaceScrollNeeded({
  scrollHeight,
  clientHeight,
}: Omit<ScrollElement, 'scrollTop'>): boolean {
  return scrollHeight > clientHeight;
}

function clampScrollTop(
  { scrollHeight, clientHeight }: Omit<ScrollElement, 'scrollTop'>,
  value: number,
): number {
  // Content shorter than its view would give a negative limit; the inner maximum turns it into 0.
  return clamp(value, 0, Math.max(0, scrollHeight - clientHeight));
}

/** Steps that come while a scroll runs add up. */
export function scrollColorPickerWorkspaceBy(
  element: ScrollElement,
  delta: number,
  target: WorkspaceScrollTarget,
  frames: FrameSource,
): void {
  // Counts from the goal and not from the present position, so two quick steps of 20 lead to 40.
  const from = clampScrollTop(element, target.top ?? element.scrollTop);
  target.top = clampScrollTop(element, from + delta);
  // The waiting frame reads the new goal by itself; a second loop would double the speed.
  if (target.frameId !== null) return;

  const step = (time: number) => {
    target.frameId = null;
    if (target.top === null) return;
    target.top = clampScrollTop(element, target.top);
    const remaining = target.top - element.scrollTop;
    // Covering a share of the rest never quite gets there, so the last pixel is jumped and the
    // loop ends.
    if (Math.abs(remaining) <= ARRIVED_PX) {
      element.scrollTop = target.top;
      target.top = null;
      target.lastFrameTime = null;
      return;
    }
    const interval =
      target.lastFrameTime === null
        ? SCROLL_INITIAL_FRAME_INTERVAL_MS
        : clamp(time - target.lastFrameTime, 0, SCROLL_MAX_FRAME_INTERVAL_MS);
    target.lastFrameTime = time;
    const length = Math.min(
      Math.abs(remaining) * SCROLL_FOLLOW_RATIO,
      interval * SCROLL_MAX_PX_PER_MS,
    );
    element.scrollTop += Math.sign(remaining) * length;
    target.frameId = frames.requestAnimationFrame(step);
  };
  target.frameId = frames.requestAnimationFrame(step);
}

/** For whoever sets the scroll position otherwise. */
export function resetColorPickerWorkspaceScrollTarget(
  target: WorkspaceScrollTarget,
  frames: FrameSource,
): void {
  if (target.frameId !== null) frames.cancelAnimationFrame(target.frameId);
  // Changed in place, because the caller and the frame's closure hold this same object.
  Object.assign(target, createWorkspaceScrollTarget());
}
