import type { DesktopPage } from '../../desktop/desktop';
import { handleOneWay, handleRequest, sendToPage } from '../shell/bridge';
import { endPortal } from './endPortal';
import {
  applyPortalWindowBounds,
  applyPortalWindowFixedSize,
  computePortalWindowPosition,
} from './portalPlacement';
import { hideOptionsSchema, positionSchema, showOptionsSchema } from './portalRequests';
import { findPortalOfPage } from './portalWindows';
import { setNativeParent, showPortal } from './showPortal';

/** Pages ask for their portal windows by key; where there is no such window, the answer is false. */
export function setupPortal(): void {
  handleRequest('PortalWindowShow', (page, key, options) => {
    const portal = findPortalOfPage(page, key);
    const { success, data } = showOptionsSchema.safeParse(options);
    // The end of a show may overtake the show.
    if (!portal || !success || data.requestId <= portal.requestId) return false;
    showPortal(portal, data);
    return true;
  });
  handleOneWay('PortalWindowHide', (page, key, options) => {
    const { requestId, deferDuringParentMove } = hideOptionsSchema.parse(options);
    const portal = findPortalOfPage(page, key);
    // The window would be gone from under the hand that drags it and its parent.
    if (deferDuringParentMove && portal?.isHeldVisible && requestId === portal.requestId) {
      portal.isHidePending = true;
    } else endForPage(page, String(key), false, requestId);
  });
  handleOneWay('PortalWindowSendAction', (page, key, result, requestId) => {
    endForPage(page, String(key), result, Number(requestId));
  });

  handleRequest('PortalWindowSetAlwaysOnTop', (page, key, options) => {
    const portal = findPortalOfPage(page, key);
    const { alwaysOnTop } = options as { alwaysOnTop?: unknown };
    portal?.window.setAlwaysOnTop(alwaysOnTop === true);
    return portal !== undefined;
  });
  handleRequest('PortalWindowSetParentWindow', (page, key, parent) => {
    const portal = findPortalOfPage(page, key);
    if (portal) setNativeParent(portal, parent === 'parent');
    return portal !== undefined;
  });
  handleRequest('PortalWindowSetSize', (page, key, size) => {
    const portal = findPortalOfPage(page, key);
    if (!portal) return false;
    const { width, height } = size as { width?: unknown; height?: unknown };
    portal.size = applyPortalWindowFixedSize(portal.window, width, height);
    return true;
  });
  handleRequest('PortalWindowSetPosition', (page, key, options) => {
    const portal = findPortalOfPage(page, key);
    if (!portal) return false;
    const { window, opener, size = window.getBounds() } = portal;
    const position = positionSchema.catch({}).parse(options);
    const place = computePortalWindowPosition(window, opener, position, { size });
    if (!place) return false;
    const { width, height } = size;
    applyPortalWindowBounds(window, { ...place, width, height }, position.animate === true);
    portal.position = position;
    return true;
  });
}

/** The page waits for the answer even when the window has gone. */
function endForPage(page: DesktopPage, key: string, result: unknown, requestId: number): void {
  const portal = findPortalOfPage(page, key);
  if (portal) {
    if (requestId < portal.requestId) return;
    portal.requestId = requestId;
    endPortal(portal);
  }
  sendToPage(page, 'PortalWindowResult', key, result, requestId);
}
