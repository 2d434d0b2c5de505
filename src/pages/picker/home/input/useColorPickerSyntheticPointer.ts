import { useEffect } from 'react';
import type { ColorPickClientPoint } from '../../../../common/picker/windowRecords';
import {
  REAL_DOWN_GUARD_MS,
  SYNTHETIC_DISPATCH_DELAY_MS,
  SYNTHETIC_UP_WINDOW_MS,
} from '../../pointer/inputTimings';
import { isColorPickerInteractiveTarget } from '../../pointer/pickerElements';
import { pickerWindow } from '../../sync/pickerWindow';

const POINTER_ID = 1;
/** The edges by which the panel is resized. */
const EDGE_SELECTOR = '[data-color-picker-edge-resize]';

/**
 * A press on a window that lets the mouse through goes to the application beneath. The main process has
 * seen it all the same, and here it is replayed on the control under it.
 */
export function useColorPickerSyntheticPointer(): void {
  useEffect(replayPresses, []);
}

function replayPresses(): () => void {
  let lastDownAt = Number.NEGATIVE_INFINITY;
  let lastUpAt = Number.NEGATIVE_INFINITY;
  /** Null when no replayed press waits for its release. */
  let replayedAt: number | null = null;
  let pendingDown: ReturnType<typeof setTimeout> | undefined;
  let pendingUp: ColorPickClientPoint | null = null;

  const press = (point: ColorPickClientPoint) => {
    pendingDown = undefined;
    const now = performance.now();
    if (now - lastDownAt >= REAL_DOWN_GUARD_MS) {
      const target = document.elementFromPoint(point.clientX, point.clientY);
      if (!isColorPickerInteractiveTarget(target) && !target?.closest(EDGE_SELECTOR)) return;
      replayedAt = now;
      dispatchPointer('pointerdown', point, target);
      // Listeners have taken it for a real press; it must not count as a later one.
      lastDownAt = now;
    }
    const up = pendingUp;
    pendingUp = null;
    if (up) release(up);
  };

  const release = (point: ColorPickClientPoint) => {
    const now = performance.now();
    const isReplayed =
      replayedAt !== null && now - replayedAt <= SYNTHETIC_UP_WINDOW_MS && lastDownAt <= replayedAt;
    if (!isReplayed && lastDownAt <= lastUpAt) return;
    replayedAt = null;
    const target = document.elementFromPoint(point.clientX, point.clientY);
    dispatchPointer('pointerup', point, target);
    lastUpAt = now;
    if (!target) return;
    if (target.hasPointerCapture(POINTER_ID)) target.releasePointerCapture(POINTER_ID);
    const mouse = { ...eventInit(point), button: 0 };
    target.dispatchEvent(new MouseEvent('mouseup', mouse));
    if (isReplayed) target.dispatchEvent(new MouseEvent('click', mouse));
  };

  const listeners = new AbortController();
  const options = { capture: true, passive: true, signal: listeners.signal };
  addEventListener(
    'pointerdown',
    () => {
      lastDownAt = performance.now();
    },
    options,
  );
  for (const type of ['pointerup', 'pointercancel']) {
    addEventListener(
      type,
      () => {
        lastUpAt = performance.now();
      },
      options,
    );
  }
  const stopDown = pickerWindow().onSyntheticPointerDown(point => {
    clearTimeout(pendingDown);
    pendingUp = null;
    pendingDown = setTimeout(() => press(point), SYNTHETIC_DISPATCH_DELAY_MS);
  });
  const stopUp = pickerWindow().onSyntheticPointerUp(point => {
    if (pendingDown === undefined) release(point);
    else pendingUp = point;
  });
  return () => {
    clearTimeout(pendingDown);
    listeners.abort();
    stopDown();
    stopUp();
  };
}

function eventInit({ clientX, clientY }: ColorPickClientPoint): MouseEventInit {
  return { bubbles: true, cancelable: true, composed: true, view: window, clientX, clientY };
}

function dispatchPointer(
  type: 'pointerdown' | 'pointerup',
  point: ColorPickClientPoint,
  target: Element | null,
): void {
  const isDown = type === 'pointerdown';
  target?.dispatchEvent(
    new PointerEvent(type, {
      ...eventInit(point),
      pointerId: POINTER_ID,
      pointerType: 'mouse',
      isPrimary: true,
      button: 0,
      buttons: isDown ? 1 : 0,
      pressure: isDown ? 0.5 : 0,
    }),
  );
}
