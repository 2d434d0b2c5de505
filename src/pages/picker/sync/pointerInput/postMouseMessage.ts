import { isFrameLeftOut } from '../../../kit/frameGaps';
import { logger } from '../../../kit/logger';
import { postColorPickerMessage } from '../../state/messages/messageBus';

type MouseKey = 'MouseDown' | 'MouseMove' | 'MouseUp';

/** A move that waits for the next frame. */
let waiting: (() => void) | undefined;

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
  if (key === 'MouseMove') {
    if (isFrameLeftOut('mouse')) leaveFrameOut(post);
    else post();
    return;
  }
  logger.info(`[color-pick] ${key} at ${x}, ${y}: ${reason}`);
  // A drag ends where its last move has led.
  waiting?.();
  post();
}

/** Moves come before the callbacks of their frame, so the first of these is still of the same one. */
function leaveFrameOut(post: () => void): void {
  waiting = post;
  requestAnimationFrame(() =>
    requestAnimationFrame(() => {
      if (waiting === post) post();
    }),
  );
}
