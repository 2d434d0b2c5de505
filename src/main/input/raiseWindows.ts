import {
  getColorPickDialogPortalWindowKey,
  getColorPickNumberKeyboardPortalWindowKey,
} from '../../common/portalKeys';
import { desktop } from '../../desktop/current';
import type { DesktopWindow, Timer } from '../../desktop/desktop';
import { getPortalWindowByKey } from '../portal/portalWindows';
import { isShown } from './visibleWindows';

// Pickers and their portal windows are all always on top. Here is decided which of them lies above.

const win32RaiseRetryDelayMs = 32;

/** Raising the same picker twice would only make it flicker. */
let lastRaisedColorPickWindowId: number | undefined;
let pendingRaiseTimer: Timer;

/** Windows: brings a pressed picker above the other pickers. */
export function raiseColorPickWindowOnInsidePress(window: DesktopWindow): void {
  if (desktop.os !== 'win32' || window.id === lastRaisedColorPickWindowId) return;
  if (!isShown(window)) return;
  // Windows moves a window above others of its layer only when it enters that layer.
  window.setAlwaysOnTop(false);
  window.setAlwaysOnTop(true, 'screen-saver');
  window.moveToTop();
  lastRaisedColorPickWindowId = window.id;
}

/** The same a moment later; the latest request wins. */
export function scheduleRaiseColorPickWindowOnInsidePress(window: DesktopWindow): void {
  if (desktop.os !== 'win32' || window.id === lastRaisedColorPickWindowId) return;
  desktop.clock.clearTimeout(pendingRaiseTimer);
  pendingRaiseTimer = desktop.clock.setTimeout(
    () => raiseColorPickWindowOnInsidePress(window),
    win32RaiseRetryDelayMs,
  );
}

/** To be called when something else has come above the pickers: the next press raises again. */
export function clearColorPickWindowRaiseFrontMemory(): void {
  lastRaisedColorPickWindowId = undefined;
  desktop.clock.clearTimeout(pendingRaiseTimer);
}

export function raiseColorPickDialogWindow(window: DesktopWindow): void {
  if (window.isDestroyed()) return;
  window.setAlwaysOnTop(true, 'screen-saver');
  window.moveToTop();
}

/** Keeps the picker's open dialog above the picker itself. */
export function raiseVisibleWindowsAboveColorPicker(pickerWindowId: number): void {
  const dialog = getPortalWindowByKey(getColorPickDialogPortalWindowKey(pickerWindowId));
  if (dialog?.isVisible()) raiseColorPickDialogWindow(dialog);
}

/** So that a keyboard never ends up below its picker. */
export function raiseVisibleColorPickNumberKeyboards(windowIds: number[]): void {
  for (const windowId of windowIds) {
    const keyboard = getPortalWindowByKey(getColorPickNumberKeyboardPortalWindowKey(windowId));
    if (!keyboard?.isVisible()) continue;
    keyboard.setAlwaysOnTop(true);
    keyboard.moveToTop();
  }
}
