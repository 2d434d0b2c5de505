import type { Point } from '../../../common/geometry';
import { desktop } from '../../../desktop/current';
import type { DesktopWindow } from '../../../desktop/desktop';
import { isCursorInVisibleWindow, isShown } from '../../../desktop/visibleWindows';
import { colorPickWindows } from '../../registry/pickers';
import { logger } from '../../shell/logger';
import { isCursorInColorPickAuxiliaryPortals } from '../pointer/cursorAreas';

// Pickers have no menu and no focus, so their developer tools have a shortcut for the whole desktop.

const COLOR_PICK_DEVTOOLS_ACCELERATOR = 'CommandOrControl+Alt+Shift+I';

export function setupColorPickDevToolsShortcut(): void {
  const unregister = desktop.input.registerShortcut(COLOR_PICK_DEVTOOLS_ACCELERATOR, () => {
    toggleColorPickWindowDevTools(resolveColorPickWindowsForDevTools(desktop.displays.cursor()));
  });
  if (unregister) desktop.app.on('beforeQuit', unregister);
  else {
    logger.warn(
      `[color-pick] failed to register DevTools shortcut: ${COLOR_PICK_DEVTOOLS_ACCELERATOR}`,
    );
  }
}

/** The pickers under the cursor, else all that are visible. */
function resolveColorPickWindowsForDevTools(cursor: Point): DesktopWindow[] {
  const shown = [...colorPickWindows.values()]
    .map(({ window }) => window)
    .filter(window => isShown(window) && !window.page.isDestroyed());
  const pointed = shown.filter(
    window =>
      isCursorInVisibleWindow(window, cursor) ||
      isCursorInColorPickAuxiliaryPortals(window, cursor),
  );
  return pointed.length > 0 ? pointed : shown;
}

/** Closes them if any is open. */
function toggleColorPickWindowDevTools(windows: DesktopWindow[]): void {
  const open = windows.filter(({ page }) => page.isDevToolsOpen());
  for (const { page } of open) page.closeDevTools();
  if (open.length === 0) for (const { page } of windows) page.openDevTools();
}
