import {
  colorPickDragOutsideType,
  WebSocketNotificationMethod,
} from '../../../common/protocol/deviceServiceTexts';
import { desktop, perDesktop } from '../../../desktop/current';
import type { DesktopWindow } from '../../../desktop/desktop';
import { isShown, pollWhileVisible } from '../../../desktop/visibleWindows';
import { sendWebSocketServerNotification } from '../../hub/sendToDevice';
import { colorPickWindows } from '../../registry/pickers';
import { isCursorInColorPickSolidOrGuidePortal } from '../pointer/cursorAreas';
import {
  isColorPickPointerHoverReported,
  isColorPickPointerPressed,
} from '../pointer/pointerReports';
import { isColorPickInsidePressLocked } from './insidePress';
import { notifyCenterOutsideDragPick } from './mouseFollow';

const DRAG_OUTSIDE_POLL_INTERVAL_MS = 40;

const shownPickers = perDesktop(() =>
  pollWhileVisible(pollDragOutside, DRAG_OUTSIDE_POLL_INTERVAL_MS),
);

/** The device service hears again and again of each visible picker that the cursor is not in. */
export function registerColorPickDragOutsideWindow(window: DesktopWindow): void {
  shownPickers.register(window);
}

function pollDragOutside(): void {
  const cursor = desktop.displays.cursor();
  for (const entry of [...colorPickWindows.values()]) {
    const { window, windowId, deviceId } = entry;
    const isElsewhere =
      isShown(window) &&
      !isColorPickInsidePressLocked(windowId) &&
      !isColorPickPointerHoverReported(windowId) &&
      !isColorPickPointerPressed(windowId) &&
      !isCursorInColorPickSolidOrGuidePortal(window, cursor);
    if (!isElsewhere) continue;
    sendWebSocketServerNotification(
      deviceId,
      WebSocketNotificationMethod.WindowElectronNotification,
      { deviceId, windowId, type: colorPickDragOutsideType, data: {} },
    );
    notifyCenterOutsideDragPick(entry);
  }
}
