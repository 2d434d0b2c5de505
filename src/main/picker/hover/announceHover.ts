import {
  colorPickMouseInType,
  colorPickMouseOutType,
  WebSocketNotificationMethod,
} from '../../../common/protocol/deviceServiceTexts';
import { desktop } from '../../../desktop/current';
import type { DesktopWindow, Timer } from '../../../desktop/desktop';
import { isShown } from '../../../desktop/visibleWindows';
import { getDeviceClient } from '../../hub/connections';
import { sendWebSocketServerNotification } from '../../hub/sendToDevice';
import { applyColorPickIgnoreMouseEvents } from '../../input/clickThrough/clickThrough';
import { isCursorInColorPickSolidOrGuidePortal } from '../../input/pointer/cursorAreas';
import {
  clearColorPickPointerHoverReported,
  clearColorPickPointerPressed,
  isColorPickPointerHoverReported,
  setColorPickPointerHoverReported,
} from '../../input/pointer/pointerReports';
import { notifyColorPickUsagePanelLeave } from '../../input/usage/usageRecord';
import { colorPickWindows, type WindowTracker } from '../../registry/pickers';
import { sendToPage } from '../../shell/bridge';
import { logger } from '../../shell/logger';
import { clearColorPickNumericEditState, syncColorPickNumericEditHook } from '../focus/numericEdit';
import { isPointerForPicker } from './isPointerInPicker';

/** A pointer that crosses a gap between two parts of the page has not left it. */
const pointerHoverLeaveDebounceMs = 200;

type WindowHover = Pick<
  WindowTracker,
  'setPointerHoverReported' | 'refreshHover' | 'announceLeave' | 'forceMouseOut'
> & { /** The next refresh announces the hover anew. */ resetHoverSnapshot(): void };

/**
 * Tells the device service and the page when the pointer enters or leaves the picker. The device routes
 * the controller to the picker only in between, so the page hears of an entry only once the device has
 * really been told.
 */
export function announceHover(window: DesktopWindow): WindowHover {
  const { id, page } = window;
  /** What the device service was told last, and over which connection: a new one has heard of nothing. */
  let announced = false;
  let toldClient: ReturnType<typeof getDeviceClient>;
  /** It could not be told that the pointer is here. Each refresh tries again, and only the first is logged. */
  let isUnheard = false;
  let leaveTimer: Timer;

  const announce = (hovered: boolean) => {
    // A window that is gone still has its entry when it says goodbye.
    const entry = colorPickWindows.get(id);
    if (!entry) return;
    const { deviceId } = entry;
    const client = getDeviceClient(deviceId);
    if (!hovered) isUnheard = false;
    const hasReconnected = client !== undefined && client !== toldClient;
    if (hovered === announced && !(hovered && hasReconnected)) return;
    // The page would ask for it anyway, but a press may come before its word.
    if (hovered) applyColorPickIgnoreMouseEvents(window, false);
    const sent = sendWebSocketServerNotification(
      deviceId,
      WebSocketNotificationMethod.WindowElectronNotification,
      {
        deviceId,
        windowId: id,
        type: hovered ? colorPickMouseInType : colorPickMouseOutType,
        data: {},
      },
    );
    if (sent || !isUnheard) logger.info(`[color-pick] mouse-hover=${hovered}, windowId=${id}`);
    if (!sent && !isUnheard) {
      const notice = hovered ? 'in' : 'out';
      logger.warn(`[color-pick] mouse-${notice} dropped: deviceId=${deviceId}, windowId=${id}`);
    }
    isUnheard = hovered && !sent;
    if (isUnheard) return;
    announced = hovered;
    toldClient = client;
    sendToPage(page, 'ColorPickMouseHoverChanged', hovered);
    if (!hovered) notifyColorPickUsagePanelLeave();
  };
  const refreshHover = () => announce(isPointerForPicker(window));

  const reportPointerLeft = () => {
    if (!isColorPickPointerHoverReported(id)) return;
    clearColorPickPointerHoverReported(id);
    syncColorPickNumericEditHook();
    logger.info(`[color-pick] pointer-hover reported=false windowId=${id}`);
    const cursor = desktop.displays.cursor();
    if (isShown(window) && isCursorInColorPickSolidOrGuidePortal(window, cursor)) refreshHover();
    else announce(false);
  };

  return {
    refreshHover,
    announceLeave: () => announce(false),
    resetHoverSnapshot() {
      announced = false;
    },
    setPointerHoverReported(hovered) {
      if (hovered && !isShown(window)) return;
      desktop.clock.clearTimeout(leaveTimer);
      if (!hovered) {
        leaveTimer = desktop.clock.setTimeout(reportPointerLeft, pointerHoverLeaveDebounceMs);
        return;
      }
      const wasReported = isColorPickPointerHoverReported(id);
      setColorPickPointerHoverReported(id, true);
      syncColorPickNumericEditHook();
      if (!wasReported) logger.info(`[color-pick] pointer-hover reported=true windowId=${id}`);
      refreshHover();
    },
    forceMouseOut() {
      desktop.clock.clearTimeout(leaveTimer);
      clearColorPickPointerHoverReported(id);
      clearColorPickNumericEditState(id);
      clearColorPickPointerPressed(id);
      applyColorPickIgnoreMouseEvents(window, true, true);
      announce(false);
    },
  };
}
