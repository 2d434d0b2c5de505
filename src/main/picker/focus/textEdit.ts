import { isSameRectangle, type Rectangle } from '../../../common/geometry';
import { desktop, perDesktop } from '../../../desktop/current';
import type { DesktopWindow, Timer } from '../../../desktop/desktop';
import { reapplyColorPickIgnoreMouseEvents } from '../../input/clickThrough/clickThrough';
import {
  beginColorPickOverlayTextFocus,
  endColorPickOverlayTextFocus,
  finishColorPickOverlayTextFocus,
  shouldKeepColorPickVisibleForTextEdit,
} from '../../input/keys/overlayTextFocus';
import { getColorPickWindowEntry } from '../../registry/lookups';
import { logger } from '../../shell/logger';
import { runProgrammaticWindowMove } from '../moves/ownMoves';
import { ensureWindowAlwaysOnTop, setWindowBounds } from '../window/bounds';
import { showWindowInactive } from '../window/showInactive';

// A picker never has the keyboard focus, except while a text field of it is edited. On Windows the focus
// comes and goes with side effects: the window would hide with the application that loses it.

const TEXT_EDIT_FINISH_MS = 500;

/** Windows: the pickers that stay on screen because of a text edit. */
const textEditKeepVisibleWindowIds = perDesktop(() => new Set<number>());
/** Those that are being shown again right now. */
const windowsFocusHideRestoreIds = perDesktop(() => new Set<number>());
const finishTimerByWindowId = perDesktop(() => new Map<number, Timer>());
const focus = perDesktop(() => ({ restoreTimer: undefined as Timer }));

/** A page begins or ends the edit of a text field. */
export function setWindowFocusable(window: DesktopWindow, focusable: boolean): void {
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
  cancelTextEditFinish(window.id);
  cancelTextEditRestore();
  beginTextEditKeepVisible(window.id);
  beginColorPickOverlayTextFocus(window);
  window.setFocusable(true);
  window.setSkipTaskbar(true);
  window.focus();
}

function releaseWindowsTextEdit(window: DesktopWindow): void {
  endColorPickOverlayTextFocus();
  const bounds = window.getBounds();
  window.setFocusable(false);
  ensureVisibleAfterWindowsTextEdit(window, bounds);
  endColorPickOverlayTextFocus();
  scheduleTextEditRestore();
  scheduleTextEditFinish(window.id);
}

function beginTextEditKeepVisible(windowId: number): void {
  textEditKeepVisibleWindowIds.add(windowId);
}

/** The hide events of such a window mean nothing. */
export function isWindowBeingRestored(windowId: number): boolean {
  return windowsFocusHideRestoreIds.has(windowId);
}

/** Shows a window again that Windows has hidden during its text edit; answers whether it did. */
export function ensureVisibleAfterWindowsTextEdit(
  window: DesktopWindow,
  bounds?: Rectangle,
): boolean {
  const { id } = window;
  if (desktop.os !== 'win32' || window.isDestroyed()) return false;
  if (!textEditKeepVisibleWindowIds.has(id) || isWindowBeingRestored(id)) {
    return false;
  }
  windowsFocusHideRestoreIds.add(id);
  try {
    showWindowInactive(window);
    const entry = getColorPickWindowEntry(id);
    // Where nothing is to be put right, a layout animation may go on.
    if (entry && bounds && !isSameRectangle(window.getBounds(), bounds)) {
      runProgrammaticWindowMove(entry, () => setWindowBounds(window, bounds));
    }
    reapplyColorPickIgnoreMouseEvents(window);
    ensureWindowAlwaysOnTop(window);
  } finally {
    windowsFocusHideRestoreIds.delete(id);
  }
  logger.info(`[color-pick] kept visible during text edit: windowId=${id}`);
  return true;
}

/** Focus moves from field to field with gaps; only a longer one ends the edit. */
function scheduleTextEditFinish(windowId: number): void {
  cancelTextEditFinish(windowId);
  const timer = desktop.clock.setTimeout(() => finishTextEdit(windowId), TEXT_EDIT_FINISH_MS);
  finishTimerByWindowId.set(windowId, timer);
}

function cancelTextEditFinish(windowId: number): void {
  desktop.clock.clearTimeout(finishTimerByWindowId.get(windowId));
  finishTimerByWindowId.delete(windowId);
}

function finishTextEdit(windowId: number): void {
  cancelTextEditFinish(windowId);
  textEditKeepVisibleWindowIds.delete(windowId);
  // Typed text goes to one window at a time, and another one may have it by now.
  if (textEditKeepVisibleWindowIds.size === 0) finishColorPickOverlayTextFocus();
}

/** Windows hands the focus back a turn later. */
function scheduleTextEditRestore(): void {
  cancelTextEditRestore();
  focus.restoreTimer = desktop.clock.setTimeout(endColorPickOverlayTextFocus, 0);
}

function cancelTextEditRestore(): void {
  desktop.clock.clearTimeout(focus.restoreTimer);
}

/** While typed text needs the window, requests to hide it are skipped. */
export function shouldSkipHideForTextEdit(windowId: number): boolean {
  return textEditKeepVisibleWindowIds.has(windowId) || shouldKeepColorPickVisibleForTextEdit();
}

/** The page that may have been editing is gone or starts anew: nobody else would take the focus back. */
export function endTextEdit(window: DesktopWindow): void {
  const wasEditing = textEditKeepVisibleWindowIds.has(window.id);
  if (window.isDestroyed()) {
    if (wasEditing) endColorPickOverlayTextFocus();
  } else if (wasEditing) {
    releaseWindowsTextEdit(window);
  } else {
    window.setFocusable(false);
  }
  if (wasEditing) finishTextEdit(window.id);
}
