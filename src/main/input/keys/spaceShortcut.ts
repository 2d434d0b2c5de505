import type { Point } from '../../../common/geometry';
import { desktop } from '../../../desktop/current';
import type { Unsubscribe } from '../../../desktop/desktop';
import { pollWhileVisible, type VisibleWindows } from '../../../desktop/visibleWindows';
import { safeInputHookOn } from '../native/safeInputHookOn';
import { isCursorInColorPickSolidOrGuidePortal } from '../pointer/cursorAreas';
import { isColorPickSpacePanActive } from './spacePan';

// X11, and macOS without an event tap: Space is kept from the painting application by a shortcut that does
// nothing. The input hook sees the key all the same.

const SPACE_POLL_INTERVAL_MS = 200;

/** Answers where pickers are registered for it. */
export function holdSpaceOverPickers(): VisibleWindows {
  let release: Unsubscribe | undefined;
  const update = (cursor: Point) => {
    const isWanted =
      !isColorPickSpacePanActive() &&
      pickers
        .get()
        .some(
          window => !window.isFocused() && isCursorInColorPickSolidOrGuidePortal(window, cursor),
        );
    if (isWanted === (release !== undefined)) return;
    release?.();
    release = isWanted ? desktop.input.registerShortcut('Space', () => {}) : undefined;
  };
  const updateAtCursor = () => update(desktop.displays.cursor());
  const pickers = pollWhileVisible(updateAtCursor, SPACE_POLL_INTERVAL_MS);
  if (desktop.os !== 'linux') return pickers;
  // A painter moves on to the canvas and presses Space at once, or presses it twice over the picker.
  safeInputHookOn('mouseMove', update);
  safeInputHookOn('keyUp', updateAtCursor);
  return pickers;
}
