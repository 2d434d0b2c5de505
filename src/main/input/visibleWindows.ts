import type { DesktopWindow } from '../../desktop/desktop';

export function isShown(window: DesktopWindow): boolean {
  return !window.isDestroyed() && window.isVisible();
}

/** A set of windows that holds each registered window exactly while it is visible. */
interface VisibleWindows {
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
