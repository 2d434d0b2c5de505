import type { Rectangle } from '../../../common/geometry';
import { desktop } from '../../../desktop/current';
import type { DesktopWindow } from '../../../desktop/desktop';
import { markPortalParentLayoutAnimation } from '../../portal/portalNotices';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { createAnimationEnd, type WindowAnimation } from '../window/animation';
import { ensureWindowAlwaysOnTop, setWindowBounds } from '../window/bounds';
import { beginProgrammaticWindowMove, endProgrammaticWindowMove, noteOwnPlacing } from './ownMoves';

/** macOS moves a window by itself, more smoothly than a program can. */
export function nativeAnimationOf(
  window: DesktopWindow,
): Pick<WindowAnimation, 'applyNativeAnimation'> {
  if (desktop.os !== 'darwin') return {};
  return { applyNativeAnimation: bounds => setWindowBounds(window, bounds, true) };
}

/**
 * Animates a window as one move of the system's own. Whatever moves the window next cancels it through
 * `cancelLayoutAnimation`.
 */
export function runAnimatedWindowMove(
  entry: ColorPickWindowEntry,
  move: {
    to: Rectangle;
    /** Starts the animation; answers how to stop it. */
    start: (frames: { apply(frame: Rectangle): void; onComplete(): void }) => () => void;
    /** At the end of either kind, while the window lives. */
    onEnd?: () => void;
    onSettled?: (bounds: Rectangle) => void;
    onCancelled?: () => void;
  },
): void {
  const { window } = entry;
  beginProgrammaticWindowMove(entry);
  markPortalParentLayoutAnimation(window, true);

  const settlement = createAnimationEnd({
    cleanup() {
      entry.cancelLayoutAnimation = undefined;
      markPortalParentLayoutAnimation(window, false);
      if (!window.isDestroyed()) {
        move.onEnd?.();
        ensureWindowAlwaysOnTop(window);
      }
      endProgrammaticWindowMove(entry);
    },
    onSettled(bounds) {
      noteOwnPlacing(entry);
      move.onSettled?.(bounds);
    },
  });
  let stop = () => {};
  entry.cancelLayoutAnimation = stay => {
    stop();
    setWindowBounds(window, { ...move.to, ...stay });
    settlement.cancel();
    if (!window.isDestroyed()) move.onCancelled?.();
  };
  stop = move.start({
    apply: frame => setWindowBounds(window, frame),
    onComplete() {
      if (window.isDestroyed()) settlement.cancel();
      else settlement.complete(window.getBounds());
    },
  });
}
