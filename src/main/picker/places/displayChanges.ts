import { isSamePoint, type Point, roundPoint } from '../../../common/geometry';
import { desktop, perDesktop } from '../../../desktop/current';
import { isColorPickPrimaryButtonDown } from '../../input/pointer/pointerState';
import { getRuntimeSize, isResidentActive } from '../../registry/lookups';
import { type ColorPickWindowEntry, colorPickWindows } from '../../registry/pickers';
import { sendToPage } from '../../shell/bridge';
import { hasWorkAreaChanged } from '../layout/anchors';
import { clearUserDragSample } from '../moves/dragSample';
import { moveKeepingSize } from '../moves/moveKeepingSize';
import { expectSystemMoves } from '../moves/ownMoves';
import { abandonDrag } from '../moves/userDrag';
import { snapColorPickWindowBoundsForDisplay } from '../window/bounds';
import { roundBounds } from '../window/devicePixels';
import { clampPanelInside, isBoundsVisible, shouldPullInside } from '../window/keepInView';
import { getWorkAreaAt, getWorkAreas, isPlaceVisible } from '../window/ownPlace';
import {
  correctPinnedPlace,
  displaceIfLost,
  getResidentPosition,
  restorePinnedPlace,
} from '../window/pinnedPlace';
import { resolveDisplayRemovedResidentPosition } from './displayChangeRules';
import {
  beginResidentDisplayCorrection,
  isResidentDisplayCorrectionActive,
} from './displayCorrection';
import { notifyResidentPositionChange } from './placeNotices';
import {
  getRememberedPosition,
  syncColorPickLocationsFromPinnedPosition,
} from './rememberedPlaces';

// When a display goes, its windows wait on the primary display and return with it. The device service
// is not told meanwhile: it holds the place to which they return.

const displayChangeMoveSuppressMs = 500;

const monitors = perDesktop(() => ({ seenCount: undefined as number | undefined }));

export function watchDisplays(): void {
  const { displays } = desktop;
  displays.on('removed', () => {
    consumeMonitorCountChange();
    beginResidentDisplayCorrection(placeDisplacedResidentWindows);
    relocateWindowsForDisplayChange();
  });
  displays.on('added', () => {
    consumeMonitorCountChange();
    beginResidentDisplayCorrection(placeDisplacedResidentWindows);
    returnToRememberedPlaces();
  });
  displays.on('changed', (_display, metrics) => {
    const isCorrecting = isResidentDisplayCorrectionActive();
    if (consumeMonitorCountChange() || (isCorrecting && metrics.includes('bounds'))) {
      beginResidentDisplayCorrection(placeDisplacedResidentWindows);
    }
    // A pinned window belongs to a place on its display, which now lies elsewhere on the screen.
    if (metrics.includes('bounds') || shouldRestoreWindowsForCurrentMonitors()) {
      returnToRememberedPlaces();
    }
    relocateWindowsForDisplayChange();
  });
}

/** Whether the number of displays differs from that of the last call; false at the first one. */
function consumeMonitorCountChange(): boolean {
  const seen = monitors.seenCount;
  monitors.seenCount = desktop.displays.all().length;
  return seen !== undefined && seen !== monitors.seenCount;
}

function liveEntries(): ColorPickWindowEntry[] {
  return [...colorPickWindows.values()].filter(({ window }) => !window.isDestroyed());
}

/** The window system moves windows now, not the user. */
function releaseNativeWindowDragAfterDisplayChange(): void {
  for (const entry of liveEntries()) {
    abandonDrag(entry);
    expectSystemMoves(entry, displayChangeMoveSuppressMs);
    clearUserDragSample(entry);
  }
}

/** A display has gone, or has changed: no window may stay where nobody sees it. */
function relocateWindowsForDisplayChange(): void {
  releaseNativeWindowDragAfterDisplayChange();
  for (const entry of liveEntries()) {
    displaceIfLost(entry);
    moveToPrimaryDisplayIfLost(entry);
  }
  placeDisplacedResidentWindows();
  pullAllInsideDisplays(!isResidentDisplayCorrectionActive());
  refitWindowsToCurrentWorkArea();
}

function moveToPrimaryDisplayIfLost(entry: ColorPickWindowEntry): void {
  const bounds = entry.window.getBounds();
  if (isBoundsVisible(bounds, getWorkAreas())) return;
  if (entry.windowMode === 'resident') {
    if (placeResidentWindowAtRememberedPosition(entry)) return;
    if (isColorPickPrimaryButtonDown()) return;
  }
  const { x, y } = bounds;
  const clamped = clampPanelInside(
    { x, y, ...getRuntimeSize(entry) },
    desktop.displays.primary().workArea,
    entry.layout.visibleContent,
  );
  moveKeepingSize(entry, clamped);
}

function placeDisplacedResidentWindows(): void {
  for (const entry of liveEntries()) placeResidentWindowAtRememberedPosition(entry);
}

