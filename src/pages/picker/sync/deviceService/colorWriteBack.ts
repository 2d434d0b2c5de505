import { logger } from '../../../kit/logger';
import { pickerWindow } from '../pickerWindow';

interface ColorSync {
  /** For the window's configuration. */
  color?: string;
  /** The window is to stand at the cursor again. */
  positionByMouse?: boolean;
}

let pending: ColorSync | undefined;
let isFrameBooked = false;

/** The main process hears of the newest colour once a frame, however quickly colours come in. */
export function scheduleColorSync(request: ColorSync): void {
  pending = { ...pending, ...request };
  if (document.visibilityState === 'hidden') {
    // A hidden page gets no frames.
    flushColorSync();
  } else if (!isFrameBooked) {
    isFrameBooked = true;
    requestAnimationFrame(() => {
      isFrameBooked = false;
      flushColorSync();
    });
  }
}

function flushColorSync(): void {
  const { color, positionByMouse } = pending ?? {};
  pending = undefined;
  if (color) {
    pickerWindow()
      .updateConfig({ color })
      .catch(error => logger.error('[color-pick] 取色事件回写 color 失败', error));
  }
  if (positionByMouse) {
    pickerWindow()
      .setPositionByMouse()
      .catch(error => logger.error('[color-pick] placing the window at the cursor:', error));
  }
}
