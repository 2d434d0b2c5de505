import { isSamePoint, type Point, roundPoint } from '../../../common/geometry';
import { desktop } from '../../../desktop/current';
import { isColorPickPrimaryButtonDown } from '../../input/pointerState';
import { sendToPage } from '../../shell/bridge';
import { hasColorPickWindowLayoutWorkAreaChanged } from '../layout/anchors';
import { getUserResizedWindow } from '../moves/activeResize';
import { clearColorPickUserDragSample } from '../moves/dragSample';
import { moveColorPickWindowKeepingSize } from '../moves/moveKeepingSize';
import { colorPickWindowMoveTracking } from '../moves/moveTracker';
import { clearColorPickNativeWindowDragState } from '../moves/userDrag';
import { snapColorPickWindowBoundsForDisplay } from '../window/bounds';
import { roundBounds } from '../window/devicePixels';
import {
  clampColorPickWindowBoundsByVisibleContent,
  isColorPickBoundsVisible,
  shouldPullColorPickWindowInsideWorkArea,
} from '../window/keepInView';
import { getColorPickWindowRuntimeSize, isColorPickWindowResidentActive } from '../window/lookups';
import {
  getColorPickResidentPosition,
  getColorPickWorkAreas,
  isColorPickPlaceVisible,
  writeColorPickPinnedPlace,
} from '../window/pinnedPlace';
import { type ColorPickWindowEntry, colorPickWindows } from '../window/registry';
import { resolveColorPickDisplayRemovedResidentPosition } from './displayChangeRules';
import {
  beginResidentColorPickDisplayCorrection,
  isResidentColorPickDisplayCorrectionActive,
} from './displayCorrection';
import { notifyColorPickResidentPositionChange } from './placeNotices';
import {
  getColorPickRememberedPosition,
  syncColorPickLocationsFromPinnedPosition,
} from './rememberedPlaces';

// When a display goes, its windows wait on the primary display and return with it. The device service
// is not told meanwhile: it holds the place to which they return.

const displayChangeMoveSuppressMs = 500;

let seenColorPickMonitorCount: number | undefined;

export function watchColorPickDisplays(): void {
  const { displays } = desktop;
  displays.on('removed', () => {
    consumeColorPickMonitorCountChange();
    beginResidentColorPickDisplayCorrection(placeDisplacedResidentColorPickWindows);
    relocateColorPickWindowsForDisplayChange();
  });
  displays.on('added', () => {
    consumeColorPickMonitorCountChange();
    beginResidentColorPickDisplayCorrection(placeDisplacedResidentColorPickWindows);
    restoreColorPickWindowsAfterDisplayAdded();
  });
  displays.on('changed', (_display, metrics) => {
    const isCorrecting = isResidentColorPickDisplayCorrectionActive();
    if (consumeColorPickMonitorCountChange() || (isCorrecting && metrics.includes('bounds'))) {
      beginResidentColorPickDisplayCorrection(placeDisplacedResidentColorPickWindows);
    }
    relocateColorPickWindowsForDisplayChange();
    if (shouldRestoreColorPickWindowsForCurrentMonitors()) {
      restoreColorPickWindowsAfterDisplayAdded();
    }
  });
}

/** Whether the number of displays differs from that of the last call; false at the first one. */
function consumeColorPickMonitorCountChange(): boolean {
  const seen = seenColorPickMonitorCount;
  seenColorPickMonitorCount = desktop.displays.all().length;
  return seen !== undefined && seen !== seenColorPickMonitorCount;
}

function liveEntries(): ColorPickWindowEntry[] {
  return [...colorPickWindows.values()].filter(({ window }) => !window.isDestroyed());
}

/** The window system moves windows now, not the user. */
function releaseColorPickNativeWindowDragAfterDisplayChange(): void {
  for (const entry of liveEntries()) {
    clearColorPickNativeWindowDragState(entry);
    entry.windowMovingSuppressUntil = desktop.clock.now() + displayChangeMoveSuppressMs;
    clearColorPickUserDragSample(entry);
    colorPickWindowMoveTracking.get(entry.window)?.cancelMoving();
  }
}

