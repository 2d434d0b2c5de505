import type { Point } from '../../../common/geometry';
import type { ColorPickMode } from '../../../common/protocol/colorPickConfig';
import { desktop } from '../../../desktop/current';
import { placeColorPickWindowDuringDrag } from '../../input/dragPlacement';
import { logger } from '../../shell/logger';
import {
  clearColorPickUserDragSample,
  resolveColorPickDraggedResidentPosition,
} from '../moves/dragSample';
import { moveColorPickWindowKeepingSize } from '../moves/moveKeepingSize';
import { colorPickWindowMoveTracking } from '../moves/moveTracker';
import { runProgrammaticWindowMove } from '../moves/ownMoves';
import {
  prepareColorPickWindowUserMove,
  releaseIdleColorPickNativeWindowDrag,
} from '../moves/userDrag';
import {
  ensureColorPickWindowAlwaysOnTop,
  setColorPickWindowBounds,
  snapColorPickWindowBoundsForDisplay,
} from '../window/bounds';
import { resolveColorPickWindowDragBounds } from '../window/keepInView';
import {
  getColorPickWindowEntry,
  getColorPickWindowRuntimeSize,
  isColorPickWindowResidentActive,
  syncColorPickWindowMovableState,
} from '../window/lookups';
import { getColorPickResidentPosition, writeColorPickPinnedPlace } from '../window/pinnedPlace';
import type { ColorPickWindowEntry } from '../window/registry';
import { captureColorPickWindowWorkAnchors } from '../window/workAnchors';
import { setColorPickWindowMouseAnchoredPosition } from './placement';
import { flushColorPickResidentMoveNotification } from './placeNotices';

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

  const bounds = { x, y, ...getColorPickWindowRuntimeSize(entry) };
  const target = resolveColorPickWindowDragBounds({
    phase: isColorPickWindowResidentActive(entry) ? 'settled' : 'moving',
    bounds,
    workArea: desktop.displays.matching(bounds).workArea,
    visibleContent: entry.visibleWorkContent,
  });
  const placed = moveColorPickWindowKeepingSize(entry, target);
  if (placed && !entry.residentHold) writeColorPickPinnedPlace(entry, placed);
  return true;
}

/** A step of a drag; the window is pinned only where the drag ends. */
function dragTo(entry: ColorPickWindowEntry, x: number, y: number, pointer?: Point): void {
  placeColorPickWindowDuringDrag(entry, x, y, pointer, {
    prepareUserMove: () => prepareColorPickWindowUserMove(entry),
    snapBounds: snapColorPickWindowBoundsForDisplay,
    commitBounds: bounds => {
      setColorPickWindowBounds(entry.window, bounds);
      ensureColorPickWindowAlwaysOnTop(entry.window);
    },
    markMoving: bounds => colorPickWindowMoveTracking.get(entry.window)?.markMoving(bounds),
  });
}

function resolveColorPickResidentModePositionAction(residency: {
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
export function setColorPickWindowResidentMode(
  entry: ColorPickWindowEntry,
  nextResident: boolean,
  mode?: ColorPickMode,
  position?: Point,
): void {
  const { window, config } = entry;
  if (window.isDestroyed()) return;
  if (position) writeColorPickPinnedPlace(entry, position);

  const persistentResident = config.isResident;
  const wasHeld = entry.residentHold === true;
  if (persistentResident && !nextResident && !wasHeld) {
    entry.cancelLayoutAnimation?.();
    // The device service learns the place that the window comes back to.
    const place = resolveColorPickDraggedResidentPosition(entry);
    entry.residentRestorePosition = place;
    flushColorPickResidentMoveNotification(entry, place);
    clearColorPickUserDragSample(entry);
  }
  if (mode) config.mode = mode;
  releaseIdleColorPickNativeWindowDrag(entry);

  entry.residentHold = persistentResident && !nextResident;
  colorPickWindowMoveTracking.get(window)?.cancelMoving();
  logger.info(
    `[color-pick] resident mode: windowId=${entry.windowId}, persistentResident=${persistentResident}, ` +
      `nextResident=${nextResident}, residentHold=${entry.residentHold}, mode=${config.mode}`,
  );

  syncColorPickWindowMovableState(entry);
  if (isColorPickWindowResidentActive(entry)) {
    captureColorPickWindowWorkAnchors(entry, window.getBounds());
  }

  const action = resolveColorPickResidentModePositionAction({ persistentResident, nextResident });
  if (action === 'restore-resident' && wasHeld) restoreColorPickResidentPosition(entry);
  if (action === 'follow-cursor') {
    runProgrammaticWindowMove(entry, () => {
      const cursor = desktop.displays.cursor();
      setColorPickWindowMouseAnchoredPosition(entry, cursor, { includeCenter: true });
    });
  }
}

/** Brings a window back from its hold. */
export function restoreColorPickResidentPosition(entry: ColorPickWindowEntry): void {
  const target = entry.residentRestorePosition ?? getColorPickResidentPosition(entry.config);
  if (!target) return;
  const size = getColorPickWindowRuntimeSize(entry);
  const { workArea } = desktop.displays.matching({ ...target, ...size });
  moveColorPickWindowKeepingSize(entry, target, { workArea });
  entry.residentRestorePosition = undefined;
}
