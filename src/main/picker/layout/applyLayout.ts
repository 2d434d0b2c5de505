import { isSameRectangle, isSameSize, type Rectangle, roundPoint } from '../../../common/geometry';
import { desktop } from '../../../desktop/current';
import { isResidentActive } from '../../registry/lookups';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { nativeAnimationOf, runAnimatedWindowMove } from '../moves/animatedMove';
import { draggedPositionAheadOfReportedBounds } from '../moves/dragSample';
import { canMoveWindow, runProgrammaticWindowMove } from '../moves/ownMoves';
import { releaseStaleDrag } from '../moves/userDrag';
import {
  animateWindowPosition,
  animateWindowVerticalBounds,
  getAnimationFrameInterval,
} from '../window/animation';
import {
  lockWindowSize,
  openWindowSizeLimits,
  resizeWindow,
  setWindowBounds,
  snapColorPickWindowBoundsForDisplay,
} from '../window/bounds';
import { changeAroundPanel } from '../window/changeAroundPanel';
import { clampPanelInside } from '../window/keepInView';
import { getPinnedPosition, pinAt } from '../window/pinnedPlace';
import { captureWorkAnchors } from '../window/workAnchors';

const deferredLayoutRetryMs = 300;

interface LayoutTransitionOptions {
  /** Default true. Without it the size changes at once, and only a change of place glides. */
  animate?: boolean;
  immediate?: boolean;
  /** With the bounds that the window got; not called when something else moves the window first. */
  onSettled?: (bounds: Rectangle) => void;
}

interface Transition {
  workArea: Rectangle;
  from: Rectangle;
  to: Rectangle;
  isBottomAnchored: boolean;
  onSettled: LayoutTransitionOptions['onSettled'];
}

/** Brings a window to planned bounds. While the user drags it, the plan waits. */
export function applyWindowLayoutTransition(
  entry: ColorPickWindowEntry,
  workArea: Rectangle,
  planned: Rectangle,
  { animate = true, immediate = false, onSettled }: LayoutTransitionOptions = {},
): void {
  releaseStaleDrag(entry);
  const { window, layout } = entry;
  const to = snapColorPickWindowBoundsForDisplay({
    ...planned,
    ...clampPanelInside(planned, workArea, layout.visibleContent),
  });
  if (!canMoveWindow(entry)) {
    // After a resize by the user the page plans anew.
    if (entry.drag.isActive) {
      // Where the window belongs shows when it is dropped.
      deferLayout(entry, { width: to.width, height: to.height });
      scheduleDeferredLayoutFlush(entry);
    }
    return;
  }

  const from = window.getBounds();
  entry.cancelLayoutAnimation?.(from);
  const isBottomAnchored = isBottomAnchoredResize(from, to);
  const transition = { workArea, from, to, isBottomAnchored, onSettled };
  // What keeps the old look of a cut window on the screen cannot glide along.
  const isHeldStill = desktop.windows.areCut && !isSameSize(from, to);
  if (immediate || isHeldStill || isSameRectangle(from, to)) applyAtOnce(entry, transition);
  else if (animate) animateTransition(entry, transition, 'vertical');
  else if (isMoved(from, to) && !isBottomAnchored) animateTransition(entry, transition, 'glide');
  else applyAtOnce(entry, transition);
}

function isBottomAnchoredResize(from: Rectangle, to: Rectangle): boolean {
  return from.height !== to.height && from.y + from.height === to.y + to.height;
}

function isMoved(from: Rectangle, to: Rectangle): boolean {
  return Math.abs(from.x - to.x) > 1 || Math.abs(from.y - to.y) > 1;
}

function applyAtOnce(entry: ColorPickWindowEntry, transition: Transition): void {
  const { window } = entry;
  const { workArea, from, to, isBottomAnchored, onSettled } = transition;
  const change = () => {
    // Shrunk first, the window would show a gap above its bottom edge for a moment.
    if (isBottomAnchored && isMoved(from, to) && to.height < from.height) {
      openWindowSizeLimits(window, workArea);
      setWindowBounds(window, { ...to, height: from.height });
    }
    resizeWindow(window, to, workArea);
  };
  runProgrammaticWindowMove(entry, () =>
    isSameSize(from, to) ? change() : changeAroundPanel(window, change),
  );
  if (!window.isDestroyed()) onSettled?.(window.getBounds());
}

