import {
  getMessageDeviceId,
  isWebSocketMessage,
  makeErrorResponse,
  type WebSocketErrorResponse,
  type WebSocketNotification,
} from '../../common/protocol/envelope';
import { WebSocketErrorCode } from '../../common/protocol/errors';
import { desktop, perDesktop } from '../../desktop/current';
import { takeForwardedRequest } from '../hub/forwardedRequests';
import { sendWebSocketServerToDevice } from '../hub/sendToDevice';
import { getParamsType, logInfo } from '../hub/trafficLog';
import { noteUse } from '../picker/life/waitingPicker';
import { rememberEdits } from '../picker/page/rememberEdits';

const DROPPED_RENDERER_NOTIFICATION_LOG_INTERVAL_MS = 5000;

/** When the loss of a kind of notification was last logged. */
const droppedRendererNotificationLogAt = perDesktop(() => new Map<string, number>());

/** Sends what a page wrote to the device that it names, or that waits for it, as the same text. */
export function dispatchRendererRawMessage(
  text: string,
  reply: (error: WebSocketErrorResponse) => void,
): void {
  let message: unknown;
  try {
    message = JSON.parse(text);
  } catch {
    logInfo(`dispatch dropped: not valid JSON (length=${text.length})`);
    return;
  }
  if (!isWebSocketMessage(message)) {
    logInfo(`dispatch dropped: not a message envelope (length=${text.length})`);
    return;
  }

  if (message.type === 'response' || message.type === 'error') {
    const asker = takeForwardedRequest(message.id);
    if (asker === undefined) {
      logInfo(`dispatch dropped: no forwarded request for response id=${message.id}`);
    } else {
      sendWebSocketServerToDevice(asker, message, text);
    }
    return;
  }

  const deviceId = getMessageDeviceId(message);
  const isHeard = deviceId !== null && sendWebSocketServerToDevice(deviceId, message, text);
  if (message.type === 'notification') {
    rememberEdits(message, isHeard);
    noteUse();
  }
  if (isHeard) return;
  if (message.type === 'notification') {
    logDroppedNotification(message, deviceId ?? '-');
    return;
  }
  reply(
    makeErrorResponse(message.id, {
      code: WebSocketErrorCode.DeviceNotConnected,
      message: deviceId === null ? 'Missing params.deviceId' : `Device not connected: ${deviceId}`,
    }),
  );
}

/** A page may send many a second while its device is away. */
function logDroppedNotification(message: WebSocketNotification, deviceId: string): void {
  const { type, id, method } = message;
  const paramsType = getParamsType(message) ?? '-';
  const dropKey = `${deviceId}:${method}:${paramsType}`;
  const now = desktop.clock.now();
  const loggedAt = droppedRendererNotificationLogAt.get(dropKey) ?? 0;
  if (now - loggedAt < DROPPED_RENDERER_NOTIFICATION_LOG_INTERVAL_MS) return;
  droppedRendererNotificationLogAt.set(dropKey, now);
  logInfo(
    `dispatch dropped: device not connected (deviceId=${deviceId}, type=${type}, id=${id}, method=${method}, paramsType=${paramsType})`,
  );
}
