import { isSamePoint, type Rectangle, roundPoint } from '../../../common/geometry';
import { desktop } from '../../../desktop/current';
import type { Display } from '../../../desktop/desktop';
import { raiseVisibleWindowsAboveColorPicker } from '../../input/raiseWindows';
import { hasColorPickWindowLayoutWorkAreaChanged } from '../layout/anchors';
import { flushDeferredColorPickLayout } from '../layout/applyLayout';
import { notifyColorPickPinnedPanelTopSnap } from '../layout/collapse';
import { nativeAnimationOf, runAnimatedWindowMove } from '../moves/animatedMove';
import {
  clearColorPickUserDragSample,
  resolveColorPickDraggedResidentPosition,
} from '../moves/dragSample';
import { clearPendingColorPickLayout, runProgrammaticWindowMove } from '../moves/ownMoves';
import { shouldRefreshColorPickWindowSizeConstraintsAfterDisplayMove } from '../places/displayChangeRules';
import {
  commitColorPickDroppedPosition,
  scheduleDebouncedResidentMoveNotification,
} from '../places/placeNotices';
import {
  animateColorPickWindowPosition,
  getColorPickWindowAnimationFrameInterval,
} from '../window/animation';
import {
  nudgeColorPickWindow,
  resizeColorPickWindow,
  snapColorPickWindowBoundsForDisplay,
} from '../window/bounds';
import { colorPickDevicePixelQuantum } from '../window/devicePixels';
import { resolveColorPickWindowDragBounds } from '../window/keepInView';
import { isColorPickWindowResidentActive } from '../window/lookups';
import { commitColorPickPinnedPlace } from '../window/pinnedPlace';
import type { ColorPickWindowEntry } from '../window/registry';
import { captureColorPickWindowWorkAnchors } from '../window/workAnchors';

/** What the page believes about its window. */
export interface MovingNotice {
  tell(moving: boolean, bounds?: Rectangle, workAreaChanged?: boolean): void;
  /** The window moves on, though no longer by the user's hand; the page hears of the end only. */
  forget(): void;
}

/** After a move by the user: a pinned window is pulled into view and pinned there. */
export function settleColorPickWindow(entry: ColorPickWindowEntry, notice: MovingNotice): void {
  const { window, windowId, visibleWorkContent: visibleContent } = entry;
  if (desktop.os === 'win32') {
    raiseVisibleWindowsAboveColorPicker(windowId);
    // Windows may still be restacking after the release.
    desktop.clock.nextTurn(() => raiseVisibleWindowsAboveColorPicker(windowId));
  }
  finishLayout(entry);
  const bounds = window.getBounds();
  if (!isColorPickWindowResidentActive(entry)) {
    notice.tell(false, bounds);
    return;
  }

  const display = desktop.displays.matching(bounds);
  const { workArea } = display;
  notifyColorPickPinnedPanelTopSnap(entry);
  const workAreaChanged = hasColorPickWindowLayoutWorkAreaChanged(
    entry.layoutWorkAreaSize,
    workArea,
  );
  const target = resolveColorPickWindowDragBounds({
    phase: 'settled',
    bounds,
    workArea,
    visibleContent,
  });
  const pinAt = (place: Rectangle) => {
    captureColorPickWindowWorkAnchors(entry, place);
    commitColorPickPinnedPlace(entry, roundPoint(place));
    scheduleDebouncedResidentMoveNotification(windowId, place.x, place.y);
  };
  const finishAt = (settled: Rectangle) => {
    pinAt(settled);
    notice.tell(false, settled, workAreaChanged);
    flushDeferredColorPickLayout(entry);
  };

  const positionClamped = !isSamePoint(target, bounds);
  if (positionClamped) {
    notice.forget();
    const inside = snapColorPickWindowBoundsForDisplay(target);
    // A layout may end the glide; it then starts from here, not from where the drag began.
    pinAt(inside);
    clearColorPickUserDragSample(entry);
    glideInside(entry, bounds, inside, display, finishAt, () =>
      notice.tell(false, window.getBounds()),
    );
    return;
  }
  const needsFreshLimits = shouldRefreshColorPickWindowSizeConstraintsAfterDisplayMove({
    isWin32Platform: desktop.os === 'win32',
    layoutWorkAreaChanged: workAreaChanged,
    positionClamped,
  });
  if (needsFreshLimits) {
    const x = bounds.x + colorPickDevicePixelQuantum(display.scaleFactor);
    runProgrammaticWindowMove(entry, () => nudgeColorPickWindow(window, { x }, workArea));
  }
  finishAt(bounds);
}

/** The page may be drawing for a layout that was planned on the way: here it gets that size. */
function finishLayout(entry: ColorPickWindowEntry): void {
  entry.cancelLayoutAnimation?.();
  const { window, pendingLayoutBounds } = entry;
  if (!pendingLayoutBounds) return;
  const { x, y } = window.getBounds();
  const bounds = { ...pendingLayoutBounds, x, y };
  clearPendingColorPickLayout(entry);
  resizeColorPickWindow(window, bounds, desktop.displays.matching(bounds).workArea);
}

function glideInside(
  entry: ColorPickWindowEntry,
  from: Rectangle,
  to: Rectangle,
  { refreshRate }: Display,
  onSettled: (bounds: Rectangle) => void,
  onCancelled: () => void,
): void {
  const frameIntervalMs = getColorPickWindowAnimationFrameInterval(refreshRate);
  runAnimatedWindowMove(entry, {
    to,
    start: frames =>
      animateColorPickWindowPosition({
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
export function commitColorPickReleasedResidentPosition(entry: ColorPickWindowEntry): void {
  if (!entry.lastUserDragBounds || entry.window.isDestroyed()) return;
  if (!isColorPickWindowResidentActive(entry)) return;
  commitColorPickDroppedPosition(entry, resolveColorPickDraggedResidentPosition(entry));
}
