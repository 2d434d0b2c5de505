import { useEffect } from 'react';
import type { ColorPickClientPoint } from '../../../../common/picker/windowRecords';
import { areWindowsCut } from '../../../kit/platform';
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
export function useColorPickerSyntheticPointer(hearsOfAllPresses = areWindowsCut): void {
  useEffect(() => replayPresses(hearsOfAllPresses), [hearsOfAllPresses]);
}

/** Else only of those that seem to have passed the page by. */
function replayPresses(hearsOfAllPresses: boolean): () => void {
  /** Word that comes later is of another press, also at the same place. */
  const latestWordMs = hearsOfAllPresses ? SYNTHETIC_UP_WINDOW_MS : REAL_DOWN_GUARD_MS;
  // The last that the page has seen, also of what was replayed.
  let lastDownAt = Number.NEGATIVE_INFINITY;
  let lastUpAt = Number.NEGATIVE_INFINITY;
  /** When the replayed press was made that waits for its release. */
  let replayedAt: number | null = null;

  // Word of a press waits a little for the press itself, and word of its release along with it.
  let waitingDown: { place: Place; timer: ReturnType<typeof setTimeout> } | undefined;
  let waitingUp: ColorPickClientPoint | null = null;

  // On a busy machine the press itself and word of it may come far apart, in any order.
  /** Those that reached the page and of which no word has come, oldest first. */
  let pressesWithoutWord: PressAt[] = [];
  /** The last replayed press, which itself may still reach the page. */
  let replayWithoutPress: PressAt | null = null;
  /** The present press has been replayed already. */
  let isRepeated = false;

  const forgetOldPresses = () => {
    const oldest = performance.now() - latestWordMs;
    pressesWithoutWord = pressesWithoutWord.filter(({ at }) => at >= oldest);
  };
  /** Whether the press of which this is word has reached the page. */
  const matchWithPress = (place: Place): boolean => {
    forgetOldPresses();
    const index = pressesWithoutWord.findIndex(press => isSamePlace(press, place));
    // Word comes in the order of the presses.
    pressesWithoutWord = pressesWithoutWord.slice(index + 1);
    return index >= 0;
  };

  const takeWordOfDown = (place: Place) => {
    waitingDown = undefined;
    const now = performance.now();
    if (!matchWithPress(place) && now - lastDownAt >= REAL_DOWN_GUARD_MS) {
      const target = document.elementFromPoint(place.clientX, place.clientY);
      if (!isColorPickerInteractiveTarget(target) && !target?.closest(EDGE_SELECTOR)) return;
      replayedAt = now;
      replayWithoutPress = { ...place, at: now };
      dispatchPointer('pointerdown', place, target);
      // Listeners have taken it for a real press; it must not count as a later one.
      lastDownAt = now;
    }
    const up = waitingUp;
    waitingUp = null;
    if (up) takeWordOfUp(up);
  };

  const takeWordOfUp = (point: ColorPickClientPoint) => {
    const now = performance.now();
    const isReplayed =
      replayedAt !== null && now - replayedAt <= SYNTHETIC_UP_WINDOW_MS && lastDownAt <= replayedAt;
    const isAwaited = isReplayed || lastDownAt > lastUpAt;
    if (!isAwaited) return;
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

  const noteDown = (event: PointerEvent) => {
    const { isTrusted, timeStamp } = event;
    if (isTrusted) {
      const place = findPlace(event);
      isRepeated =
        replayWithoutPress !== null &&
        timeStamp < replayWithoutPress.at &&
        isSamePlace(place, replayWithoutPress);
      if (isRepeated) replayWithoutPress = null;
      else {
        forgetOldPresses();
        pressesWithoutWord.push({ ...place, at: timeStamp });
      }
    }
    if (!isRepeated) lastDownAt = performance.now();
  };
  const noteUp = () => {
    if (!isRepeated) lastUpAt = performance.now();
  };
  const dropRepeated = (event: Event) => {
    if (!isRepeated || !event.isTrusted) return;
    event.stopImmediatePropagation();
    event.preventDefault();
  };
  const listeners = new AbortController();
  const options = { capture: true, signal: listeners.signal };
  addEventListener('pointerdown', noteDown, options);
  addEventListener('pointerup', noteUp, options);
  addEventListener('pointercancel', noteUp, options);
  for (const type of ['pointerdown', 'mousedown', 'pointerup', 'mouseup', 'click']) {
    addEventListener(type, dropRepeated, options);
  }
  const stopDown = pickerWindow().onSyntheticPointerDown(point => {
    if (waitingDown) {
      clearTimeout(waitingDown.timer);
      matchWithPress(waitingDown.place);
    }
    waitingUp = null;
    const place = findPlace(point);
    const timer = setTimeout(takeWordOfDown, SYNTHETIC_DISPATCH_DELAY_MS, place);
    waitingDown = { place, timer };
  });
  const stopUp = pickerWindow().onSyntheticPointerUp(point => {
    if (!waitingDown) takeWordOfUp(point);
    else waitingUp = point;
  });
  return () => {
    clearTimeout(waitingDown?.timer);
    listeners.abort();
    stopDown();
    stopUp();
  };
}

/** In the window, and on the screen as far as the page knows where its window stands. */
interface Place extends ColorPickClientPoint {
  screenX: number;
  screenY: number;
}

interface PressAt extends Place {
  /** On the clock of events. */
  at: number;
}

function findPlace({ clientX, clientY }: ColorPickClientPoint): Place {
  const { screenX, screenY } = window;
  return { clientX, clientY, screenX: screenX + clientX, screenY: screenY + clientY };
}

/**
 * A press that drags the window has moved it before word of that press comes. And a press can come before the
 * page knows where its window has gone.
 */
function isSamePlace(a: Place, b: Place): boolean {
  const isNear = (one: number, other: number) => Math.abs(one - other) <= 1;
  return (
    (isNear(a.clientX, b.clientX) && isNear(a.clientY, b.clientY)) ||
    (isNear(a.screenX, b.screenX) && isNear(a.screenY, b.screenY))
  );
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
