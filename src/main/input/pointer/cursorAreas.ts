import type { Point } from '../../../common/geometry';
import {
  getColorPickDialogPortalWindowKey,
  getColorPickerOriginalImagePortalWindowKey,
  getColorPickGuidePortalWindowKey,
  getColorPickNumberKeyboardPortalWindowKey,
} from '../../../common/portalKeys';
import type { DesktopWindow } from '../../../desktop/desktop';
import { isCursorInVisibleWindow, isPointInVisibleWindow } from '../../../desktop/visibleWindows';
import { getPortalWindowByKey } from '../../portal/portalWindows';
import { isCursorInColorPickSolidArea } from './solidClientRects';

// Where the cursor is, in screen coordinates. A picker is mostly transparent: it has its window, inside
// it the solid parts that take the mouse, and around it the portal windows that belong to it.

function isCursorInVisiblePortalWindow(key: string, cursor: Point): boolean {
  return isCursorInVisibleWindow(getPortalWindowByKey(key), cursor);
}

export function isCursorInColorPickGuidePortal({ id }: DesktopWindow, cursor: Point): boolean {
  return isCursorInVisiblePortalWindow(getColorPickGuidePortalWindowKey(id), cursor);
}

function isCursorInColorPickNumberKeyboardPortal({ id }: DesktopWindow, cursor: Point): boolean {
  return isCursorInVisiblePortalWindow(getColorPickNumberKeyboardPortalWindowKey(id), cursor);
}

export function isCursorInColorPickAuxiliaryPortals(window: DesktopWindow, cursor: Point): boolean {
  return (
    isCursorInColorPickGuidePortal(window, cursor) ||
    isCursorInColorPickNumberKeyboardPortal(window, cursor)
  );
}

/**
 * The picker's window, its guide or its number keyboard. What lies above them is known only where the cursor
 * is, and a pen may be elsewhere.
 */
export function isPenInColorPick(window: DesktopWindow, pen: Point): boolean {
  const portals = [getColorPickGuidePortalWindowKey, getColorPickNumberKeyboardPortalWindowKey].map(
    getKey => getPortalWindowByKey(getKey(window.id)),
  );
  return [window, ...portals].some(part => isPointInVisibleWindow(part, pen));
}

/** The picker's interaction area: here it responds to the mouse. */
export function isCursorInColorPickSolidOrGuidePortal(
  window: DesktopWindow,
  cursor: Point,
): boolean {
  if (isCursorInColorPickAuxiliaryPortals(window, cursor)) return true;
  return (
    isCursorInVisibleWindow(window, cursor) &&
    isCursorInColorPickSolidArea(window.id, window.getBounds(), cursor)
  );
}

export function isCursorInColorPickNumericEditZone(window: DesktopWindow, cursor: Point): boolean {
  return (
    isCursorInVisibleWindow(window, cursor) ||
    isCursorInColorPickNumberKeyboardPortal(window, cursor)
  );
}

/** Under such a portal window the pickers do not respond to the mouse. */
export function isCursorInColorPickParentInteractionBlockingPortal(
  cursor: Point,
  windowIds: number[],
): boolean {
  return windowIds.some(id =>
    [
      getColorPickDialogPortalWindowKey(id),
      getColorPickerOriginalImagePortalWindowKey(id),
      getColorPickNumberKeyboardPortalWindowKey(id),
      getColorPickGuidePortalWindowKey(id),
    ].some(key => isCursorInVisiblePortalWindow(key, cursor)),
  );
}
