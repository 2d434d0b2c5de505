import { keepPortalWindowKeyPrefix, portalWindowFrameNamePrefix } from '../../common/portalKeys';
import type { DesktopWindow, KeyPress } from '../../desktop/desktop';
import { notifyColorPickNumberKeyboardVisibilityChanged } from '../input/portalNotices';
import { sendToPage } from '../shell/bridge';
import { getPortalWindowOpenHandlerResponse } from './portalWindowOptions';

/** A window that a page opened to draw a dialog, a guide or a keyboard into. */
interface PortalWindow {
  readonly window: DesktopWindow;
  /** The window whose page opened it. */
  readonly parent: DesktopWindow;
}

const portalWindows = new Map<string, PortalWindow>();

export function getPortalWindowByKey(key: string): DesktopWindow | undefined {
  const window = portalWindows.get(key)?.window;
  return window?.isDestroyed() ? undefined : window;
}

/** The window whose page opened the portal window. */
export function getPortalWindowParent(window: DesktopWindow): DesktopWindow | undefined {
  return [...portalWindows.values()].find(portal => portal.window === window)?.parent;
}

/** From now on the portal windows that the window's page opens are known, and theirs in turn. */
export function attachPortalWindowTracking(window: DesktopWindow): void {
  const { page } = window;
  let hasLoaded = false;
  page.on('loaded', () => {
    hasLoaded = true;
  });
  page.on('loadingStarted', () => {
    if (hasLoaded) resetPortalWindowsForMainRendererReload(window);
  });
  page.on('windowOpened', (child, frameName) => {
    if (!frameName.startsWith(portalWindowFrameNamePrefix)) return;
    registerPortalWindow(frameName.slice(portalWindowFrameNamePrefix.length), child, window);
  });
}

function registerPortalWindow(key: string, window: DesktopWindow, parent: DesktopWindow): void {
  portalWindows.set(key, { window, parent });
  window.on('closed', () => {
    // The page may have opened the key's next window before this one was gone.
    if (portalWindows.get(key)?.window === window) portalWindows.delete(key);
  });
  window.page.setKeyFilter(press => filterPortalKey(press, key, parent));
  window.page.setWindowOpenHandler(getPortalWindowOpenHandlerResponse);
  attachPortalWindowTracking(window);
}

/** A portal page has no content of its own, so a reload would leave it empty. */
function filterPortalKey(press: KeyPress, key: string, parent: DesktopWindow): boolean {
  if (press.type !== 'keyDown') return false;
  const letter = press.control || press.meta ? press.key.toLowerCase() : '';
  if (letter === 'w') closePortalWindow(key, parent);
  return press.key === 'F5' || letter === 'r' || letter === 'w';
}

export function hidePortalWindowsForParent(parent: DesktopWindow): void {
  for (const [key, portal] of [...portalWindows]) {
    if (portal.parent === parent) closePortalWindow(key, parent);
  }
}

/** The pages that drew into the portal windows, or waited for them, start anew. */
function resetPortalWindowsForMainRendererReload(reloading: DesktopWindow): void {
  for (const key of [...portalWindows.keys()]) closePortalWindow(key, reloading);
}

/** Ends the portal without a result, and tells the page that waits for one. */
function closePortalWindow(key: string, waiting: DesktopWindow): void {
  if (!getPortalWindowByKey(key)) return;
  endPortalWindow(key);
  sendToPage(waiting.page, 'PortalWindowResult', key, false, Number.MAX_SAFE_INTEGER);
}

function endPortalWindow(key: string): void {
  const window = getPortalWindowByKey(key);
  if (key.startsWith(keepPortalWindowKeyPrefix)) {
    window?.hide();
  } else {
    portalWindows.delete(key);
    window?.destroy();
  }
  notifyColorPickNumberKeyboardVisibilityChanged(key);
}
