import type { Point } from '../../../common/geometry';
import { desktop } from '../../../desktop/current';
import { getColorPickWindowEntry, getRuntimeSize, isResidentActive } from '../../registry/lookups';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { placeColorPickWindowDuringDrag } from '../moves/dragPlacement';
import { moveKeepingSize } from '../moves/moveKeepingSize';
import { beginDrag } from '../moves/userDrag';
import {
  ensureWindowAlwaysOnTop,
  setWindowBounds,
  snapColorPickWindowBoundsForDisplay,
} from '../window/bounds';
import { resolveDragBounds } from '../window/keepInView';
import { correctPinnedPlace } from '../window/pinnedPlace';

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
  if (entry.drag.isActive) return false;

  const bounds = { x, y, ...getRuntimeSize(entry) };
  const target = resolveDragBounds({
    phase: isResidentActive(entry) ? 'settled' : 'moving',
    bounds,
    workArea: desktop.displays.matching(bounds).workArea,
    visibleContent: entry.layout.visibleContent,
  });
  const placed = moveKeepingSize(entry, target);
  if (placed) correctPinnedPlace(entry, placed);
  return true;
}

/** A step of a drag; the window is pinned only where the drag ends. */
function dragTo(entry: ColorPickWindowEntry, x: number, y: number, pointer?: Point): void {
  placeColorPickWindowDuringDrag(entry, x, y, pointer, {
    begin: () => beginDrag(entry),
    snapBounds: snapColorPickWindowBoundsForDisplay,
    commitBounds: bounds => {
      setWindowBounds(entry.window, bounds);
      ensureWindowAlwaysOnTop(entry.window);
    },
    markMoving: bounds => entry.tracker.markMoving(bounds),
  });
}
