import { colorPickDragOutsideType, WebSocketRequestMethod } from '../../common/protocol/deviceServiceTexts';
import type { WebSocketMessage } from '../../common/protocol/envelope';
import { webSocketTrafficLogHeartbeatEnabledSignalKey } from '../../common/protocol/webSocketServers';
import { logger } from '../shell/logger';
import { getSignal } from '../shell/signalStore';

/** Sent many times a second: these types never reach the log. */
const webSocketLogExcludedParamsTypes: readonly unknown[] = [colorPickDragOutsideType];

export function logInfo(text: string): void {
  logger.info(`[websocket-server] ${text}`);
}

/** One line for one message; `prefix` tells its direction and the other side. */
export function logTraffic(prefix: string, message: WebSocketMessage, text: string): void {
  if (shouldSkipWebSocketMessageLog(message)) return;
  logger.debug(`[websocket-server] ${prefix}: ${isHandshake(message) ? withoutToken(message) : text}`);
}

export function logHeartbeat(text: string): void {
  if (getSignal(webSocketTrafficLogHeartbeatEnabledSignalKey)?.value === true) {
    logger.debug(`[websocket-server] ${text}`);
  }
}
