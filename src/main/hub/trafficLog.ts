import {
  colorPickDragOutsideType,
  WebSocketRequestMethod,
} from '../../common/protocol/deviceServiceTexts';
import type { WebSocketMessage } from '../../common/protocol/envelope';
import { webSocketTrafficLogHeartbeatEnabledSignalKey } from '../../common/protocol/webSocketServers';
import { logger } from '../shell/logger';
import { getSignal } from '../shell/sharedValues';
import { hideAuthToken } from './authToken';

/** Sent many times a second, so messages that carry these types never reach the log. */
const webSocketLogExcludedParamsTypes: readonly unknown[] = [colorPickDragOutsideType];

export function logInfo(text: string): void {
  logger.info(`[websocket-server] ${hideAuthToken(text)}`);
}

export function logDebug(text: string): void {
  logger.debug(`[websocket-server] ${hideAuthToken(text)}`);
}

export function logHeartbeat(text: string): void {
  if (isHeartbeatLogged()) logDebug(text);
}

/** One debug line for one message. The answer to a heartbeat is known only to its sender. */
export function logTraffic(
  prefix: string,
  message: WebSocketMessage,
  text: string,
  isHeartbeat = isMethod(message, WebSocketRequestMethod.HeartbeatPing),
): void {
  if (shouldSkipWebSocketMessageLog(message, isHeartbeat)) return;
  // The parameters of a handshake hold a token, perhaps that of another Morvane Console.
  const loggedText = isMethod(message, WebSocketRequestMethod.HandshakeInit)
    ? JSON.stringify({ ...message, params: undefined })
    : text;
  logDebug(`${prefix}: ${loggedText}`);
}

function isMethod(message: WebSocketMessage, method: string): boolean {
  return 'method' in message && message.method === method;
}

function shouldSkipWebSocketMessageLog(message: WebSocketMessage, isHeartbeat: boolean): boolean {
  if (isHeartbeat && !isHeartbeatLogged()) return true;
  return webSocketLogExcludedParamsTypes.includes(getParamsType(message));
}

function isHeartbeatLogged(): boolean {
  return getSignal(webSocketTrafficLogHeartbeatEnabledSignalKey)?.value === true;
}

/** The type of the window or application message that a message carries. */
export function getParamsType(message: WebSocketMessage): string | undefined {
  const params = 'params' in message ? (message.params as { type?: unknown } | null) : undefined;
  return typeof params?.type === 'string' ? params.type : undefined;
}
