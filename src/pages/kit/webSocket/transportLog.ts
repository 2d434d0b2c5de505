/*
 * Puts one shared tag before the transport's log lines, so that they can be picked out.
 */
import { logger } from '../logger';

export function logInfo(...parts: unknown[]): void {
  logger.info('[websocket-hook]', ...parts);
}
