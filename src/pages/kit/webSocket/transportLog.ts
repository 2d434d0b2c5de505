import { isWebSocketMessage } from '../../../common/protocol/envelope';
import { logger } from '../logger';
import { messageSubscribers } from './messageSubscribers';

export function logInfo(...parts: unknown[]): void {
  logger.info('[websocket-hook]', ...parts);
}

export function logReceived(transport: string, message: unknown): void {
  logger.debug(
    '[websocket-hook]',
    `[${transport}] [messageSubscribers: ${messageSubscribers.size}] <- ${describeWebSocketMessage(message)}`,
  );
}

/** "type=request id=… method=window/java-request paramsType=color-pick/config" */
function describeWebSocketMessage(value: unknown): string {
  if (!isWebSocketMessage(value)) return 'invalid-envelope';
  const { method = '-', params } = value as { method?: string; params?: { type?: unknown } | null };
  const paramsType = typeof params?.type === 'string' ? params.type : '-';
  return `type=${value.type} id=${value.id} method=${method} paramsType=${paramsType}`;
}
