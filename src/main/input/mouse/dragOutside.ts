import {
  colorPickDragOutsideType,
  WebSocketNotificationMethod,
} from '../../../common/protocol/deviceServiceTexts';
import { desktop } from '../../../desktop/current';
import { isShown } from '../../../desktop/visibleWindows';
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

/** The device service hears again and again of each visible picker that the cursor is not in. */
export function setupColorPickDragOutsidePoll(): void {
  desktop.clock.setInterval(pollDragOutside, DRAG_OUTSIDE_POLL_INTERVAL_MS);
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
