import { isSamePoint, type Rectangle, roundPoint } from '../../common/geometry';
import { desktop } from '../../desktop/current';
import type { Display } from '../../desktop/desktop';
import { raiseVisibleWindowsAboveColorPicker } from '../input/raiseWindows';
import { nativeAnimationOf, runAnimatedWindowMove } from './animatedMove';
import { flushDeferredColorPickLayout } from './applyLayout';
import { resolveColorPickWindowDragBounds } from './boundsRules';
import { notifyColorPickPinnedPanelTopSnap } from './collapse';
import { colorPickDevicePixelQuantum } from './devicePixels';
import { shouldRefreshColorPickWindowSizeConstraintsAfterDisplayMove } from './displayChangeRules';
import { clearColorPickUserDragSample } from './dragSample';
import { hasColorPickWindowLayoutWorkAreaChanged } from './layoutAnchors';
import { isColorPickWindowResidentActive } from './lookups';
import { clearPendingColorPickLayout, runProgrammaticWindowMove } from './programmaticMoves';
import type { ColorPickWindowEntry } from './registry';
import { commitColorPickPinnedPlace } from './rememberedPlaces';
import { scheduleDebouncedResidentMoveNotification } from './residentNotices';
import {
  animateColorPickWindowPosition,
  getColorPickWindowAnimationFrameInterval,
} from './windowAnimation';
import {
  captureColorPickWindowWorkAnchors,
  nudgeColorPickWindow,
  resizeColorPickWindow,
  snapColorPickWindowBoundsForDisplay,
} from './windowBounds';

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
