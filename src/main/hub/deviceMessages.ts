/*
 * Hands the messages of registered devices to listeners in this process. One set per desktop holds
 * the subscribers. The request and notification variants only put a filter on `type` in front of
 * the general subscription, so they share its set and its way of leaving. A message goes through
 * that set once, in the order of subscription.
 */
import type { WebSocketKnownNotification } from '../../common/protocol/notifications';
import type { WebSocketKnownRequest } from '../../common/protocol/requests';
import { perDesktop } from '../../desktop/current';
import type { Unsubscribe } from '../../desktop/desktop';
import { logger } from '../shell/logger';
import type { WebSocketKnownMessage } from './knownMessage';

/** `deviceKey` is the device under which the sending connection is registered. */
type DeviceMessageListener<Message = WebSocketKnownMessage> = (
  message: Message,
  deviceKey: string,
  rawText: string,
) => void;

const deviceMessageSubscribers = perDesktop(() => new Set<DeviceMessageListener>());

export function subscribeWebSocketServerMessage(listener: DeviceMessageListener): Unsubscribe {
  // A wrapper of its own lets one function subscribe twice and leave once.
  const subscriber: DeviceMessageListener = (...args) => listener(...args);
  deviceMessageSubscribers.add(subscriber);
  return () => deviceMessageSubscribers.delete(subscriber);
}

export function subscribeWebSocketServerRequest(
  listener: DeviceMessageListener<WebSocketKnownRequest>,
): Unsubscribe {
  return subscribeWebSocketServerMessage((message, deviceKey, rawText) => {
    if (message.type === 'request') listener(message, deviceKey, rawText);
  });
}

export function subscribeWebSocketServerNotification(
  listener: DeviceMessageListener<WebSocketKnownNotification>,
): Unsubscribe {
  return subscribeWebSocketServerMessage((message, deviceKey, rawText) => {
    if (message.type === 'notification') listener(message, deviceKey, rawText);
  });
}

export function notifyDeviceMessageSubscribers(
  message: WebSocketKnownMessage,
  deviceKey: string,
  rawText: string,
): void {
  // Listeners run one after the other within this call, so the caller goes on only when the last
  // has returned. The `try` stands inside the loop: around it, the first error would end the
  // round.
  for (const listener of deviceMessageSubscribers) {
    try {
      listener(message, deviceKey, rawText);
    } catch (error) {
      // Answers have no method, so the log names their type instead.
      const what = 'method' in message ? message.method : message.type;
      logger.error(`[websocket-server] listener failed: device=${deviceKey} ${what}`, error);
    }
  }
}
