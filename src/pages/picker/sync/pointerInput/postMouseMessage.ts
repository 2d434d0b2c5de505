import { logger } from '../../../kit/logger';
import { postColorPickerMessage } from '../../state/messages/messageBus';

type MouseKey = 'MouseDown' | 'MouseMove' | 'MouseUp';

/** Hands the pointer to the component under the press, be it a mouse, a pen or the main process's. */
export function postColorPickMouseMessage(
  key: MouseKey,
  x: number,
  y: number,
  reason: string,
): void {
  if (key !== 'MouseMove') logger.info(`[color-pick] ${key} at ${x}, ${y}: ${reason}`);
  postColorPickerMessage({
    type: 'operate',
    sender: 'console',
    payload: { source: 'mouse', key, x, y },
  });
}
