import { portalWindowFrameNamePrefix } from '../../common/portalKeys';
import type { DesktopWindow, KeyPress } from '../../desktop/desktop';
import { sendToPage } from '../shell/bridge';
import { closePortal } from './endPortal';
import { followParentMoves } from './parentMoves';
import { getPortalWindowOpenHandlerResponse } from './portalWindowOptions';
import { type PortalWindow, portalWindows } from './portalWindows';

/** From now on the portal windows that the window's page opens are known, and theirs in turn. */
export function attachPortalWindowTracking(window: DesktopWindow): void {
  const { page } = window;
  let hasLoaded = false;
  page.on('loaded', () => {
    hasLoaded = true;
  });
  page.on('loadingStarted', () => {
    // Nobody draws any more into the windows that the old page has opened, and the new one opens its own.
    if (!hasLoaded) return;
    for (const portal of [...portalWindows.values()]) {
      if (portal.opener !== window) continue;
      closePortal(portal);
      portal.window.destroy();
    }
  });
  page.on('windowOpened', (child, frameName) => {
    if (!frameName.startsWith(portalWindowFrameNamePrefix)) return;
    registerPortalWindow(frameName.slice(portalWindowFrameNamePrefix.length), child, window);
  });
}

function registerPortalWindow(key: string, window: DesktopWindow, opener: DesktopWindow): void {
  const replaced = portalWindows.get(key);
  const portal: PortalWindow = {
    key,
    window,
    opener,
    requestId: 0,
    isOpen: false,
    hidesOnParentMove: false,
    followsParentMove: true,
    isHeldVisible: false,
    isHidePending: false,
  };
  portalWindows.set(key, portal);
  // A page that has started anew opens its windows again, and nobody else can use the old ones.
  replaced?.window.destroy();

  const stopWaiting = opener.on('closed', () => window.destroy());
  window.on('closed', () => {
    stopWaiting();
    if (portalWindows.get(key) === portal) portalWindows.delete(key);
    if (portal.isOpen) sendToPage(opener.page, 'PortalWindowResult', key, false, portal.requestId);
  });
  window.page.setKeyFilter(press => filterPortalKey(press, portal));
  window.page.setWindowOpenHandler(getPortalWindowOpenHandlerResponse);
  followParentMoves(portal);
  attachPortalWindowTracking(window);
}

/** A portal page has no content of its own, so a reload would leave it empty. */
function filterPortalKey(press: KeyPress, portal: PortalWindow): boolean {
  if (press.type !== 'keyDown') return false;
  const letter = press.control || press.meta ? press.key.toLowerCase() : '';
  if (letter === 'w') closePortal(portal);
  return press.key === 'F5' || letter === 'r' || letter === 'w';
}
