import type { Point } from '../../common/geometry';
import {
  getColorPickDialogPortalWindowKey,
  getColorPickerOriginalImagePortalWindowKey,
  getColorPickNumberKeyboardPortalWindowKey,
} from '../../common/portalKeys';
import { desktop, perDesktop } from '../../desktop/current';
import type { DesktopWindow, Timer } from '../../desktop/desktop';
import { isCursorInVisibleWindow, isShown } from '../../desktop/visibleWindows';
import { getPortalWindowByKey } from './portalWindows';

// Pickers and their portal windows are all always on top. Here is decided which of them lies above.

const win32RaiseRetryDelayMs = 32;

const raise = perDesktop(() => ({
  /** Raising the same picker twice would only make it flicker. */
  lastWindowId: undefined as number | undefined,
  timer: undefined as Timer,
}));

/** Windows: brings a pressed picker above the other pickers. */
export function raiseColorPickWindowOnInsidePress(window: DesktopWindow): void {
  if (desktop.os !== 'win32' || window.id === raise.lastWindowId) return;
  if (!isShown(window)) return;
  raiseAmongPickers(window);
  raiseVisibleWindowsAboveColorPicker(window.id);
  raise.lastWindowId = window.id;
}

/** Windows moves a window above others of its layer only when it enters that layer. */
function raiseAmongPickers(window: DesktopWindow): void {
  window.setAlwaysOnTop(false);
  window.setAlwaysOnTop(true, 'screen-saver');
  window.moveToTop();
}

/** The same a moment later; the latest request wins. */
export function scheduleRaiseColorPickWindowOnInsidePress(window: DesktopWindow): void {
  if (desktop.os !== 'win32' || window.id === raise.lastWindowId) return;
  desktop.clock.clearTimeout(raise.timer);
  raise.timer = desktop.clock.setTimeout(
    () => raiseColorPickWindowOnInsidePress(window),
    win32RaiseRetryDelayMs,
  );
}

/** Windows: a press on the picture of an import brings it above the pickers. */
export function raiseColorPickOriginalImageUnderCursor(cursor: Point, windowIds: number[]): void {
  if (desktop.os !== 'win32') return;
  const picture = windowIds
    .map(id => getPortalWindowByKey(getColorPickerOriginalImagePortalWindowKey(id)))
    .find(window => isCursorInVisibleWindow(window, cursor));
  if (!picture) return;
  clearColorPickWindowRaiseFrontMemory();
  raiseAmongPickers(picture);
}

/** macOS: a picker that starts to follow the cursor comes to the front. */
export function raiseColorPickWindowToFront(window: DesktopWindow): void {
  if (desktop.os !== 'darwin' || !isShown(window)) return;
  window.setAlwaysOnTop(true, 'floating', 1);
  window.moveToTop();
}

/** To be called when something else has come above the pickers: the next press raises again. */
export function clearColorPickWindowRaiseFrontMemory(): void {
  raise.lastWindowId = undefined;
  desktop.clock.clearTimeout(raise.timer);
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
