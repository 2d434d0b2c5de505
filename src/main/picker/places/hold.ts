import type { Point } from '../../../common/geometry';
import type { ColorPickMode } from '../../../common/protocol/colorPickConfig';
import { desktop } from '../../../desktop/current';
import { placeColorPickWindowDuringDrag } from '../../input/dragPlacement';
import { logger } from '../../shell/logger';
import { getUserResizedWindow } from '../moves/activeResize';
import { clearUserDragSample, resolveDraggedResidentPosition } from '../moves/dragSample';
import { moveKeepingSize } from '../moves/moveKeepingSize';
import { moveTrackers } from '../moves/moveTracker';
import { runProgrammaticWindowMove } from '../moves/ownMoves';
import { prepareUserMove, releaseIdleDrag } from '../moves/userDrag';
import {
  ensureWindowAlwaysOnTop,
  setWindowBounds,
  snapColorPickWindowBoundsForDisplay,
} from '../window/bounds';
import { resolveDragBounds } from '../window/keepInView';
import {
  getColorPickWindowEntry,
  getRuntimeSize,
  isResidentActive,
  syncMovable,
} from '../window/lookups';
import { correctPinnedPlace, getResidentPosition } from '../window/pinnedPlace';
import type { ColorPickWindowEntry } from '../window/registry';
import { captureWorkAnchors } from '../window/workAnchors';
import { placeAtCursor } from './placement';
import { flushResidentMoveNotification } from './placeNotices';

/** Moves a window for its page or for a pen; answers whether the request was taken. */
export function setColorPickWindowPosition(
  windowId: number,
  x: number,
  y: number,
  options: { dragging?: boolean; pointer?: Point } = {},
): boolean {
  const entry = getColorPickWindowEntry(windowId);
  if (!entry) return false;
  if (options.dragging) {
    dragTo(entry, x, y, options.pointer);
    return true;
  }
  if (entry.nativeWindowDragActive) return false;

  const bounds = { x, y, ...getRuntimeSize(entry) };
  const target = resolveDragBounds({
    phase: isResidentActive(entry) ? 'settled' : 'moving',
    bounds,
    workArea: desktop.displays.matching(bounds).workArea,
    visibleContent: entry.visibleWorkContent,
  });
  const placed = moveKeepingSize(entry, target);
  if (placed) correctPinnedPlace(entry, placed);
  return true;
}

/** A step of a drag; the window is pinned only where the drag ends. */
function dragTo(entry: ColorPickWindowEntry, x: number, y: number, pointer?: Point): void {
  placeColorPickWindowDuringDrag(entry, x, y, pointer, {
    prepareUserMove: () => prepareUserMove(entry),
    snapBounds: snapColorPickWindowBoundsForDisplay,
    commitBounds: bounds => {
      setWindowBounds(entry.window, bounds);
      ensureWindowAlwaysOnTop(entry.window);
    },
    markMoving: bounds => moveTrackers.get(entry.window)?.markMoving(bounds),
  });
}

/**
 * Puts a pinned window on hold, so that it follows the cursor for a while, or ends the hold. A window
 * that is not pinned only takes over `mode` and `position`.
 */
export function setResidentMode(
  entry: ColorPickWindowEntry,
  nextResident: boolean,
  mode?: ColorPickMode,
  position?: Point,
): void {
  const { window, config } = entry;
  if (window.isDestroyed()) return;
  const wasHeld = entry.residentHold === true;
  if (position) correctPinnedPlace(entry, position);

  const persistentResident = config.isResident;
  if (persistentResident && !nextResident && !wasHeld) keepPlaceForReturn(entry);
  if (mode) config.mode = mode;
  releaseIdleDrag(entry);

  entry.residentHold = persistentResident && !nextResident;
  moveTrackers.get(window)?.cancelMoving();
  logger.info(
    `[color-pick] resident mode: windowId=${entry.windowId}, persistentResident=${persistentResident}, ` +
      `nextResident=${nextResident}, residentHold=${entry.residentHold}, mode=${config.mode}`,
  );

  syncMovable(entry);
  if (isResidentActive(entry)) captureWorkAnchors(entry, window.getBounds());
  if (entry.residentHold) goToCursor(entry);
  else if (wasHeld) returnFromHold(entry);
}

/** Before a hold: the device service learns the place that the window comes back to. */
function keepPlaceForReturn(entry: ColorPickWindowEntry): void {
  entry.cancelLayoutAnimation?.();
  // Neither a window that waits for its display nor one under the user's hand stands at its place.
  const isAway = entry.pinState === 'displaced' || getUserResizedWindow() === entry;
  if (!isAway) flushResidentMoveNotification(entry, resolveDraggedResidentPosition(entry));
  clearUserDragSample(entry);
}

/** A hold has begun or ended while the user was resizing the window: now it may move. */
export function catchUpWithHold(entry: ColorPickWindowEntry, wasHeld: boolean): void {
  const isHeld = entry.residentHold === true;
  if (isHeld && !wasHeld) goToCursor(entry);
  if (!isHeld && wasHeld) returnFromHold(entry);
}

function goToCursor(entry: ColorPickWindowEntry): void {
  runProgrammaticWindowMove(entry, () => {
    placeAtCursor(entry, desktop.displays.cursor(), { includeCenter: true });
  });
}

/** To the pinned place, or as near as the displays allow. */
export function returnFromHold(entry: ColorPickWindowEntry): void {
  const place = getResidentPosition(entry.config);
  if (!place) return;
  const { workArea } = desktop.displays.matching({ ...place, ...getRuntimeSize(entry) });
  moveKeepingSize(entry, place, { workArea });
}
