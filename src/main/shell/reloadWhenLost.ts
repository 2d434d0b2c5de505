import { countWithinMinute } from '../../desktop/countWithinMinute';
import { desktop } from '../../desktop/current';
import type { DesktopPage } from '../../desktop/desktop';
import { logger } from './logger';

/** A page that crashes more often within a minute will not stop. */
const MAX_CRASHES = 10;

/** Loads the page again each time it crashes, until that is hopeless. `describe` names it in the log. */
export function reloadWhenLost(
  page: DesktopPage,
  describe: () => string,
  giveUp: () => void,
): void {
  const countCrashes = countWithinMinute(desktop.clock);
  page.on('lost', (reason, isWished) => {
    if (isWished) {
      page.reload();
    } else if (countCrashes() <= MAX_CRASHES) {
      logger.error(`${describe()} page lost, loading it again: ${reason}`);
      page.reload();
    } else {
      logger.error(`${describe()} page keeps crashing, closing its window: ${reason}`);
      giveUp();
    }
  });
}
