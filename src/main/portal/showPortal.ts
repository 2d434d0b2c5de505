import {
  isColorPickDialogPortalWindowKey,
  isColorPickOriginalImagePortalWindowKey,
} from '../../common/portalKeys';
import { desktop } from '../../desktop/current';
import { notifyColorPickNumberKeyboardVisibilityChanged } from './portalNotices';
import {
  applyPortalWindowBounds,
  applyPortalWindowFixedSize,
  computePortalWindowPosition,
} from './portalPlacement';
import type { CheckedShowOptions } from './portalRequests';
import type { PortalWindow } from './portalWindows';
import { clearColorPickWindowRaiseFrontMemory, raiseColorPickDialogWindow } from './raiseWindows';

/**
 * On X11 it is always there: window managers raise what is pressed, and keep only children above it.
 */
export function setNativeParent({ window, opener }: PortalWindow, hasParent: boolean): void {
  window.setParent(hasParent || desktop.os === 'linux' ? opener : undefined);
}

export function showPortal(portal: PortalWindow, options: CheckedShowOptions): void {
  const { key, window, opener } = portal;
  const { position, parentWindow, alwaysOnTop } = options;
  const size = applyPortalWindowFixedSize(window, options.width, options.height);
  if (parentWindow !== undefined) {
    const isDetached = desktop.os === 'win32' && options.detachParentOnWindows;
    setNativeParent(portal, parentWindow === 'parent' && !isDetached);
  }
  const place = position && computePortalWindowPosition(window, opener, position, { size });
  if (place) applyPortalWindowBounds(window, { ...place, ...size });
  Object.assign(portal, {
    requestId: options.requestId,
    isOpen: true,
    isHidePending: false,
    size,
    position,
    hidesOnParentMove: options.hideOnParentMove,
    followsParentMove: options.followParentMove,
  } satisfies Partial<PortalWindow>);

  // Windows: pickers are raised when they are pressed, and these must stay above them.
  const isOriginalImage = isColorPickOriginalImagePortalWindowKey(key);
  const isAbovePickers =
    desktop.os === 'win32' &&
    alwaysOnTop &&
    (isOriginalImage || isColorPickDialogPortalWindowKey(key));

  window.setIgnoreMouseEvents(options.ignoreMouseEvents);
  if (isAbovePickers) window.setAlwaysOnTop(true, 'screen-saver');
  else {
    window.setAlwaysOnTop(alwaysOnTop, options.alwaysOnTopLevel, options.alwaysOnTopRelativeLevel);
  }
  if (options.focusable !== undefined) window.setFocusable(options.focusable);
  // A window that cannot have the focus appears without taking it.
  if (!window.isVisible()) window.show();
  if (isAbovePickers) raiseColorPickDialogWindow(window);
  if (isAbovePickers && isOriginalImage) clearColorPickWindowRaiseFrontMemory();
  notifyColorPickNumberKeyboardVisibilityChanged(key);
}
