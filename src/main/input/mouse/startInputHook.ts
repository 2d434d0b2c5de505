import { desktop } from '../../../desktop/current';
import { logger } from '../../shell/logger';
import { watchPresses } from './watchPresses';

/** Called once by the start-up. Where the system allows no hook, everything else works without it. */
export function startInputHook(): void {
  watchPresses();
  try {
    desktop.input.startHook();
  } catch (error) {
    logger.warn('[input-hook] input outside our windows is not available:', error);
    return;
  }
  desktop.app.on('beforeQuit', () => desktop.input.stopHook());
}
