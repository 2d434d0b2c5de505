import { getColorPickWindowEntry } from '../../registry/lookups';
import { type ColorPickWindowEntry, colorPickWindows } from '../../registry/pickers';
import type { PenDragHost } from '../moves/penWindowDrag';
import { beginDrag, finishColorPickNativeWindowDrag } from '../moves/userDrag';
import { setColorPickWindowPosition } from './moveWindow';

/** How a pen moves a picker window. */
export function colorPickBandedPenDragHost(): PenDragHost {
  const onEntry = (action: (entry: ColorPickWindowEntry) => void) => (windowId: number) => {
    const entry = getColorPickWindowEntry(windowId);
    if (entry) action(entry);
  };
  return {
    begin: onEntry(beginDrag),
    finish: onEntry(entry => finishColorPickNativeWindowDrag(entry, 'pen')),
    moveTo: (windowId, x, y, pointer) => {
      setColorPickWindowPosition(windowId, x, y, { dragging: true, pointer });
    },
    isUserResizeActive: () =>
      [...colorPickWindows.values()].some(({ isResizeCarrier }) => isResizeCarrier),
  };
}
