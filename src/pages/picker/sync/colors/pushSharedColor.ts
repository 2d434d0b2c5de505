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

/** Shows the picker's colours in the other windows of its host application. */
export function pushSharedFullColorInfo(type: SharedColorUpdateType): void {
  if (sharedColorReplayDepth > 0 || !('api' in globalThis)) return;
  pickerWindow()
    .pushSharedColorTask({
      type,
      fullColorInfo: completeFullColorInfo.peek(),
      application: application.peek() ?? null,
      windowId: colorPickWindowId,
    })
    .catch(error => logger.error('[color-pick] sharing the colour failed:', error));
}
