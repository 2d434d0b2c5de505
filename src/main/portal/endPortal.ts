import { keepPortalWindowKeyPrefix } from '../../common/portalKeys';
import type { DesktopWindow } from '../../desktop/desktop';
import { sendToPage } from '../shell/bridge';
import { notifyColorPickNumberKeyboardVisibilityChanged } from './portalNotices';
import { type PortalWindow, portalWindows } from './portalWindows';

/** Its window is hidden for the next use, or destroyed. */
export function endPortal(portal: PortalWindow): void {
  const { key, window } = portal;
  Object.assign(portal, { isOpen: false, isHeldVisible: false, isHidePending: false });
  if (key.startsWith(keepPortalWindowKeyPrefix)) {
    if (!window.isDestroyed()) window.hide();
  } else {
    if (portalWindows.get(key) === portal) portalWindows.delete(key);
    window.destroy();
  }
  notifyColorPickNumberKeyboardVisibilityChanged(key);
}

/** Ends a portal without being asked by its page, which hears of it if it waits for an answer. */
export function closePortal(portal: PortalWindow): void {
  const { key, opener, isOpen, requestId } = portal;
  endPortal(portal);
  if (isOpen) sendToPage(opener.page, 'PortalWindowResult', key, false, requestId);
}

export function hidePortalWindowsForParent(parent: DesktopWindow): void {
  for (const portal of [...portalWindows.values()]) {
    if (portal.opener === parent) closePortal(portal);
  }
}