function animateTransition(
  entry: ColorPickWindowEntry,
  { workArea, from, to, onSettled }: Transition,
  kind: 'glide' | 'vertical',
): void {
  const { window } = entry;
  openWindowSizeLimits(window, workArea);
  runAnimatedWindowMove(entry, {
    to,
    start(frames) {
      const animation = { from, to, ...frames };
      if (kind === 'glide') {
        const { refreshRate } = desktop.displays.matching(to);
        const frameIntervalMs = getAnimationFrameInterval(refreshRate);
        return animateWindowPosition({ ...animation, frameIntervalMs });
      }
      return animateWindowVerticalBounds({
        ...animation,
        ...nativeAnimationOf(window),
      });
    },
    onEnd: () => lockWindowSize(window, to),
    onSettled,
  });
}

// Layouts that wait for the end of a drag.

export function deferLayout(
  entry: ColorPickWindowEntry,
  bounds: ColorPickWindowEntry['deferredLayout']['bounds'],
): void {
  entry.deferredLayout.bounds = bounds;
  entry.deferredLayout.dragStepAt = entry.drag.lastStepAt;
}

export function dropDeferredLayout(entry: ColorPickWindowEntry): void {
  desktop.clock.clearTimeout(entry.deferredLayout.timer);
  entry.deferredLayout.timer = undefined;
  entry.deferredLayout.bounds = undefined;
  entry.deferredLayout.dragStepAt = undefined;
}

function scheduleDeferredLayoutFlush(entry: ColorPickWindowEntry): void {
  entry.deferredLayout.timer ??= desktop.clock.setTimeout(
    () => flushDeferredLayout(entry),
    deferredLayoutRetryMs,
  );
}

/** Applies the layout that waits, or tries again later while the user still moves the window. */
export function flushDeferredLayout(entry: ColorPickWindowEntry): void {
  const { window, drag } = entry;
  const { bounds: deferred, dragStepAt } = entry.deferredLayout;
  desktop.clock.clearTimeout(entry.deferredLayout.timer);
  entry.deferredLayout.timer = undefined;
  if (!deferred || window.isDestroyed()) return;
  if (drag.isActive && drag.lastStepAt !== dragStepAt) {
    scheduleDeferredLayoutFlush(entry);
    return;
  }
  dropDeferredLayout(entry);
  const bounds = window.getBounds();
  const { workArea } = desktop.displays.matching(bounds);
  applyWindowLayoutTransition(
    entry,
    workArea,
    deferredLayoutTarget(entry, { ...bounds, ...deferred }),
    // Inside a placement, which moves the window on at once, a glide would pull it back.
    { animate: false, immediate: entry.ownMoves.underWay > 0 },
  );
}

/** A pinned window keeps its place, except that it may stand lower than that, or elsewhere for editing. */
export function withPinnedWindowOrigin(entry: ColorPickWindowEntry, bounds: Rectangle): Rectangle {
  const pinned = entry.layout.editExpansion ? null : getPinnedPosition(entry);
  if (!pinned) return bounds;
  return { ...bounds, x: pinned.x, y: bounds.y > pinned.y + 1 ? bounds.y : pinned.y };
}

/** A layout planned during a drag starts from where the user has dragged the window. */
export function commitDraggedPinnedOrigin(entry: ColorPickWindowEntry): void {
  const { window } = entry;
  if (!entry.drag.isActive || window.isDestroyed()) return;
  if (!isResidentActive(entry)) return;
  const bounds = window.getBounds();
  captureWorkAnchors(entry, bounds);
  pinAt(entry, roundPoint(bounds));
}

/** Where a layout that waited for the end of a drag belongs. */
function deferredLayoutTarget(entry: ColorPickWindowEntry, bounds: Rectangle): Rectangle {
  return {
    ...withPinnedWindowOrigin(entry, bounds),
    ...draggedPositionAheadOfReportedBounds(entry),
  };
}