/** Puts a resident window back where it stood with these displays; false when it may stay. */
export function placeResidentWindowAtRememberedPosition(entry: ColorPickWindowEntry): boolean {
  const { window, config } = entry;
  if (window.isDestroyed()) return false;
  const remembered = getRememberedPosition(entry);
  const rememberedPosition = remembered && roundPoint(remembered);
  const correctingDisplayMove = isResidentDisplayCorrectionActive();
  const primaryButtonDown = isColorPickPrimaryButtonDown();
  // A drag that the change has interrupted never reports its end.
  if (correctingDisplayMove && !primaryButtonDown) abandonDrag(entry);

  const bounds = window.getBounds();
  const position = resolveDisplayRemovedResidentPosition({
    isResidentWindow: entry.windowMode === 'resident',
    rememberedPosition,
    currentPosition: roundPoint(bounds),
    committedPosition: getResidentPosition(config),
    currentVisible: isBoundsVisible(bounds, getWorkAreas()),
    rememberedVisible: !!rememberedPosition && isPlaceVisible(entry, rememberedPosition),
    userDragActive: entry.drag.isActive === true || primaryButtonDown,
    correctingDisplayMove,
  });
  if (position) putBack(entry, position);
  return position !== undefined;
}

function putBack(entry: ColorPickWindowEntry, position: Point): void {
  // A held window comes back by itself.
  if (!entry.pin.isHeld) moveWindowToResidentPoint(entry, position);
  restorePinnedPlace(entry, roundPoint(position));
}

/** As near to the point as its work area allows. */
function moveWindowToResidentPoint(entry: ColorPickWindowEntry, point: Point): void {
  const {
    window,
    layout: { visibleContent },
  } = entry;
  const bounds = { ...roundPoint(point), ...getRuntimeSize(entry) };
  const workArea = getWorkAreaAt(entry, point);
  const { x, y } = snapColorPickWindowBoundsForDisplay({
    ...bounds,
    ...clampPanelInside(bounds, workArea, visibleContent),
  });
  if (!isSamePoint(roundPoint(window.getBounds()), { x, y })) {
    moveKeepingSize(entry, { x, y }, { workArea, visibleContent });
  }
}

function pullAllInsideDisplays(persist: boolean): void {
  for (const entry of liveEntries()) pullInsideDisplay(entry, persist);
}

/** Pulls a window that sticks out back in; `persist` makes that its pinned place. */
export function pullInsideDisplay(entry: ColorPickWindowEntry, persist: boolean): void {
  const {
    window,
    layout: { visibleContent },
  } = entry;
  const isHeldByUser =
    entry.drag.isActive || isColorPickPrimaryButtonDown() || entry.isResizeCarrier;
  if (window.isDestroyed() || isHeldByUser) return;

  entry.cancelLayoutAnimation?.();
  // The page may be drawing for another size already.
  const { width, height } = entry.pendingLayout?.bounds ?? window.getBounds();
  const bounds = roundBounds({ ...window.getBounds(), width, height });
  const { workArea } = desktop.displays.matching(bounds);
  if (!shouldPullInside(bounds, workArea, visibleContent)) return;
  const clamped = clampPanelInside(bounds, workArea, visibleContent);
  if (isSamePoint(clamped, bounds)) return;
  const placed = moveKeepingSize(entry, clamped, {
    size: bounds,
    workArea,
    visibleContent,
  });

  // Nobody has placed a window that nobody could see.
  const wasVisible = isBoundsVisible(bounds, getWorkAreas());
  if (!persist || !placed || !wasVisible || !isResidentActive(entry)) return;
  if (!correctPinnedPlace(entry, placed)) return;
  syncColorPickLocationsFromPinnedPosition(entry);
  notifyResidentPositionChange(entry, placed);
}

/** Systems report some displays that come as a change of the others. */
function shouldRestoreWindowsForCurrentMonitors(): boolean {
  const monitorCount = desktop.displays.all().length;
  return (
    monitorCount > 1 &&
    liveEntries().some(
      ({ pin }) => pin.state !== undefined || monitorCount > (pin.monitorCount ?? monitorCount),
    )
  );
}

/** A display has come, or displays have changed their size or order: pinned windows go along. */
function returnToRememberedPlaces(): void {
  releaseNativeWindowDragAfterDisplayChange();
  for (const entry of liveEntries()) {
    if (!entry.config.isResident) continue;
    const position = getRememberedPosition(entry) ?? getResidentPosition(entry.config);
    if (position && isPlaceVisible(entry, position)) putBack(entry, position);
  }
  pullAllInsideDisplays(!isResidentDisplayCorrectionActive());
  refitWindowsToCurrentWorkArea();
}

/** Asks the pages of visible windows for a new layout when their work area has changed its size. */
function refitWindowsToCurrentWorkArea(): void {
  for (const { window, layout } of liveEntries()) {
    if (!window.isVisible()) continue;
    const { workArea } = desktop.displays.matching(window.getBounds());
    if (hasWorkAreaChanged(layout.workAreaSize, workArea)) {
      sendToPage(window.page, 'ColorPickWindowMovingChanged', false, undefined, true);
    }
  }
}