/** A display has gone, or has changed: no window may stay where nobody sees it. */
function relocateColorPickWindowsForDisplayChange(): void {
  releaseColorPickNativeWindowDragAfterDisplayChange();
  captureColorPickOffScreenRestorePositions();
  for (const entry of liveEntries()) moveToPrimaryDisplayIfLost(entry);
  placeDisplacedResidentColorPickWindows();
  pullColorPickWindowsInsideDisplays(!isResidentColorPickDisplayCorrectionActive());
  refitColorPickWindowsToCurrentWorkArea();
}

/** Keeps the pinned places that no display shows any more. */
function captureColorPickOffScreenRestorePositions(): void {
  for (const entry of liveEntries()) {
    const pinned = getColorPickResidentPosition(entry.config);
    if (!pinned || !isColorPickWindowResidentActive(entry)) continue;
    if (!isColorPickPlaceVisible(entry, pinned)) entry.displayRestorePosition ??= pinned;
  }
}

function moveToPrimaryDisplayIfLost(entry: ColorPickWindowEntry): void {
  const bounds = entry.window.getBounds();
  if (isColorPickBoundsVisible(bounds, getColorPickWorkAreas())) return;
  if (entry.windowMode === 'resident') {
    if (placeResidentColorPickWindowAtRememberedPosition(entry)) return;
    if (isColorPickPrimaryButtonDown()) return;
  }
  const { x, y } = bounds;
  if (isColorPickWindowResidentActive(entry)) {
    entry.displayRestorePosition ??= getColorPickResidentPosition(entry.config) ?? { x, y };
  }
  const clamped = clampColorPickWindowBoundsByVisibleContent(
    { x, y, ...getColorPickWindowRuntimeSize(entry) },
    desktop.displays.primary().workArea,
    entry.visibleWorkContent,
  );
  moveColorPickWindowKeepingSize(entry, clamped);
}

export function placeDisplacedResidentColorPickWindows(): void {
  for (const entry of liveEntries()) placeResidentColorPickWindowAtRememberedPosition(entry);
}

/** Puts a resident window back where it stood with these displays; false when it may stay. */
export function placeResidentColorPickWindowAtRememberedPosition(
  entry: ColorPickWindowEntry,
): boolean {
  const { window, config } = entry;
  if (window.isDestroyed()) return false;
  const remembered = getColorPickRememberedPosition(entry);
  const rememberedPosition = remembered && roundPoint(remembered);
  const correctingDisplayMove = isResidentColorPickDisplayCorrectionActive();
  const primaryButtonDown = isColorPickPrimaryButtonDown();
  // A drag that the change has interrupted never reports its end.
  if (correctingDisplayMove && !primaryButtonDown) clearColorPickNativeWindowDragState(entry);

  const bounds = window.getBounds();
  const position = resolveColorPickDisplayRemovedResidentPosition({
    isResidentWindow: entry.windowMode === 'resident',
    rememberedPosition,
    currentPosition: roundPoint(bounds),
    committedPosition: getColorPickResidentPosition(config),
    currentVisible: isColorPickBoundsVisible(bounds, getColorPickWorkAreas()),
    rememberedVisible: !!rememberedPosition && isColorPickPlaceVisible(entry, rememberedPosition),
    userDragActive: entry.nativeWindowDragActive === true || primaryButtonDown,
    correctingDisplayMove,
  });
  if (position) putBack(entry, position);
  return position !== undefined;
}

function putBack(entry: ColorPickWindowEntry, position: Point): void {
  writeColorPickPinnedPlace(entry, moveColorPickWindowToResidentPoint(entry, position));
  entry.displayRestorePosition = undefined;
  entry.preferStoredMonitorLocation = true;
  entry.lastMonitorCount = desktop.displays.all().length;
}

