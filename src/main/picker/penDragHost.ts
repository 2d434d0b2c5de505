import type { PenDragHost } from '../input/penWindowDrag';
import { getUserResizedWindow } from './activeUserResize';
import { getColorPickWindowEntry } from './lookups';
import { colorPickWindowMoveTracking } from './moveTracking';
import type { ColorPickWindowEntry } from './registry';
import { setColorPickWindowPosition } from './residentMode';
import { invalidatePendingResidentMoveNotification } from './residentNotices';
import { finishColorPickNativeWindowDrag, prepareColorPickWindowUserMove } from './windowDrag';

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
