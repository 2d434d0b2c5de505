import type { Point } from '../../../common/geometry';
import type { ColorPickPointerDevice } from '../../../common/picker/windowRecords';
import { isCursorInVisibleWindow, isShown } from '../../../desktop/visibleWindows';
import { colorPickWindows } from '../../registry/pickers';
import {
  isCursorInColorPickParentInteractionBlockingPortal,
  isCursorInColorPickSolidOrGuidePortal,
} from '../pointer/cursorAreas';
import { getCurrentColorPickPointerHoverWindowId } from '../pointer/pointerReports';
import { isColorPickIgnoringMouseEvents } from './clickThrough';

/** The visible pickers that respond to the mouse there, in the order of their creation. */
export function findHitWindowIds(point: Point): number[] {
  return [...colorPickWindows.values()]
    .filter(({ window }) => isShown(window) && isCursorInColorPickSolidOrGuidePortal(window, point))
    .map(({ windowId }) => windowId);
}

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

function resolveEffectiveColorPickPointerHoverWindowId(hover: PointerHover): number | null {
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
  const hoverWindowId = resolveEffectiveColorPickPointerHoverWindowId(picker);
  return hoverWindowId === null ? !picker.isIgnoringMouseEvents : hoverWindowId === picker.windowId;
}

/**
 * Whether something else lies over the picker where both take the mouse. Only a page that reports the
 * pointer tells which of them is above; without that, neither gets anything.
 */
export function isColorPickPressOccludedBySiblingHits(
  picker: PointerHover & { windowId: number; hitWindowIds: number[] },
): boolean {
  const hoverWindowId = resolveEffectiveColorPickPointerHoverWindowId(picker);
  if (hoverWindowId !== null) return hoverWindowId !== picker.windowId;
  return picker.hitWindowIds.some(id => id !== picker.windowId);
}

/** Whether a press inside the picker would pass it by, so that the picker has to be given it. */
export function shouldLockColorPickInsidePress(
  picker: PointerHover & {
    windowId: number;
    isIgnoringMouseEvents: boolean;
    isOccludedByOtherWindow: boolean;
    pointerDevice: ColorPickPointerDevice;
  },
): boolean {
  if (picker.isOccludedByOtherWindow) return false;
  if (resolveEffectiveColorPickPointerHoverWindowId(picker) === picker.windowId) return true;
  // A mouse has moved there first, and would have been noticed: the picker lets it through on purpose.
  return picker.isIgnoringMouseEvents && picker.pointerDevice !== 'mouse';
}

/** Windows: which of the pickers under a press comes to the front. */
export function resolveColorPickWindowIdToRaiseOnPress(press: {
  /** In the order of their creation. */
  solidHits: { windowId: number; ignoringMouseEvents: boolean }[];
  pointerHoverWindowId: number | null;
}): number | null {
  const takingClicks = press.solidHits.filter(hit => !hit.ignoringMouseEvents);
  const candidates = takingClicks.length > 0 ? takingClicks : press.solidHits;
  const hovered = candidates.find(({ windowId }) => windowId === press.pointerHoverWindowId);
  return (hovered ?? candidates.at(-1))?.windowId ?? null;
}
