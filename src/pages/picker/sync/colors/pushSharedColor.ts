import type { SharedColorUpdateType } from '../../../../common/picker/sharedColor';
import { logger } from '../../../kit/logger';
import { completeFullColorInfo } from '../../state/colors/activeColor';
import { colorPickWindowId } from '../../state/window/colorPickWindowId';
import { application } from '../../state/window/pickerSettings';
import { pickerWindow } from '../pickerWindow';

/** A count, since applying one colour may lead to applying another. */
let sharedColorReplayDepth = 0;

/** Writes a colour of another window, which then is not told of it. */
export function withoutSharing(write: () => void): void {
  sharedColorReplayDepth += 1;
  try {
    write();
  } finally {
    sharedColorReplayDepth -= 1;
  }
}

/** Kinds of updates that the other windows have not been told of yet. */
const waiting = new Set<SharedColorUpdateType>();

/** Shows the picker's colours in the other windows of its host application: the newest of each task. */
export function pushSharedFullColorInfo(type: SharedColorUpdateType): void {
  if (sharedColorReplayDepth > 0 || !('api' in globalThis)) return;
  if (waiting.size === 0) queueMicrotask(share);
  waiting.add(type);
}

function share(): void {
  for (const type of waiting) {
    pickerWindow()
      .pushSharedColorTask({
        type,
        fullColorInfo: completeFullColorInfo.peek(),
        application: application.peek() ?? null,
        windowId: colorPickWindowId,
      })
      .catch(error => logger.error('[color-pick] sharing the colour failed:', error));
  }
  waiting.clear();
}
