import type { Point } from '../../../common/geometry';
import { perDesktop } from '../../../desktop/current';
import type { DesktopWindow } from '../../../desktop/desktop';
import { isCursorInVisibleWindow } from '../../../desktop/visibleWindows';
import { getColorPickLastPointerPoint } from '../pointer/pointerState';
import { isCursorInColorPickSolidArea } from '../pointer/solidClientRects';
import { applyColorPickIgnoreMouseEvents } from './clickThrough';
import { findHitWindowIds } from './pointerHover';

// A page lets the mouse through when it has seen it leave. By the time that its word arrives, the mouse may
// be back, and the next press would be lost. So the newest place of the mouse counts, whoever knows it.

/** Windows whose pages want to let the mouse through, with `forward`, once it has really left. */
const waiting = perDesktop(() => new Map<DesktopWindow, boolean>());

/** What the page asks for; answers whether anything has changed. */
export function takeClickThroughOfPage(
  window: DesktopWindow,
  ignore: boolean,
  forward: boolean,
): boolean {
  waiting.delete(window);
  // Nothing where the input hook is not allowed: nobody would notice there that the mouse leaves.
  const pointer = getColorPickLastPointerPoint();
  if (ignore && pointer && isOverPanel(window, pointer)) {
    waiting.set(window, forward);
    return false;
  }
  return applyColorPickIgnoreMouseEvents(window, ignore, forward);
}

export function letMouseThroughWhereItLeft(pointer: Point): void {
  for (const [window, forward] of waiting) {
    if (isOverPanel(window, pointer)) continue;
    waiting.delete(window);
    applyColorPickIgnoreMouseEvents(window, true, forward);
  }
}

/** Where pickers lie over each other, only their pages know which of them has the mouse. */
function isOverPanel(window: DesktopWindow, pointer: Point): boolean {
  return (
    isCursorInVisibleWindow(window, pointer) &&
    isCursorInColorPickSolidArea(window.id, window.getBounds(), pointer) &&
    findHitWindowIds(pointer).length === 1
  );
}
