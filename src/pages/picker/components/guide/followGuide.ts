import { effect } from '@preact/signals-react';
import { showWheelGuide } from '../../state/window/pickerSettings';
import { mouseHover, windowMoving } from '../../state/window/windowState';
import { pickerWindow } from '../../sync/pickerWindow';

/** A pointer that only passes by neither brings up the guide nor takes it away. */
export const GUIDE_HOVER_DELAY_MS = 200;

/**
 * Shows the guide while it is wanted and the pointer rests on the picker. `show` answers when the guide
 * is gone again. While the window moves, everything stays as it is. Returns the function that ends this.
 */
export function followGuide({
  show,
  hide,
}: {
  show: (isStillWanted: () => Promise<boolean>) => Promise<unknown>;
  hide: () => void;
}): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  /** The show that counts; none while the guide is hidden. */
  let shown: symbol | undefined;

  async function isWantedHere(): Promise<boolean> {
    const isInside = windowMoving.peek() || (await pickerWindow().getMouseHover());
    return isInside && showWheelGuide.peek() === true;
  }
  /** What has changed meanwhile is still looked at. */
  function end(): void {
    if (!shown) return;
    shown = undefined;
    hide();
  }
  function lookSoon(): void {
    clearTimeout(timer);
    timer = setTimeout(look, GUIDE_HOVER_DELAY_MS);
  }
  /** Nobody tells when a pointer leaves that was not announced. */
  async function watchUnannounced(own: symbol): Promise<void> {
    while (shown === own && !mouseHover.peek()) {
      if (!(await isWantedHere())) lookSoon();
      await new Promise(resolve => setTimeout(resolve, GUIDE_HOVER_DELAY_MS));
    }
  }
  async function look(): Promise<void> {
    const isWanted = await isWantedHere();
    if (windowMoving.peek()) return;
    if (!isWanted) return end();
    if (shown) return;
    const own = Symbol('guide');
    shown = own;
    void watchUnannounced(own);
    await show(async () => (await isWantedHere()) && shown === own);
    if (shown === own) shown = undefined;
  }

  const stop = effect(() => {
    const isWanted = showWheelGuide.value === true;
    const isMoving = windowMoving.value;
    // Read for its changes alone: the main process knows better where the pointer is by then.
    mouseHover.value;
    clearTimeout(timer);
    if (!isWanted) end();
    else if (!isMoving) lookSoon();
  });
  return () => {
    stop();
    clearTimeout(timer);
    end();
  };
}
