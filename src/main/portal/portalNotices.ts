import { colorPickNumberKeyboardName } from '../../common/portalKeys';
import { perDesktop } from '../../desktop/current';
import type { DesktopWindow } from '../../desktop/desktop';

// What portal windows and the picker windows that own them tell each other.

const numberKeyboards = perDesktop(() => ({ changed: () => {} }));

/** One listener; a later call replaces it. */
export function setColorPickNumberKeyboardVisibilityListener(listener: () => void): void {
  numberKeyboards.changed = listener;
}

/** To be called whenever a portal window is shown, hidden or closed. */
export function notifyColorPickNumberKeyboardVisibilityChanged(portalKey: string): void {
  if (portalKey.includes(colorPickNumberKeyboardName)) numberKeyboards.changed();
}

const portalParentLayoutAnimatingWindows = new WeakSet<DesktopWindow>();

/**
 * macOS moves child windows with their parent, but not in step with an animation: then the portal
 * windows are placed by us.
 */
export function markPortalParentLayoutAnimation(parent: DesktopWindow, animating: boolean): void {
  if (animating) portalParentLayoutAnimatingWindows.add(parent);
  else portalParentLayoutAnimatingWindows.delete(parent);
}

export function isPortalParentLayoutAnimating(parent: DesktopWindow): boolean {
  return portalParentLayoutAnimatingWindows.has(parent);
}
