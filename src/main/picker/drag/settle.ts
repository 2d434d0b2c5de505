import { colorPickDevicePixelQuantum } from '../../../common/devicePixelQuantum';
import { isSamePoint, type Point, type Rectangle, roundPoint } from '../../../common/geometry';
import { desktop } from '../../../desktop/current';
import type { Display } from '../../../desktop/desktop';
import { raiseVisibleWindowsAboveColorPicker } from '../../portal/raiseWindows';
import { isResidentActive } from '../../registry/lookups';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { hasWorkAreaChanged } from '../layout/anchors';
import { flushDeferredLayout } from '../layout/applyLayout';
import { notifyPinnedPanelTopSnap } from '../layout/collapse';
import { nativeAnimationOf, runAnimatedWindowMove } from '../moves/animatedMove';
import { clearUserDragSample, resolveDraggedResidentPosition } from '../moves/dragSample';
import { clearPendingLayout, isOwnPlacing, runProgrammaticWindowMove } from '../moves/ownMoves';
import {
  commitDroppedPosition,
  scheduleDebouncedResidentMoveNotification,
} from '../places/placeNotices';
import { animateWindowPosition, getAnimationFrameInterval } from '../window/animation';
import { nudgeWindow, resizeWindow, snapColorPickWindowBoundsForDisplay } from '../window/bounds';
import { resolveDragBounds } from '../window/keepInView';
import { getResidentPosition, pinAt } from '../window/pinnedPlace';
import { captureWorkAnchors } from '../window/workAnchors';

/** What the page believes about its window. */
export interface MovingNotice {
  tell(moving: boolean, bounds?: Rectangle, workAreaChanged?: boolean): void;
  /** The window moves on, though no longer by the user's hand; the page hears of the end only. */
  forget(): void;
}

/** After a move by the user: a pinned window is pulled into view and pinned there. */
export function settleWindow(entry: ColorPickWindowEntry, notice: MovingNotice): void {
  const {
    window,
    windowId,
    layout: { visibleContent },
  } = entry;
  if (desktop.os === 'win32') {
    raiseVisibleWindowsAboveColorPicker(windowId);
    // Windows may still be restacking after the release.
    desktop.clock.nextTurn(() => raiseVisibleWindowsAboveColorPicker(windowId));
  }
  finishLayout(entry);
  const bounds = window.getBounds();
  if (!isResidentActive(entry)) {
    notice.tell(false, bounds);
    return;
  }

  const display = desktop.displays.matching(bounds);
  const { workArea } = display;
  notifyPinnedPanelTopSnap(entry);
  const workAreaChanged = hasWorkAreaChanged(entry.layout.workAreaSize, workArea);
  const target = resolveDragBounds({
    phase: 'settled',
    bounds,
    workArea,
    visibleContent,
  });
  const isChosen = !isMakeshift(entry, bounds);
  const pin = (place: Rectangle) => {
    if (!isChosen) return;
    captureWorkAnchors(entry, place);
    pinAt(entry, roundPoint(place));
    scheduleDebouncedResidentMoveNotification(entry, place);
  };
  const finishAt = (settled: Rectangle) => {
    pin(settled);
    notice.tell(false, settled, workAreaChanged);
    flushDeferredLayout(entry);
  };

  if (!isSamePoint(target, bounds)) {
    notice.forget();
    const inside = snapColorPickWindowBoundsForDisplay(target);
    // A layout may end the glide; it then starts from here, not from where the drag began.
    pin(inside);
    clearUserDragSample(entry);
    glideInside(entry, bounds, inside, display, finishAt, () =>
      notice.tell(false, window.getBounds()),
    );
    return;
  }
  // Windows keeps size limits per display.
  if (desktop.os === 'win32' && workAreaChanged) {
    const x = bounds.x + colorPickDevicePixelQuantum(display.scaleFactor);
    runProgrammaticWindowMove(entry, () => nudgeWindow(window, { x }, workArea));
  }
  finishAt(bounds);
}

/**
 * Where the system has put a window that does not fit at its pinned place now: a press that moves nothing does not
 * choose that. While it is edited, its own place is known apart.
 */
export function isMakeshift(entry: ColorPickWindowEntry, place: Point): boolean {
  const pinned = getResidentPosition(entry.config);
  if (!pinned || entry.layout.editExpansion) return false;
  return !isSamePoint(pinned, roundPoint(place)) && isOwnPlacing(entry, place);
}

/** The page may be drawing for a layout that was planned on the way: here it gets that size. */
function finishLayout(entry: ColorPickWindowEntry): void {
  entry.cancelLayoutAnimation?.();
  const { window, pendingLayout } = entry;
  if (!pendingLayout) return;
  const { x, y } = window.getBounds();
  const bounds = { ...pendingLayout.bounds, x, y };
  clearPendingLayout(entry);
  resizeWindow(window, bounds, desktop.displays.matching(bounds).workArea);
}

function glideInside(
  entry: ColorPickWindowEntry,
  from: Rectangle,
  to: Rectangle,
  { refreshRate }: Display,
  onSettled: (bounds: Rectangle) => void,
  onCancelled: () => void,
): void {
  const frameIntervalMs = getAnimationFrameInterval(refreshRate);
  runAnimatedWindowMove(entry, {
    to,
    start: frames =>
      animateWindowPosition({
        from,
        to,
        frameIntervalMs,
        ...frames,
        ...nativeAnimationOf(entry.window),
      }),
    onSettled,
    onCancelled,
  });
}

/** A move reported after the release: the window came to rest elsewhere than was thought. */
export function commitReleasedResidentPosition(entry: ColorPickWindowEntry): void {
  if (!entry.dragSample.place || entry.window.isDestroyed()) return;
  const place = resolveDraggedResidentPosition(entry);
  if (!isResidentActive(entry) || isMakeshift(entry, place)) return;
  commitDroppedPosition(entry, place);
}
