import type { ColorPickWindowEntry } from '../../registry/pickers';
import { reloadWhenLost } from '../../shell/reloadWhenLost';
import { describeWholeConfig, nextConfigRevision, sendConfigPayload } from '../page/configHandOver';
import { closePicker } from './hideWindow';

/**
 * A page that crashes is loaded again at once, and every page that starts anew gets all that its window
 * was told before. The window stays where it is, and shows as soon as there is something to see.
 */
export function revivePage(entry: ColorPickWindowEntry): void {
  const { window, windowId } = entry;
  const { page } = window;
  reloadWhenLost(
    page,
    () => `[color-pick] windowId=${windowId}, deviceId=${entry.deviceId}:`,
    () => {
      entry.hasFailed = true;
      closePicker(entry);
    },
  );

  let isFirst = true;
  page.on('loaded', () => {
    if (!isFirst) {
      nextConfigRevision(entry);
      sendConfigPayload(window, describeWholeConfig(entry));
    }
    isFirst = false;
  });
}
