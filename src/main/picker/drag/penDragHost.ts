import type { PenDragHost } from '../../input/penWindowDrag';
import { getUserResizedWindow } from '../moves/activeResize';
import { moveTrackers } from '../moves/moveTracker';
import { finishColorPickNativeWindowDrag, prepareUserMove } from '../moves/userDrag';
import { setColorPickWindowPosition } from '../places/hold';
import { invalidatePendingResidentMoveNotification } from '../places/placeNotices';
import { getColorPickWindowEntry } from '../window/lookups';
import type { ColorPickWindowEntry } from '../window/registry';

/** How a pen moves a picker window. */
export function colorPickBandedPenDragHost(): PenDragHost {
  const onEntry = (action: (entry: ColorPickWindowEntry) => void) => (windowId: number) => {
    const entry = getColorPickWindowEntry(windowId);
    if (entry) action(entry);
  };
  return {
    finish: onEntry(entry => finishColorPickNativeWindowDrag(entry, 'pen')),
    moveTo: (windowId, x, y, pointer) => {
      setColorPickWindowPosition(windowId, x, y, { dragging: true, pointer });
    },
    prepareMove: onEntry(prepareUserMove),
    invalidateResidentMove: invalidatePendingResidentMoveNotification,
    markMoving: onEntry(({ window }) => moveTrackers.get(window)?.markMoving()),
    isUserResizeActive: () => getUserResizedWindow() !== undefined,
  };
}
