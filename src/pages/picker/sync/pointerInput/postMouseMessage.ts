import { isGapDue } from '../../../kit/frameGaps';
import { logger } from '../../../kit/logger';
import { postColorPickerMessage } from '../../state/messages/messageBus';

type MouseKey = 'MouseDown' | 'MouseMove' | 'MouseUp';

/** A move that waits for the next frame. */
let waiting: { frame: number; post: () => void } | undefined;

/** Hands the pointer to the component under the press, be it a mouse, a pen or the main process's. */
export function postColorPickMouseMessage(
  key: MouseKey,
  x: number,
  y: number,
  reason: string,
): void {
  const post = () => {
    waiting = undefined;
    postColorPickerMessage({
      type: 'operate',
      sender: 'console',
      payload: { source: 'mouse', key, x, y },
    });
  };
  if (waiting) cancelAnimationFrame(waiting.frame);
  if (key === 'MouseMove') {
    if (isGapDue()) waiting = { frame: requestAnimationFrame(post), post };
    else post();
    return;
  }
  logger.info(`[color-pick] ${key} at ${x}, ${y}: ${reason}`);
  // A drag ends where its last move has led.
  waiting?.post();
  post();
}
