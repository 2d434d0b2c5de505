import type { Rectangle } from '../../../common/geometry';
import { desktop, perDesktop } from '../../../desktop/current';
import type { DesktopWindow } from '../../../desktop/desktop';
import { reapplyColorPickIgnoreMouseEvents } from '../../input/clickThrough/clickThrough';
import { setWindowBounds } from './bounds';

/** Hidden at first, without frame or background, and never activated. */
export const OVERLAY_OPTIONS = {
  show: false,
  frame: false,
  transparent: true,
  shadow: false,
  resizable: false,
  minimizable: false,
  maximizable: false,
  fullScreenable: false,
  focusable: false,
};

const presentSpace = perDesktop(() => ({
  /** macOS: windows that stand on the present Space since the foreground window last changed. */
  windows: new WeakSet<DesktopWindow>(),
}));

export function showWindowInactive(window: DesktopWindow, bounds?: Rectangle): void {
  if (desktop.os !== 'darwin') {
    window.showInactive();
    return;
  }
  if (presentSpace.windows.has(window)) {
    showOnEveryMacSpace(window);
    window.showInactive();
    if (bounds) window.setBounds(bounds);
  } else {
    moveWindowToCurrentSpace(window, bounds);
  }
  restoreWindowLayer(window);
}

export function showOnEveryMacSpace(window: DesktopWindow): void {
  window.setOnAllDesktops(true, { overFullScreen: true });
}

export function raiseToFloatingLevel(window: DesktopWindow): void {
  window.setAlwaysOnTop(true, 'floating', 1);
}

function restoreWindowLayer(window: DesktopWindow): void {
  if (window.isDestroyed()) return;
  reapplyColorPickIgnoreMouseEvents(window);
  raiseToFloatingLevel(window);
  window.moveToTop();
}

/**
 * macOS shows a window that is visible on all Spaces where it was last placed. A new window exists on
 * the present Space only; as its child for a moment, the picker comes along.
 */
function moveWindowToCurrentSpace(
  window: DesktopWindow,
  bounds: Rectangle = window.getBounds(),
): void {
  const anchor = desktop.windows.create({
    ...OVERLAY_OPTIONS,
    x: bounds.x,
    y: bounds.y,
    width: 1,
    height: 1,
    skipTaskbar: true,
    panel: true,
    paintWhenInitiallyHidden: false,
  });
  try {
    // Its end may move the picker once more.
    let lastBounds = bounds;
    anchor.on('closing', () => {
      if (!window.isDestroyed()) lastBounds = window.getBounds();
    });
    anchor.on('closed', () => setWindowBounds(window, lastBounds));
    anchor.setOnAllDesktops(false);
    anchor.showInactive();
    window.setOnAllDesktops(false);
    window.setParent(anchor);
    window.showInactive();
    window.setParent(undefined);
    window.setBounds(bounds);
    showOnEveryMacSpace(window);
    window.showInactive();
    presentSpace.windows.add(window);
  } finally {
    if (!anchor.isDestroyed()) anchor.close();
  }
}

/** macOS: another window in front may mean another Space. */
export function setupMacSpaceDirtyTracking(): void {
  if (desktop.os !== 'darwin') return;
  desktop.input.onForegroundChange(() => {
    presentSpace.windows = new WeakSet();
  });
}
