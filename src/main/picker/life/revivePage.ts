import { countWithinMinute } from '../../../desktop/countWithinMinute';
import { desktop } from '../../../desktop/current';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { logger } from '../../shell/logger';
import { describeWholeConfig, nextConfigRevision, sendConfigPayload } from '../page/configHandOver';
import { destroyManagedColorPickWindow } from './hideWindow';

/** A page that crashes more often within a minute will not stop. */
const MAX_CRASHES = 10;

/**
 * A page that crashes is loaded again at once, and every page that starts anew gets all that its window
 * was told before. The window stays where it is, and shows as soon as there is something to see.
 */
export function revivePage(entry: ColorPickWindowEntry): void {
  const { window, windowId } = entry;
  const { page } = window;
  const countCrashes = countWithinMinute(desktop.clock);
  page.on('lost', reason => {
    const which = `windowId=${windowId}, deviceId=${entry.deviceId}, reason=${reason}`;
    if (countCrashes() <= MAX_CRASHES) {
      logger.error(`[color-pick] page lost, loading it again: ${which}`);
      page.reload();
    } else {
      logger.error(`[color-pick] page keeps crashing, closing its window: ${which}`);
      entry.hasFailed = true;
      destroyManagedColorPickWindow(entry.deviceId, windowId);
    }
  });

  let isFirst = true;
  page.on('loaded', () => {
    if (!isFirst) {
      nextConfigRevision(entry);
      sendConfigPayload(window, describeWholeConfig(entry));
    }
    isFirst = false;
  });
}
