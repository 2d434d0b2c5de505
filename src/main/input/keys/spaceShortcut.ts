import type { Point } from '../../../common/geometry';
import { desktop } from '../../../desktop/current';
import type { DesktopWindow, Unsubscribe } from '../../../desktop/desktop';
import { safeInputHookOn } from '../native/safeInputHookOn';
import { isCursorInColorPickSolidOrGuidePortal } from '../pointer/cursorAreas';
import { isColorPickSpacePanActive } from './spacePan';

// X11, and macOS without an event tap: Space is kept from the painting application by a shortcut that does
// nothing. The input hook sees the key all the same.

const SPACE_POLL_INTERVAL_MS = 200;

export function holdSpaceOverPickers(getWindows: () => DesktopWindow[]): void {
  let release: Unsubscribe | undefined;
  const update = (cursor: Point) => {
    const isWanted =
      !isColorPickSpacePanActive() &&
      getWindows().some(
        window => !window.isFocused() && isCursorInColorPickSolidOrGuidePortal(window, cursor),
      );
    if (isWanted === (release !== undefined)) return;
    release?.();
    release = isWanted ? desktop.input.registerShortcut('Space', () => {}) : undefined;
  };
  const updateAtCursor = () => update(desktop.displays.cursor());
  desktop.clock.setInterval(updateAtCursor, SPACE_POLL_INTERVAL_MS);
  if (desktop.os !== 'linux') return;
  // A painter moves on to the canvas and presses Space at once, or presses it twice over the picker.
  safeInputHookOn('mouseMove', update);
  safeInputHookOn('keyUp', updateAtCursor);
}
