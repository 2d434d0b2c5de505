import type { PenDragHost } from '../../input/penWindowDrag';
import { getUserResizedWindow } from '../moves/activeResize';
import { colorPickWindowMoveTracking } from '../moves/moveTracker';
import { finishColorPickNativeWindowDrag, prepareColorPickWindowUserMove } from '../moves/userDrag';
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
    prepareMove: onEntry(prepareColorPickWindowUserMove),
    invalidateResidentMove: invalidatePendingResidentMoveNotification,
    markMoving: onEntry(({ window }) => colorPickWindowMoveTracking.get(window)?.markMoving()),
    isUserResizeActive: () => getUserResizedWindow() !== undefined,
  };
}
