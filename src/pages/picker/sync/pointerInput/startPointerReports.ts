import { logger } from '../../../kit/logger';
import { cancelActiveDrag } from '../../drag/startPointerDrag';
import { subscribeColorPickerMessages } from '../../state/messages/messageBus';
import { mouseHover, windowMoving } from '../../state/window/windowState';
import { pickerWindow } from '../pickerWindow';
import { completeHover } from './completeHover';
import { createColorPickPointerHoverReporter } from './createPointerHoverReporter';
import { dropLostPointer } from './dropLostPointer';
import { forwardPresses } from './forwardPresses';
import { reportWindowDrags } from './reportWindowDrags';

/**
 * The window floats without focus over the painting application, and lets the mouse through where it is
 * clear: page and main process tell each other where the pointer is. Returns the function that ends it.
 */
export function startPointerReports(): () => void {
  const window = pickerWindow();
  const isDocumentHidden = () => document.visibilityState === 'hidden';
  const hover = createColorPickPointerHoverReporter({
    isDocumentHidden,
    onReport(hovered, reason) {
      logger.info(`[ColorPickerSync] report pointer-hover=${hovered} (${reason})`);
      window.reportPointerHover(hovered);
    },
    subscribeWindowDidShow: window.onWindowDidShow,
  });
  const mirrorHover = (hovered: boolean) => {
    if (!hovered || !isDocumentHidden()) mouseHover.value = hovered;
  };
  window
    .getMouseHover()
    .then(mirrorHover)
    .catch(error => logger.error('[color-pick] reading the hover state failed:', error));

  const stops = [
    // First of all, so that a release at the end does not count as a new hover.
    window.onWindowWillHide(() => {
      hover.suspend();
      hover.report(false, 'window-will-hide');
      mirrorHover(false);
      cancelActiveDrag();
    }),
    forwardPresses(hover),
    reportWindowDrags(),
    dropLostPointer(),
    completeHover(),
    window.onMouseHoverChange(mirrorHover),
    window.onWindowMovingChange(isMoving => {
      if (isMoving !== windowMoving.peek()) logger.info(`[color-pick] window moving: ${isMoving}`);
      windowMoving.value = isMoving;
    }),
    subscribeColorPickerMessages(({ type, sender, payload: { source, key, x, y } }) => {
      if (type !== 'operate' || sender !== 'console' || source !== 'mouse') return;
      if (key === 'MouseDown') window.reportPointerPressed(isInWindow(x, y));
      if (key === 'MouseUp') window.reportPointerPressed(false);
    }),
    hover.dispose,
  ];
  return () => {
    for (const stop of stops) stop();
  };
}

function isInWindow(x: unknown, y: unknown): boolean {
  const isInside = (value: unknown, size: number) =>
    typeof value === 'number' && value >= 0 && value <= size;
  return isInside(x, innerWidth) && isInside(y, innerHeight);
}
