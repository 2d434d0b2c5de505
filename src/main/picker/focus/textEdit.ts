import { isSameRectangle, type Rectangle } from '../../../common/geometry';
import { desktop } from '../../../desktop/current';
import type { DesktopWindow, Timer } from '../../../desktop/desktop';
import { reapplyColorPickIgnoreMouseEvents } from '../../input/clickThrough';
import {
  beginColorPickOverlayTextFocus,
  endColorPickOverlayTextFocus,
  finishColorPickOverlayTextFocus,
  shouldKeepColorPickVisibleForTextEdit,
} from '../../input/overlayTextFocus';
import { logger } from '../../shell/logger';
import { runProgrammaticWindowMove } from '../moves/ownMoves';
import { ensureColorPickWindowAlwaysOnTop, setColorPickWindowBounds } from '../window/bounds';
import { getColorPickWindowEntry } from '../window/lookups';
import { showColorPickWindowInactive } from '../window/showInactive';

// A picker never has the keyboard focus, except while a text field of it is edited. On Windows the focus
// comes and goes with side effects: the window would hide with the application that loses it.

const TEXT_EDIT_FINISH_MS = 500;

/** Windows: the pickers that stay on screen because of a text edit. */
const colorPickTextEditKeepVisibleWindowIds = new Set<number>();
/** Those that are being shown again right now. */
const colorPickWindowsFocusHideRestoreIds = new Set<number>();
const finishTimerByWindowId = new Map<number, Timer>();
let pendingRestore: Timer;

/** A page begins or ends the edit of a text field. */
export function setColorPickWindowFocusable(window: DesktopWindow, focusable: boolean): void {
  if (desktop.os === 'win32') {
    if (focusable) beginWindowsTextEdit(window);
    else releaseWindowsTextEdit(window);
    return;
  }
  window.setFocusable(focusable);
  if (!focusable) return;
  desktop.app.bringToFront();
  window.focus();
}

function beginWindowsTextEdit(window: DesktopWindow): void {
  cancelColorPickTextEditFinish(window.id);
  cancelColorPickTextEditRestore();
  beginColorPickTextEditKeepVisible(window.id);
  beginColorPickOverlayTextFocus(window);
  window.setFocusable(true);
  window.setSkipTaskbar(true);
  window.focus();
}

function releaseWindowsTextEdit(window: DesktopWindow): void {
  endColorPickOverlayTextFocus();
  const bounds = window.getBounds();
  window.setFocusable(false);
  ensureColorPickVisibleAfterWindowsTextEdit(window, bounds);
  endColorPickOverlayTextFocus();
  scheduleColorPickTextEditRestore();
  scheduleColorPickTextEditFinish(window.id);
}

export function beginColorPickTextEditKeepVisible(windowId: number): void {
  colorPickTextEditKeepVisibleWindowIds.add(windowId);
}

/** The hide events of such a window mean nothing. */
export function isColorPickWindowBeingRestored(windowId: number): boolean {
  return colorPickWindowsFocusHideRestoreIds.has(windowId);
}

/** Shows a window again that Windows has hidden during its text edit; answers whether it did. */
export function ensureColorPickVisibleAfterWindowsTextEdit(
  window: DesktopWindow,
  bounds?: Rectangle,
): boolean {
  const { id } = window;
  if (desktop.os !== 'win32' || window.isDestroyed()) return false;
  if (!colorPickTextEditKeepVisibleWindowIds.has(id) || isColorPickWindowBeingRestored(id)) {
    return false;
  }
  colorPickWindowsFocusHideRestoreIds.add(id);
  try {
    showColorPickWindowInactive(window);
    const entry = getColorPickWindowEntry(id);
    // Where nothing is to be put right, a layout animation may go on.
    if (entry && bounds && !isSameRectangle(window.getBounds(), bounds)) {
      runProgrammaticWindowMove(entry, () => setColorPickWindowBounds(window, bounds));
    }
    reapplyColorPickIgnoreMouseEvents(window);
    ensureColorPickWindowAlwaysOnTop(window);
  } finally {
    colorPickWindowsFocusHideRestoreIds.delete(id);
  }
  logger.info(`[color-pick] kept visible during text edit: windowId=${id}`);
  return true;
}

/** Focus moves from field to field with gaps; only a longer one ends the edit. */
export function scheduleColorPickTextEditFinish(windowId: number): void {
  cancelColorPickTextEditFinish(windowId);
  const timer = desktop.clock.setTimeout(() => finishTextEdit(windowId), TEXT_EDIT_FINISH_MS);
  finishTimerByWindowId.set(windowId, timer);
}

export function cancelColorPickTextEditFinish(windowId: number): void {
  desktop.clock.clearTimeout(finishTimerByWindowId.get(windowId));
  finishTimerByWindowId.delete(windowId);
}

function finishTextEdit(windowId: number): void {
  cancelColorPickTextEditFinish(windowId);
  colorPickTextEditKeepVisibleWindowIds.delete(windowId);
  // Typed text goes to one window at a time, and another one may have it by now.
  if (colorPickTextEditKeepVisibleWindowIds.size === 0) finishColorPickOverlayTextFocus();
}

/** Windows hands the focus back a turn later. */
export function scheduleColorPickTextEditRestore(): void {
  cancelColorPickTextEditRestore();
  pendingRestore = desktop.clock.setTimeout(endColorPickOverlayTextFocus, 0);
}

export function cancelColorPickTextEditRestore(): void {
  desktop.clock.clearTimeout(pendingRestore);
}

/** While typed text needs the window, requests to hide it are skipped. */
export function shouldSkipColorPickHideForTextEdit(windowId: number): boolean {
  return (
    colorPickTextEditKeepVisibleWindowIds.has(windowId) || shouldKeepColorPickVisibleForTextEdit()
  );
}

/** The page that may have been editing is gone or starts anew: nobody else would take the focus back. */
export function endColorPickTextEdit(window: DesktopWindow): void {
  if (colorPickTextEditKeepVisibleWindowIds.has(window.id)) {
    releaseWindowsTextEdit(window);
    finishTextEdit(window.id);
  } else {
    window.setFocusable(false);
  }
}

/** Ends the text edits of all pickers. */
export function clearColorPickTextEditState(): void {
  for (const windowId of [...finishTimerByWindowId.keys()]) cancelColorPickTextEditFinish(windowId);
  cancelColorPickTextEditRestore();
  colorPickTextEditKeepVisibleWindowIds.clear();
  endColorPickOverlayTextFocus();
  finishColorPickOverlayTextFocus();
}
