import type { Point } from '../../common/geometry';
import { colorPickWindows } from '../picker/window/registry';
import { isColorPickIgnoringMouseEvents } from './clickThrough';
import {
  isCursorInColorPickParentInteractionBlockingPortal,
  isCursorInColorPickSolidOrGuidePortal,
  isCursorInVisibleWindow,
} from './cursorAreas';
import { getCurrentColorPickPointerHoverWindowId } from './pointerReports';
import { isShown } from './visibleWindows';

/** The window whose page reports the pointer, and whether the cursor bears it out. */
export interface PointerHover {
  pointerHoverWindowId: number | null;
  pointerHoverWindowContainsCursor: boolean;
}

export function resolvePointerHoverForCursor(cursor: Point): PointerHover {
  const pointerHoverWindowId = getCurrentColorPickPointerHoverWindowId();
  const pointerHoverWindowContainsCursor =
    pointerHoverWindowId === null || containsCursor(pointerHoverWindowId, cursor);
  return { pointerHoverWindowId, pointerHoverWindowContainsCursor };
}

function containsCursor(hoverWindowId: number, cursor: Point): boolean {
  const windowIds = [...colorPickWindows.keys()];
  if (isCursorInColorPickParentInteractionBlockingPortal(cursor, windowIds)) return false;
  const hovered = colorPickWindows.get(hoverWindowId)?.window;
  if (!isCursorInVisibleWindow(hovered, cursor)) return false;
  return ![...colorPickWindows.values()].some(
    ({ window, windowId }) =>
      windowId !== hoverWindowId &&
      isShown(window) &&
      !isColorPickIgnoringMouseEvents(windowId) &&
      isCursorInColorPickSolidOrGuidePortal(window, cursor),
  );
}

function effectiveHoverWindowId(hover: PointerHover): number | null {
  return hover.pointerHoverWindowContainsCursor ? hover.pointerHoverWindowId : null;
}

/** Whether the pointer counts as being in the picker. */
export function shouldReportColorPickMouseIn(
  picker: PointerHover & {
    inSolidOrPortal: boolean;
    windowId: number;
    isIgnoringMouseEvents: boolean;
  },
): boolean {
  if (!picker.inSolidOrPortal) return false;
  const hoverWindowId = effectiveHoverWindowId(picker);
  return hoverWindowId === null ? !picker.isIgnoringMouseEvents : hoverWindowId === picker.windowId;
}
