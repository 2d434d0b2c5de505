import { isCursorInBounds, type Point } from '../common/geometry';
import { desktop } from './current';
import type { DesktopWindow, Timer } from './desktop';

export function isShown(window: DesktopWindow): boolean {
  return !window.isDestroyed() && window.isVisible();
}

/** The whole window counts, transparent parts included, whatever lies above it there. */
export function isPointInVisibleWindow(window: DesktopWindow | undefined, point: Point): boolean {
  return !!window && isShown(window) && isCursorInBounds(window.getBounds(), point);
}

/** The same, unless something else is known to lie above. */
export function isCursorInVisibleWindow(window: DesktopWindow | undefined, cursor: Point): boolean {
  return isPointInVisibleWindow(window, cursor) && !window?.isCoveredAtCursor();
}

/** A set of windows that holds each registered window exactly while it is visible. */
export interface VisibleWindows {
  register(window: DesktopWindow): void;
  get(): DesktopWindow[];
}

export function createVisibleWindows(changed: () => void): VisibleWindows {
  const windows = new Set<DesktopWindow>();
  return {
    register(window) {
      const update = () => {
        if (isShown(window)) windows.add(window);
        else windows.delete(window);
        changed();
      };
      update();
      window.on('show', update);
      window.on('hide', update);
      window.on('closed', update);
    },
    // Window events arrive late, so a window may have gone since the last one.
    get: () => [...windows].filter(isShown),
  };
}

/** Calls `poll` again and again while one of the registered windows is visible, and once more at the end. */
export function pollWhileVisible(poll: () => void, intervalMs: number): VisibleWindows {
  let timer: Timer;
  const windows = createVisibleWindows(() => {
    const isWanted = windows.get().length > 0;
    if (isWanted === (timer !== undefined)) return;
    if (isWanted) {
      timer = desktop.clock.setInterval(poll, intervalMs);
    } else {
      desktop.clock.clearInterval(timer);
      timer = undefined;
      poll();
    }
  });
  return windows;
}
