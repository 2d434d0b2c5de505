import type { PenDragHost } from '../../input/penWindowDrag';
import { beginDrag, finishColorPickNativeWindowDrag } from '../moves/userDrag';
import { getColorPickWindowEntry } from '../window/lookups';
import { type ColorPickWindowEntry, colorPickWindows } from '../window/registry';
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
