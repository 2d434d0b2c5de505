import type { Point } from '../../../common/geometry';
import type { ColorPickMode } from '../../../common/protocol/colorPickConfig';
import { desktop } from '../../../desktop/current';
import { placeColorPickWindowDuringDrag } from '../../input/dragPlacement';
import { logger } from '../../shell/logger';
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
import { getResidentPosition, writePinnedPlace } from '../window/pinnedPlace';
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
  if (placed && !entry.residentHold) writePinnedPlace(entry, placed);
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

function resolveResidentModePositionAction(residency: {
  persistentResident: boolean;
  nextResident: boolean;
}): 'none' | 'restore-resident' | 'follow-cursor' {
  if (!residency.persistentResident) return 'none';
  return residency.nextResident ? 'restore-resident' : 'follow-cursor';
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
  if (position) writePinnedPlace(entry, position);

  const persistentResident = config.isResident;
  const wasHeld = entry.residentHold === true;
  if (persistentResident && !nextResident && !wasHeld) {
    entry.cancelLayoutAnimation?.();
    // The device service learns the place that the window comes back to.
    const place = resolveDraggedResidentPosition(entry);
    entry.residentRestorePosition = place;
    flushResidentMoveNotification(entry, place);
    clearUserDragSample(entry);
  }
  if (mode) config.mode = mode;
  releaseIdleDrag(entry);

  entry.residentHold = persistentResident && !nextResident;
  moveTrackers.get(window)?.cancelMoving();
  logger.info(
    `[color-pick] resident mode: windowId=${entry.windowId}, persistentResident=${persistentResident}, ` +
      `nextResident=${nextResident}, residentHold=${entry.residentHold}, mode=${config.mode}`,
  );

  syncMovable(entry);
  if (isResidentActive(entry)) {
    captureWorkAnchors(entry, window.getBounds());
  }

  const action = resolveResidentModePositionAction({ persistentResident, nextResident });
  if (action === 'restore-resident' && wasHeld) restoreResidentPosition(entry);
  if (action === 'follow-cursor') {
    runProgrammaticWindowMove(entry, () => {
      const cursor = desktop.displays.cursor();
      placeAtCursor(entry, cursor, { includeCenter: true });
    });
  }
}

/** Brings a window back from its hold. */
export function restoreResidentPosition(entry: ColorPickWindowEntry): void {
  const target = entry.residentRestorePosition ?? getResidentPosition(entry.config);
  if (!target) return;
  const size = getRuntimeSize(entry);
  const { workArea } = desktop.displays.matching({ ...target, ...size });
  moveKeepingSize(entry, target, { workArea });
  entry.residentRestorePosition = undefined;
}
