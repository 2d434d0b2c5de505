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

  // On a busy machine the press itself and word of it may come far apart, in any order.
  /** The last press that reached the page and of which no word has come. */
  let realPress: PressAt | null = null;
  let lastReplay: PressAt | null = null;
  /** The present press has been replayed already. */
  let isRepeated = false;

  const press = (point: ColorPickClientPoint) => {
    pendingDown = undefined;
    const now = performance.now();
    const hasArrived =
      realPress !== null &&
      now - realPress.at <= SYNTHETIC_UP_WINDOW_MS &&
      isSamePlace(realPress, point);
    realPress = null;
    if (!hasArrived && now - lastDownAt >= REAL_DOWN_GUARD_MS) {
      const target = document.elementFromPoint(point.clientX, point.clientY);
      if (!isColorPickerInteractiveTarget(target) && !target?.closest(EDGE_SELECTOR)) return;
      replayedAt = now;
      lastReplay = { ...point, at: now };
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
    // Word of the release may overtake the last moves before it.
    dispatchPointer('pointermove', point, target);
    dispatchPointer('pointerup', point, target);
    lastUpAt = now;
    if (!target) return;
    if (target.hasPointerCapture(POINTER_ID)) target.releasePointerCapture(POINTER_ID);
    const mouse = { ...eventInit(point), button: 0 };
    target.dispatchEvent(new MouseEvent('mouseup', mouse));
    if (isReplayed) target.dispatchEvent(new MouseEvent('click', mouse));
  };

  const takeDown = (event: PointerEvent) => {
    const { isTrusted, timeStamp, clientX, clientY } = event;
    if (isTrusted) {
      isRepeated =
        lastReplay !== null && timeStamp < lastReplay.at && isSamePlace(event, lastReplay);
      if (isRepeated) lastReplay = null;
      else realPress = { clientX, clientY, at: timeStamp };
    }
    if (!isRepeated) lastDownAt = performance.now();
  };
  const takeUp = () => {
    if (!isRepeated) lastUpAt = performance.now();
  };
  const dropRepeated = (event: Event) => {
    if (!isRepeated || !event.isTrusted) return;
    event.stopImmediatePropagation();
    event.preventDefault();
  };
  const listeners = new AbortController();
  const options = { capture: true, signal: listeners.signal };
  addEventListener('pointerdown', takeDown, options);
  addEventListener('pointerup', takeUp, options);
  addEventListener('pointercancel', takeUp, options);
  for (const type of ['pointerdown', 'mousedown', 'pointerup', 'mouseup', 'click']) {
    addEventListener(type, dropRepeated, options);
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

interface PressAt extends ColorPickClientPoint {
  /** On the clock of events. */
  at: number;
}

function isSamePlace(a: ColorPickClientPoint, b: ColorPickClientPoint): boolean {
  return Math.abs(a.clientX - b.clientX) <= 1 && Math.abs(a.clientY - b.clientY) <= 1;
}

function eventInit({ clientX, clientY }: ColorPickClientPoint): MouseEventInit {
  return { bubbles: true, cancelable: true, composed: true, view: window, clientX, clientY };
}

function dispatchPointer(
  type: 'pointerdown' | 'pointermove' | 'pointerup',
  point: ColorPickClientPoint,
  target: Element | null,
): void {
  const isDown = type !== 'pointerup';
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
