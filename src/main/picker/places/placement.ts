import { isSamePoint, isSameRectangle, type Point } from '../../../common/geometry';
import {
  computeColorPickWindowPosition,
  resolveColorPickOpenDirection,
} from '../../../common/picker/openDirection';
import { desktop } from '../../../desktop/current';
import { isColorPickPressed } from '../../input/mouse/insidePress';
import {
  followColorPickWindowIfOutsidePick,
  isColorPickOutsideFollowActive,
} from '../../input/mouse/mouseFollow';
import { getColorPickLastPointerPoint } from '../../input/pointer/pointerState';
import {
  getRuntimeSize,
  isMovedByUser,
  isResidentActive,
  isTemporaryColorPickEditing,
} from '../../registry/lookups';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { flushDeferredLayout } from '../layout/applyLayout';
import { getCenteredPositionInWorkArea } from '../layout/layoutBounds';
import { draggedPositionAheadOfReportedBounds } from '../moves/dragSample';
import { moveKeepingSize } from '../moves/moveKeepingSize';
import { runProgrammaticWindowMove } from '../moves/ownMoves';
import { setPositionKeepingSize, snapColorPickWindowBoundsForDisplay } from '../window/bounds';
import { clampPanelInside, shouldPullInside } from '../window/keepInView';
import { getWorkAreaAt, isPlaceVisible } from '../window/ownPlace';
import { correctPinnedPlace, resolveResidentPinnedPosition } from '../window/pinnedPlace';
import { keepPickerCenterOffset } from '../window/windowLayout';
import { captureWorkAnchors } from '../window/workAnchors';
import { pullInsideDisplay } from './displayChanges';
import { syncColorPickLocationsFromPinnedPosition } from './rememberedPlaces';
import { placeTabsBesideCursor } from './tabRail';

/** Puts the window where it opens for a cursor at that point; while it is being edited, it stays. */
export function placeAtCursor(
  entry: ColorPickWindowEntry,
  cursor: Point = desktop.displays.cursor(),
): void {
  runProgrammaticWindowMove(entry, () => {
    if (!isTemporaryColorPickEditing(entry)) moveToCursor(entry, cursor);
  });
}

/** As `placeAtCursor`, but never out from under the user's hand. */
export function bringToCursor(entry: ColorPickWindowEntry): void {
  const isInUse = entry.window.isVisible() && isColorPickPressed(entry.windowId);
  if (!isInUse) placeAtCursor(entry);
}

function moveToCursor(entry: ColorPickWindowEntry, cursor: Point): void {
  flushDeferredLayout(entry);
  entry.followedCursor = cursor;
  const {
    window,
    layout: { visibleContent, pickerCenterOffset },
  } = entry;
  const size = getRuntimeSize(entry);
  const anchored = computeColorPickWindowPosition({
    mouse: cursor,
    size,
    direction: resolveColorPickOpenDirection(entry.config.openDirection),
    centerOffset: pickerCenterOffset,
  });
  const { workArea } = desktop.displays.nearestTo(cursor);
  const bounds = { ...anchored, ...size };
  const target = snapColorPickWindowBoundsForDisplay({
    ...bounds,
    ...clampPanelInside(bounds, workArea, visibleContent),
  });
  captureWorkAnchors(entry, target);
  if (isSameRectangle(window.getBounds(), target)) return;

  const placed = setPositionKeepingSize(
    window,
    target.x,
    target.y,
    target,
    workArea,
    visibleContent,
  );
  // Pinned from here on, the window would stay where it stands now.
  correctPinnedPlace(entry, placed);
}

