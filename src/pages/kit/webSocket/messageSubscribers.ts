import type { WebSocketMessage } from '../../../common/protocol/envelope';
import { logger } from '../logger';
import { noteUse } from '../whenAtRest';

type DeliverMessage = (message: WebSocketMessage) => void;

/** The clients of this page, in the order in which their owners were mounted. */
export const messageSubscribers = new Set<DeliverMessage>();

export function emitToSubscribers(message: WebSocketMessage): void {
  noteUse();
  for (const deliver of messageSubscribers) {
    try {
      deliver(message);
    } catch (error) {
      logger.error('[websocket-hook] message handler failed:', error);
    }
  }
}
