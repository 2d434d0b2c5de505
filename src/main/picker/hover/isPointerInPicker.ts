import type { Point } from '../../../common/geometry';
import { desktop } from '../../../desktop/current';
import type { DesktopWindow } from '../../../desktop/desktop';
import { isShown } from '../../../desktop/visibleWindows';
import { isColorPickIgnoringMouseEvents } from '../../input/clickThrough/clickThrough';
import { isColorPickMacOutsidePressDeferUnlock } from '../../input/clickThrough/macOutsidePress';
import {
  resolvePointerHoverForCursor,
  shouldReportColorPickMouseIn,
} from '../../input/clickThrough/pointerHover';
import { isColorPickInsidePressLocked } from '../../input/mouse/insidePress';
import {
  isCursorInColorPickAuxiliaryPortals,
  isCursorInColorPickSolidOrGuidePortal,
} from '../../input/pointer/cursorAreas';
import { isColorPickPointerPressed } from '../../input/pointer/pointerReports';

/** Whether the pointer is in the picker: on something that the page draws or in a window of it. */
export function isPointerInPicker(window: DesktopWindow | undefined): boolean {
  if (!window || !isShown(window)) return false;
  return holdsPress(window) || isCursorOnPicker(window, desktop.displays.cursor());
}

/** The same, but a press that began outside every picker (macOS) puts the pointer into none. */
export function isPointerForPicker(window: DesktopWindow): boolean {
  if (isColorPickMacOutsidePressDeferUnlock()) return isShown(window) && holdsPress(window);
  return isPointerInPicker(window);
}

/** A press that began in the picker keeps the pointer there, wherever it goes. */
function holdsPress({ id }: DesktopWindow): boolean {
  return isColorPickInsidePressLocked(id) || isColorPickPointerPressed(id);
}

function isCursorOnPicker(window: DesktopWindow, cursor: Point): boolean {
  if (isCursorInColorPickAuxiliaryPortals(window, cursor)) return true;
  return shouldReportColorPickMouseIn({
    ...resolvePointerHoverForCursor(cursor),
    inSolidOrPortal: isCursorInColorPickSolidOrGuidePortal(window, cursor),
    windowId: window.id,
    isIgnoringMouseEvents: isColorPickIgnoringMouseEvents(window.id),
  });
}
