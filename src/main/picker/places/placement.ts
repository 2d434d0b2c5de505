import { isSamePoint, isSameRectangle, type Point } from '../../../common/geometry';
import {
  computeColorPickWindowPosition,
  resolveColorPickOpenDirection,
  resolveColorPickTabPlacement,
} from '../../../common/picker/openDirection';
import { desktop } from '../../../desktop/current';
import {
  followColorPickWindowIfOutsidePick,
  isColorPickOutsideFollowActive,
} from '../../input/mouseFollow';
import { getColorPickLastPointerPoint } from '../../input/pointerState';
import { flushDeferredColorPickLayout } from '../layout/applyLayout';
import { getColorPickCenteredPositionInWorkArea } from '../layout/geometry';
import { draggedPositionAheadOfReportedBounds } from '../moves/dragSample';
import { moveColorPickWindowKeepingSize } from '../moves/moveKeepingSize';
import { runProgrammaticWindowMove } from '../moves/ownMoves';
import {
  setColorPickWindowPositionKeepingSize,
  snapColorPickWindowBoundsForDisplay,
} from '../window/bounds';
import {
  clampColorPickWindowBoundsByVisibleContent,
  shouldPullColorPickWindowInsideWorkArea,
} from '../window/keepInView';
import {
  getColorPickWindowRuntimeSize,
  isColorPickWindowResidentActive,
  isTemporaryColorPickEditing,
} from '../window/lookups';
import {
  isColorPickPlaceVisible,
  resolveColorPickResidentPinnedPosition,
  writeColorPickPinnedPlace,
} from '../window/pinnedPlace';
import type { ColorPickWindowEntry } from '../window/registry';
import { captureColorPickWindowWorkAnchors } from '../window/workAnchors';
import { pullColorPickWindowInsideCurrentDisplay } from './displayChanges';
import { syncColorPickLocationsFromPinnedPosition } from './rememberedPlaces';

/**
 * Puts a window that follows the cursor where it opens from there. False while it is being edited: it
 * then stays. Without `includeCenter` a window that opens over the cursor stays as well.
 */
export function setColorPickWindowMouseAnchoredPosition(
  entry: ColorPickWindowEntry,
  cursor: Point,
  options: { includeCenter?: boolean } = {},
): boolean {
  if (isTemporaryColorPickEditing(entry)) return false;
  flushDeferredColorPickLayout(entry);
  const direction = resolveColorPickOpenDirection(entry.config.openDirection);
  if (direction === 'CENTER' && !options.includeCenter) return true;

  const { window, visibleWorkContent, pickerCenterOffset } = entry;
  const size = getColorPickWindowRuntimeSize(entry);
  const anchored = computeColorPickWindowPosition({
    mouse: cursor,
    size,
    direction,
    centerOffset: pickerCenterOffset,
  });
  const { workArea } = desktop.displays.nearestTo(cursor);
  const bounds = { ...anchored, ...size };
  const target = snapColorPickWindowBoundsForDisplay({
    ...bounds,
    ...clampColorPickWindowBoundsByVisibleContent(bounds, workArea, visibleWorkContent),
  });
  captureColorPickWindowWorkAnchors(entry, target);
  if (isSameRectangle(window.getBounds(), target)) return true;

  const placed = setColorPickWindowPositionKeepingSize(
    window,
    target.x,
    target.y,
    target,
    workArea,
    visibleWorkContent,
  );
  // Pinned from here on, the window would stay where it stands now.
  if (!entry.residentHold) writeColorPickPinnedPlace(entry, placed);
  return true;
}

/** Moves a pinned window to a pinned place, or keeps it in view while no display shows that place. */
export function applyConfiguredWindowPosition(entry: ColorPickWindowEntry, position: Point): void {
  const place = resolveColorPickResidentPinnedPosition(entry, position);
  if (!place) return;
  flushDeferredColorPickLayout(entry);

  const { window, visibleWorkContent } = entry;
  if (entry.displayRestorePosition || !isColorPickPlaceVisible(entry, place)) {
    pullColorPickWindowInsideCurrentDisplay(entry, false);
    captureColorPickWindowWorkAnchors(entry, window.getBounds());
    return;
  }

  const size = getColorPickWindowRuntimeSize(entry);
  const bounds = { ...place, ...size };
  const { workArea } = desktop.displays.matching(bounds);
  if (
    isSameRectangle(window.getBounds(), bounds) &&
    !shouldPullColorPickWindowInsideWorkArea(bounds, workArea, visibleWorkContent)
  ) {
    return;
  }
  const placed = setColorPickWindowPositionKeepingSize(
    window,
    place.x,
    place.y,
    size,
    workArea,
    visibleWorkContent,
  );
  writeColorPickPinnedPlace(entry, placed);
  if (!isSamePoint(placed, place)) syncColorPickLocationsFromPinnedPosition(entry);
  captureColorPickWindowWorkAnchors(entry, window.getBounds());
}

