import type { Size } from '../../common/geometry';
import type { PortalPositionOptions } from '../../common/portalRecords';
import { perDesktop } from '../../desktop/current';
import type { DesktopPage, DesktopWindow } from '../../desktop/desktop';

/** A window that a page opened to draw a dialog, a guide or a keyboard into. */
export interface PortalWindow {
  readonly key: string;
  readonly window: DesktopWindow;
  /** The window whose page opened it; its "parent" in what pages ask for. */
  readonly opener: DesktopWindow;
  /** The page's number of the last show that it has spoken of. */
  requestId: number;
  /** From a show to its end. */
  isOpen: boolean;
  size?: Size;
  position?: PortalPositionOptions;
  hidesOnParentMove: boolean;
  followsParentMove: boolean;
  /** It was visible during the move of its parent that has not come to rest yet. */
  isHeldVisible: boolean;
  /** The page has asked to hide it, and gets that when the parent comes to rest. */
  isHidePending: boolean;
}

export const portalWindows = perDesktop(() => new Map<string, PortalWindow>());

export function getPortalWindowByKey(key: string): DesktopWindow | undefined {
  const window = portalWindows.get(key)?.window;
  return window?.isDestroyed() ? undefined : window;
}

/** The window whose page opened the portal window. */
export function getPortalWindowParent(window: DesktopWindow): DesktopWindow | undefined {
  return [...portalWindows.values()].find(portal => portal.window === window)?.opener;
}

/** A page has a say in the portal windows that it opened itself, and in no others. */
export function findPortalOfPage(page: DesktopPage, key: unknown): PortalWindow | undefined {
  const portal = portalWindows.get(String(key));
  return portal?.opener.page === page && !portal.window.isDestroyed() ? portal : undefined;
}