/** Moves a pinned window to a pinned place, or keeps it in view while no display shows that place. */
export function applyConfiguredWindowPosition(entry: ColorPickWindowEntry, position: Point): void {
  const place = resolveResidentPinnedPosition(entry, position);
  if (!place) return;
  flushDeferredLayout(entry);

  const {
    window,
    layout: { visibleContent },
  } = entry;
  if (entry.pin.state === 'displaced' || !isPlaceVisible(entry, place)) {
    pullInsideDisplay(entry, false);
    captureWorkAnchors(entry, window.getBounds());
    return;
  }

  const size = getRuntimeSize(entry);
  const bounds = { ...place, ...size };
  const workArea = getWorkAreaAt(entry, place);
  if (
    isSameRectangle(window.getBounds(), bounds) &&
    !shouldPullInside(bounds, workArea, visibleContent)
  ) {
    return;
  }
  const placed = setPositionKeepingSize(window, place.x, place.y, size, workArea, visibleContent);
  // Before it appears, it can still have the size of an older layout, which says nothing about the place.
  if (!window.isVisible()) {
    captureWorkAnchors(entry, bounds);
    return;
  }
  const isCorrected = correctPinnedPlace(entry, placed) && !isSamePoint(placed, place);
  if (isCorrected) syncColorPickLocationsFromPinnedPosition(entry);
  captureWorkAnchors(entry, window.getBounds());
}

/** Puts the window where it belongs now; `requested` is the pinned place that a show settled on. */
export function placeWhereItBelongs(entry: ColorPickWindowEntry, requested?: Point): void {
  flushDeferredLayout(entry);
  if (isTemporaryColorPickEditing(entry)) {
    refitWhileEditing(entry);
    return;
  }
  if (!isResidentActive(entry)) {
    bringToCursor(entry);
    return;
  }
  const place = resolveResidentPinnedPosition(
    entry,
    draggedPositionAheadOfReportedBounds(entry) ?? requested,
  );
  if (place) runProgrammaticWindowMove(entry, () => applyConfiguredWindowPosition(entry, place));
  else if (entry.windowMode === 'resident') centerOnPrimaryDisplay(entry);
  else refitInPlace(entry);
}

function centerOnPrimaryDisplay(entry: ColorPickWindowEntry): void {
  const { workArea } = desktop.displays.primary();
  const size = getRuntimeSize(entry);
  const center = getCenteredPositionInWorkArea(size, workArea);
  moveKeepingSize(entry, center, { workArea });
}

/** The corner stays as far as the display allows. */
function refitInPlace(entry: ColorPickWindowEntry): void {
  const {
    window,
    layout: { visibleContent },
  } = entry;
  const bounds = window.getBounds();
  const { workArea } = desktop.displays.matching(bounds);
  moveKeepingSize(entry, bounds, { workArea, visibleContent });
}

/** All of the window is in use, and its anchors wait for the end of editing. */
function refitWhileEditing(entry: ColorPickWindowEntry): void {
  const { window } = entry;
  const bounds = window.getBounds();
  const { workArea } = desktop.displays.matching(bounds);
  const size = getRuntimeSize(entry);
  runProgrammaticWindowMove(entry, () => {
    setPositionKeepingSize(window, bounds.x, bounds.y, size, workArea);
  });
}

/** Also finds the side of the panel on which a window that follows the cursor has its tab rail. */
export function placeBeforeShow(entry: ColorPickWindowEntry, requested?: Point): void {
  const mouse = desktop.displays.cursor();
  placeWhereItBelongs(entry, requested);
  if (entry.windowMode !== 'temporary' || isMovedByUser(entry)) return;
  placeTabsBesideCursor(entry, mouse);
}

/**
 * Brings a window that follows the cursor to it. A window that opens over the cursor tells which of its
 * points is to lie there.
 */
export function placeAtPointer(entry: ColorPickWindowEntry, centerOffset?: Point): void {
  if (isTemporaryColorPickEditing(entry) || isResidentActive(entry)) return;
  if (!centerOffset) {
    followColorPickWindowIfOutsidePick(entry);
    return;
  }
  const opensOverCursor = resolveColorPickOpenDirection(entry.config.openDirection) === 'CENTER';
  if (entry.windowMode !== 'temporary' || !opensOverCursor) return;
  keepPickerCenterOffset(entry, centerOffset);
  if (!isColorPickOutsideFollowActive(entry.windowId)) return;
  placeAtCursor(entry, getColorPickLastPointerPoint() ?? undefined);
}
