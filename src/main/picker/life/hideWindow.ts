import { hidePortalWindowsForParent } from '../../portal/endPortal';
import { getCreatedPicker } from '../../registry/lookups';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { sendToPage } from '../../shell/bridge';
import { logger } from '../../shell/logger';
import { cancelFileDialog, shouldKeepOwnerVisibleForFileDialog } from '../focus/fileDialogs';
import { shouldSkipHideForTextEdit } from '../focus/textEdit';
import { isColorPickBandedPenDragFor } from '../moves/penWindowDrag';
import { finishColorPickNativeWindowDrag } from '../moves/userDrag';
import { invalidatePendingWindowShow } from '../page/configHandOver';
import { returnFromHold } from '../places/hold';
import { flushResidentMoveNotification } from '../places/placeNotices';
import { shouldKeepStoredMonitorLocation } from '../places/rememberedPlaces';
import { cancelUserResizeOpacityTransition } from '../resize/fade';
import { endUserResizeOf } from '../resize/userResize';
import { setHeld } from '../window/pinnedPlace';

/** Also answers `hidden` when the user is typing and the window therefore stays. */
export function hideManagedColorPickWindow(deviceId: string, windowId: number): { hidden: true } {
  const entry = getCreatedPicker(windowId);
  if (!entry) return { hidden: true };
  const { window } = entry;
  if (shouldKeepOwnerVisibleForFileDialog() || shouldSkipHideForTextEdit(windowId)) {
    logger.info(
      `[color-pick] skip hide while overlay input open: deviceId=${deviceId}, windowId=${windowId}`,
    );
    return { hidden: true };
  }

  endUserActions(entry);
  if (entry.pin.isHeld) {
    setHeld(entry, false);
    returnFromHold(entry);
  }
  if (entry.windowMode === 'resident' && !shouldKeepStoredMonitorLocation(entry)) {
    flushResidentMoveNotification(entry);
  }
  announceHide(entry);
  cancelFileDialog(window);
  window.hide();
  logger.info(`[color-pick] window hidden: deviceId=${deviceId}, windowId=${windowId}`);
  return { hidden: true };
}

export function destroyManagedColorPickWindow(
  deviceId: string,
  windowId: number,
): { destroyed: true } {
  const entry = getCreatedPicker(windowId);
  if (!entry) return { destroyed: true };
  closePicker(entry);
  logger.info(`[color-pick] window destroyed: deviceId=${deviceId}, windowId=${windowId}`);
  return { destroyed: true };
}

/** From now on the window counts as gone; its entry stays until it reports that it has closed. */
export function closePicker(entry: ColorPickWindowEntry): void {
  endUserActions(entry);
  cancelFileDialog(entry.window);
  entry.window.close();
}

/** Before a window goes: nothing that the user or a show has begun on it may finish later. */
function endUserActions(entry: ColorPickWindowEntry): void {
  invalidatePendingWindowShow(entry);
  endUserResizeOf(entry);
  // What holds the window, mouse or pen, has put it where it vanishes now.
  if (entry.drag.isActive || isColorPickBandedPenDragFor(entry.windowId)) {
    finishColorPickNativeWindowDrag(entry, 'pen');
  }
  cancelUserResizeOpacityTransition(entry.window, true);
}

/** The device service, the page and the portal windows hear that the window is about to go. */
export function announceHide({ window, tracker }: ColorPickWindowEntry): void {
  tracker.forceMouseOut();
  sendToPage(window.page, 'ColorPickWindowWillHide');
  hidePortalWindowsForParent(window);
}
