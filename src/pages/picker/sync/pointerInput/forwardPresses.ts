/*
 * Listens on the whole page and posts MouseDown, MouseMove and MouseUp for the components, while
 * telling the hover reporter whether the pointer is there. The captured press is the shared state:
 * press sets it, and release clears it at the end of the pointer, at the start of a component's
 * drag, at a release seen by the main process or when the window hides. While it is set, that
 * pointer is followed wherever it goes; without it, moves count if the window is hovered or a pen
 * is over a control.
 */
import { isPenInContact, isPenPointer } from '../../pointer/penPointer';
import {
  findColorPickerControlFromPoint,
  isHeaderControlAtPoint,
  isNativePointerAtPoint,
  isNativePointerTarget,
  isPointerStillInsideDocument,
} from '../../pointer/pickerElements';
import { isPointerDragActive } from '../../pointer/pointerDragFlag';
import { shouldBeginColorPickPointerSession } from '../../pointer/pointerSession';
import { mouseHover } from '../../state/window/windowState';
import { pickerWindow } from '../pickerWindow';
import type { PointerHoverReporter } from './createPointerHoverReporter';
import { postColorPickMouseMessage } from './postMouseMessage';

/**
 * Turns what mouse and pen do on the page into mouse messages, and keeps a pressed control in hand
 * until its release. Returns the function that ends it.
 */
export function forwardPresses(hover: PointerHoverReporter): () => void {
  /** The press that a control follows. */
  let captured: { pointerId: number; control: Element } | undefined;

  // The press is forgotten first, so it ends even if the browser has already dropped the capture.
  // The check before the call is needed because releasePointerCapture throws for a pointer that is
  // no longer active.
  function release(): void {
    const { pointerId, control } = captured ?? {};
    captured = undefined;
    if (pointerId === undefined || !control?.hasPointerCapture(pointerId)) return;
    control.releasePointerCapture(pointerId);
  }

  // A pen can get here from its pointerdown and again from its moves; the same pointer id returns
  // at once, so one touch gives one MouseDown.
  function press(event: PointerEvent, reason: string): void {
    if (captured?.pointerId === event.pointerId) return;
    const { pointerId, clientX: x, clientY: y } = event;
    const control = findColorPickerControlFromPoint(x, y);
    if (!control) return;
    release();
    // Set before the capture is tried, so that a failed capture still leaves a press for MouseUp
    // to end.
    captured = { pointerId, control };
    try {
      control.setPointerCapture(pointerId);
    } catch {
      // The pointer is gone already; its release still comes.
    }
    if (isPenPointer(event)) event.preventDefault();
    postColorPickMouseMessage('MouseDown', x, y, reason);
  }

  const isOnNativePointer = ({ target, clientX, clientY }: PointerEvent) =>
    isNativePointerTarget(target) || isNativePointerAtPoint(clientX, clientY);

  /** A pointer whose moves and release the components want to hear of. */
  function isTracked(event: PointerEvent): boolean {
    // Asked first, so a press that began on a control is still followed when it passes over a
    // native part.
    if (captured?.pointerId === event.pointerId) return true;
    if (isOnNativePointer(event)) return false;
    const isPenOverControl = () =>
      isPenPointer(event) && findColorPickerControlFromPoint(event.clientX, event.clientY) !== null;
    return mouseHover.peek() || isPenOverControl();
  }

  function onPointerDown(event: PointerEvent): void {
    // Presses of other buttons, such as the right one with number 2, start nothing.
    if (event.button !== 0) return;
    hover.report(true, 'pointer-down');
    const isNativePointer = isOnNativePointer(event);
    if (isNativePointer) release();
    const control = findColorPickerControlFromPoint(event.clientX, event.clientY);
    const { button } = event;
    const hasColorPickerControl = control !== null;
    if (shouldBeginColorPickPointerSession({ button, hasColorPickerControl, isNativePointer })) {
      press(event, 'pointer-down');
    }
  }

  function onPointerMove(event: PointerEvent): void {
    hover.report(true, 'pointermove');
    const { clientX: x, clientY: y } = event;
    const isDragging = isPointerDragActive();
    // The component follows the pointer itself from here on, so the press is dropped without a
    // MouseUp.
    if (isDragging) release();
    // A pen may touch down without a press of its own.
    const isPenTouch =
      !isDragging &&
      !captured &&
      isPenInContact(event) &&
      !isOnNativePointer(event) &&
      !isHeaderControlAtPoint(x, y);
    // If a control was found, the pen is now captured, and this same event also posts a MouseMove
    // right after the MouseDown.
    if (isPenTouch) press(event, 'pointermove');
    if (isTracked(event) || isHeaderControlAtPoint(x, y)) {
      postColorPickMouseMessage('MouseMove', x, y, 'pointermove');
    }
  }

  function onPointerEnd(event: PointerEvent): void {
    const isCanceled = event.type === 'pointercancel';
    const isCaptured = captured?.pointerId === event.pointerId;
    // Worked out before release clears the press. A cancel is heard for the captured pointer
    // alone; a plain release also for a tracked pointer that pressed no control.
    const isHeard = isCaptured || (!isCanceled && isTracked(event));
    if (isCaptured) release();
    if (isHeard) postColorPickMouseMessage('MouseUp', event.clientX, event.clientY, event.type);
    if (isCanceled && isPenPointer(event)) hover.report(false, event.type);
  }

  /** The release came to the main process, or never will. */
  function endPress(x: number, y: number, reason: string): void {
    // Without a press nothing is posted, so a second ending cannot give a second MouseUp.
    if (!captured) return;
    release();
    postColorPickMouseMessage('MouseUp', x, y, reason);
  }

  const listeners = new AbortController();
  const options = { signal: listeners.signal };
  const page = document.documentElement;
  page.addEventListener('pointerenter', () => hover.report(true, 'pointer-enter'), options);
  page.addEventListener(
    'pointerleave',
    ({ relatedTarget }) => {
      if (!isPointerStillInsideDocument(relatedTarget)) hover.report(false, 'pointer-leave');
    },
    options,
  );
  addEventListener('pointerdown', onPointerDown, options);
  addEventListener('pointermove', onPointerMove, options);
  addEventListener('pointerup', onPointerEnd, options);
  addEventListener('pointercancel', onPointerEnd, options);
  const stopSyntheticUp = pickerWindow().onSyntheticPointerUp(({ clientX: x, clientY: y }) => {
    // It may overtake the last moves of the pointer.
    if (captured) postColorPickMouseMessage('MouseMove', x, y, 'synthetic-pointer-up');
    endPress(x, y, 'synthetic-pointer-up');
  });
  // There is no position to pass on, hence 0,0. A pointercancel sent for the same hide may come
  // before or after this: whichever is first clears the press, and the other posts nothing.
  const stopWillHide = pickerWindow().onWindowWillHide(() => endPress(0, 0, 'window-will-hide'));
  // Stopping gives back a held capture but posts no MouseUp.
  return () => {
    listeners.abort();
    stopSyntheticUp();
    stopWillHide();
    release();
  };
}