/** Puts the window where it belongs now; `requested` is the pinned place that a show settled on. */
export function applyColorPickWindowCurrentPosition(
  entry: ColorPickWindowEntry,
  requested?: Point,
): void {
  flushDeferredColorPickLayout(entry);
  if (isTemporaryColorPickEditing(entry)) {
    refitWhileEditing(entry);
    return;
  }
  if (!isColorPickWindowResidentActive(entry)) {
    runProgrammaticWindowMove(entry, () => {
      const cursor = desktop.displays.cursor();
      setColorPickWindowMouseAnchoredPosition(entry, cursor, { includeCenter: true });
    });
    return;
  }
  const place = resolveColorPickResidentPinnedPosition(
    entry,
    draggedPositionAheadOfReportedBounds(entry) ?? requested,
  );
  if (place) runProgrammaticWindowMove(entry, () => applyConfiguredWindowPosition(entry, place));
  else if (entry.windowMode === 'resident') centerOnPrimaryDisplay(entry);
  else refitInPlace(entry);
}

function centerOnPrimaryDisplay(entry: ColorPickWindowEntry): void {
  const { workArea } = desktop.displays.primary();
  const size = getColorPickWindowRuntimeSize(entry);
  const center = getColorPickCenteredPositionInWorkArea(size, workArea);
  moveColorPickWindowKeepingSize(entry, center, { workArea });
}

/** The corner stays as far as the display allows. */
function refitInPlace(entry: ColorPickWindowEntry): void {
  const { window, visibleWorkContent: visibleContent } = entry;
  const bounds = window.getBounds();
  const { workArea } = desktop.displays.matching(bounds);
  moveColorPickWindowKeepingSize(entry, bounds, { workArea, visibleContent });
}

/** All of the window is in use, and its anchors wait for the end of editing. */
function refitWhileEditing(entry: ColorPickWindowEntry): void {
  const { window } = entry;
  const bounds = window.getBounds();
  const { workArea } = desktop.displays.matching(bounds);
  const size = getColorPickWindowRuntimeSize(entry);
  runProgrammaticWindowMove(entry, () => {
    setColorPickWindowPositionKeepingSize(window, bounds.x, bounds.y, size, workArea);
  });
}

/** Also finds the side of the panel on which a window that follows the cursor has its tab rail. */
export function applyColorPickWindowPositionBeforeShow(
  entry: ColorPickWindowEntry,
  requested?: Point,
): void {
  const mouse = desktop.displays.cursor();
  applyColorPickWindowCurrentPosition(entry, requested);
  if (
    entry.windowMode !== 'temporary' ||
    isColorPickWindowResidentActive(entry) ||
    isTemporaryColorPickEditing(entry)
  ) {
    return;
  }
  entry.tabPlacement = resolveColorPickTabPlacement({
    direction: resolveColorPickOpenDirection(entry.config.openDirection),
    mouse,
    windowBounds: entry.window.getBounds(),
  });
}

/**
 * Brings a window that follows the cursor to it. A window that opens over the cursor tells which of its
 * points is to lie there.
 */
export function placeColorPickWindowAtPointer(
  entry: ColorPickWindowEntry,
  centerOffset?: Point,
): void {
  if (isTemporaryColorPickEditing(entry) || isColorPickWindowResidentActive(entry)) return;
  if (!centerOffset) {
    followColorPickWindowIfOutsidePick(entry);
    return;
  }
  const opensOverCursor = resolveColorPickOpenDirection(entry.config.openDirection) === 'CENTER';
  if (entry.windowMode !== 'temporary' || !opensOverCursor) return;
  entry.pickerCenterOffset = centerOffset;
  if (!isColorPickOutsideFollowActive(entry.windowId)) return;
  const pointer = getColorPickLastPointerPoint() ?? desktop.displays.cursor();
  runProgrammaticWindowMove(entry, () => {
    setColorPickWindowMouseAnchoredPosition(entry, pointer, { includeCenter: true });
  });
}
