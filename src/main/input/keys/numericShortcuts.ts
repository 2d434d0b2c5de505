import type { Point } from '../../../common/geometry';
import { desktop, perDesktop } from '../../../desktop/current';
import type { DesktopWindow, Unsubscribe } from '../../../desktop/desktop';
import { isCursorInVisibleWindow } from '../../../desktop/visibleWindows';
import { safeInputHookOn } from '../native/safeInputHookOn';
import { onNumericKey } from './numericKeys';
import { NUMERIC_SHORTCUTS } from './numericKeyTables';

// X11: the keys of a number field are taken as shortcuts of the whole desktop, so only while the cursor is
// over the picker. Elsewhere they belong to the painting application.

const state = perDesktop(() => ({
  editingWindows: [] as DesktopWindow[],
  heldShortcuts: [] as Unsubscribe[],
}));

export function setupNumericShortcuts(): void {
  if (desktop.os !== 'linux') return;
  safeInputHookOn('mouseMove', holdShortcuts);
  // A move may come before it is known what lies under the cursor now; a press never does.
  safeInputHookOn('mousePress', holdShortcuts);
}

/** The windows over which keys are taken. */
export function setNumericShortcutWindows(windows: DesktopWindow[]): void {
  state.editingWindows = windows;
  holdShortcuts(desktop.displays.cursor());
}

function holdShortcuts(cursor: Point): void {
  const isWanted = state.editingWindows.some(window => isCursorInVisibleWindow(window, cursor));
  if (isWanted === state.heldShortcuts.length > 0) return;
  for (const release of state.heldShortcuts.splice(0)) release();
  if (!isWanted) return;
  state.heldShortcuts = NUMERIC_SHORTCUTS.flatMap(
    ([accelerator, key]) =>
      desktop.input.registerShortcut(accelerator, () => onNumericKey(key)) ?? [],
  );
}
