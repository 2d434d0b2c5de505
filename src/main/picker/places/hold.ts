import type { Point } from '../../../common/geometry';
import type { ColorPickMode } from '../../../common/protocol/colorPickConfig';
import { isResidentActive, syncMovable } from '../../registry/lookups';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { logger } from '../../shell/logger';
import {
  clearUserDragSample,
  draggedPositionAheadOfReportedBounds,
  resolveDraggedResidentPosition,
} from '../moves/dragSample';
import { moveKeepingSize } from '../moves/moveKeepingSize';
import { releaseIdleDrag } from '../moves/userDrag';
import { getWorkAreaAt } from '../window/ownPlace';
import { correctPinnedPlace, getResidentPosition, setHeld } from '../window/pinnedPlace';
import { captureWorkAnchors } from '../window/workAnchors';
import { bringToCursor } from './placement';
import { flushResidentMoveNotification } from './placeNotices';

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
  const wasHeld = entry.pin.isHeld;
  if (position) correctPinnedPlace(entry, position);

  const persistentResident = config.isResident;
  if (persistentResident && !nextResident && !wasHeld) keepPlaceForReturn(entry);
  if (mode) config.mode = mode;
  releaseIdleDrag(entry);

  setHeld(entry, persistentResident && !nextResident);
  entry.tracker.cancelMoving();
  logger.info(
    `[color-pick] resident mode: windowId=${entry.windowId}, persistentResident=${persistentResident}, ` +
      `nextResident=${nextResident}, residentHold=${entry.pin.isHeld}, mode=${config.mode}`,
  );

  syncMovable(entry);
  if (isResidentActive(entry)) captureWorkAnchors(entry, window.getBounds());
  if (entry.pin.isHeld) bringToCursor(entry);
  else if (wasHeld) returnFromHold(entry);
}

/** Before a hold: the device service learns the place that the window comes back to. */
function keepPlaceForReturn(entry: ColorPickWindowEntry): void {
  entry.cancelLayoutAnimation?.();
  // While it is resized, and once displays have changed, it need not stand at its place: that is known.
  const isMoved = !entry.pin.state || draggedPositionAheadOfReportedBounds(entry) !== undefined;
  const isThere = isMoved && !entry.isResizeCarrier;
  if (isThere) flushResidentMoveNotification(entry, resolveDraggedResidentPosition(entry));
  clearUserDragSample(entry);
}

/** To the pinned place, or as near as the displays allow. */
export function returnFromHold(entry: ColorPickWindowEntry): void {
  const place = getResidentPosition(entry.config);
  if (!place) return;
  const workArea = getWorkAreaAt(entry, place);
  const { visibleContent } = entry.layout;
  moveKeepingSize(entry, place, { workArea, visibleContent });
}