/** Answers the place that the point comes to inside its work area. */
function moveColorPickWindowToResidentPoint(entry: ColorPickWindowEntry, point: Point): Point {
  const { window, visibleWorkContent: visibleContent } = entry;
  const bounds = { ...roundPoint(point), ...getColorPickWindowRuntimeSize(entry) };
  const { workArea } = desktop.displays.matching(bounds);
  const { x, y } = snapColorPickWindowBoundsForDisplay({
    ...bounds,
    ...clampColorPickWindowBoundsByVisibleContent(bounds, workArea, visibleContent),
  });
  if (!isSamePoint(roundPoint(window.getBounds()), { x, y })) {
    moveColorPickWindowKeepingSize(entry, { x, y }, { workArea, visibleContent });
  }
  return { x, y };
}

function pullColorPickWindowsInsideDisplays(persist: boolean): void {
  for (const entry of liveEntries()) pullColorPickWindowInsideCurrentDisplay(entry, persist);
}

/** Pulls a window that sticks out back in; `persist` makes that its pinned place. */
export function pullColorPickWindowInsideCurrentDisplay(
  entry: ColorPickWindowEntry,
  persist: boolean,
): void {
  const { window, visibleWorkContent: visibleContent } = entry;
  const isHeldByUser =
    entry.nativeWindowDragActive ||
    isColorPickPrimaryButtonDown() ||
    getUserResizedWindow() === entry;
  if (window.isDestroyed() || isHeldByUser) return;

  entry.cancelLayoutAnimation?.();
  // The page may be drawing for another size already.
  const { width, height } = entry.pendingLayoutBounds ?? window.getBounds();
  const bounds = roundBounds({ ...window.getBounds(), width, height });
  const { workArea } = desktop.displays.matching(bounds);
  if (!shouldPullColorPickWindowInsideWorkArea(bounds, workArea, visibleContent)) return;
  const clamped = clampColorPickWindowBoundsByVisibleContent(bounds, workArea, visibleContent);
  if (isSamePoint(clamped, bounds)) return;
  const placed = moveColorPickWindowKeepingSize(entry, clamped, {
    size: bounds,
    workArea,
    visibleContent,
  });

  // Nobody has placed a window that nobody could see.
  const wasVisible = isColorPickBoundsVisible(bounds, getColorPickWorkAreas());
  const isPinnedHere = isColorPickWindowResidentActive(entry) && !entry.displayRestorePosition;
  if (!persist || !placed || !wasVisible || !isPinnedHere) return;
  writeColorPickPinnedPlace(entry, placed);
  syncColorPickLocationsFromPinnedPosition(entry);
  notifyColorPickResidentPositionChange(entry, placed);
}

/** Systems report some displays that come as a change of the others. */
function shouldRestoreColorPickWindowsForCurrentMonitors(): boolean {
  const monitorCount = desktop.displays.all().length;
  return (
    monitorCount > 1 &&
    liveEntries().some(
      ({ preferStoredMonitorLocation, lastMonitorCount = monitorCount }) =>
        preferStoredMonitorLocation || monitorCount > lastMonitorCount,
    )
  );
}

/** A display has come: pinned windows return to it. */
function restoreColorPickWindowsAfterDisplayAdded(): void {
  releaseColorPickNativeWindowDragAfterDisplayChange();
  for (const entry of liveEntries()) {
    if (!isColorPickWindowResidentActive(entry)) continue;
    const position =
      getColorPickRememberedPosition(entry) ??
      entry.displayRestorePosition ??
      getColorPickResidentPosition(entry.config);
    if (position && isColorPickPlaceVisible(entry, position)) putBack(entry, position);
  }
  pullColorPickWindowsInsideDisplays(!isResidentColorPickDisplayCorrectionActive());
  refitColorPickWindowsToCurrentWorkArea();
}

/** Asks the pages of visible windows for a new layout when their work area has changed its size. */
function refitColorPickWindowsToCurrentWorkArea(): void {
  for (const { window, layoutWorkAreaSize } of liveEntries()) {
    if (!window.isVisible()) continue;
    const { workArea } = desktop.displays.matching(window.getBounds());
    if (hasColorPickWindowLayoutWorkAreaChanged(layoutWorkAreaSize, workArea)) {
      sendToPage(window.page, 'ColorPickWindowMovingChanged', false, undefined, true);
    }
  }
}
