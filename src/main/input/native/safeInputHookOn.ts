import { desktop } from '../../../desktop/current';
import type { InputEvents, Unsubscribe } from '../../../desktop/desktop';
import { logger } from '../../shell/logger';

/**
 * The only way to listen to the input hook: an exception that reached the hook's own thread would end
 * the process.
 */
export function safeInputHookOn<E extends keyof InputEvents>(
  event: E,
  listener: InputEvents[E],
): Unsubscribe {
  const call = listener as (input: unknown) => void | Promise<void>;
  const guarded = async (input: unknown) => {
    try {
      await call(input);
    } catch (error) {
      logger.error(`[input-hook] exception of a ${event} listener swallowed:`, error);
    }
  };
  return desktop.input.on(event, guarded as InputEvents[E]);
}
