import { desktop } from '../../../desktop/current';
import { logger } from '../../shell/logger';
import { watchPresses } from './watchPresses';

const PERMISSION_CHECK_MS = 2000;

/** Called once by the start-up. Where the system allows no hook, everything else works without it. */
export function startInputHook(): void {
  watchPresses();
  desktop.app.on('beforeQuit', () => desktop.input.stopHook());
  startOncePermitted();
}

function startOncePermitted(): void {
  const { clock, input } = desktop;
  try {
    input.startHook();
  } catch (error) {
    logger.warn('[input-hook] input outside our windows is not available:', error);
    if (input.isHookPermitted()) return;
    const timer = clock.setInterval(() => {
      if (!input.isHookPermitted()) return;
      clock.clearInterval(timer);
      startOncePermitted();
    }, PERMISSION_CHECK_MS);
  }
}
