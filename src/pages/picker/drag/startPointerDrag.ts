import { setPointerDragActive } from '../pointer/pointerDragFlag';
import { getColorPickPointerActivationConstraint } from './dragActivation';
import {
  type DragMonitor,
  type DragSource,
  type DragUpdate,
  dispatchDragCancel,
  dispatchDragEnd,
  dispatchDragStart,
  dispatchDragUpdate,
  type PointerInput,
  registerMonitor,
} from './dragSession';

let cancelPress: (() => void) | undefined;

/** Ends the running drag without a drop, and keeps a press from becoming one. */
export function cancelActiveDrag(): void {
  cancelPress?.();
}

/**
 * Follows a press until its release, and makes a drag of it as soon as it has gone far enough. `own`
 * hears of this drag alone, also when the component that was pressed is gone by then. The way counts from
 * the press, or from where the hand was held since.
 */
export function startPointerDrag(
  press: PointerEvent,
  source: DragSource,
  own: DragMonitor,
  { clientX, clientY }: PointerInput = press,
): void {
  const { pointerId, pointerType } = press;
  // A second finger drags nothing.
  if (press.button !== 0 || !(press.isPrimary || pointerType === 'pen')) return;
  cancelActiveDrag();

  const activation = getColorPickPointerActivationConstraint(source.element, pointerType);
  const initial = { input: { clientX, clientY } };
  let drag: DragUpdate = { source, location: { initial, current: initial } };
  let forgetOwn: (() => void) | undefined;
  let holdTimer: ReturnType<typeof setTimeout> | undefined;

  function activate(): void {
    clearTimeout(holdTimer);
    forgetOwn = registerMonitor({ current: own });
    // The page then hears of the pen also outside its window.
    if (pointerType === 'pen') capturePointer(pointerId);
    setPointerDragActive(true);
    dispatchDragStart(drag);
  }

  function finish(dispatch: () => void): void {
    cancelPress = undefined;
    listening.abort();
    clearTimeout(holdTimer);
    if (!forgetOwn) return;
    releasePointer(pointerId);
    setPointerDragActive(false);
    dispatch();
    forgetOwn();
  }

  const cancel = () => finish(() => dispatchDragCancel(source));
  const isOfThisPress = (event: PointerEvent) => event.isPrimary || event.pointerId === pointerId;
  const locate = ({ clientX, clientY }: PointerEvent) => {
    drag = { source, location: { initial, current: { input: { clientX, clientY } } } };
  };

  const listening = new AbortController();
  const listen = <Type extends keyof WindowEventMap>(
    type: Type,
    listener: (event: WindowEventMap[Type]) => void,
  ) => window.addEventListener(type, listener, { capture: true, signal: listening.signal });

  listen('pointermove', event => {
    if (!isOfThisPress(event)) return;
    if (!forgetOwn) {
      const distance = Math.hypot(event.clientX - clientX, event.clientY - clientY);
      if (activation && distance <= activation.distance) return;
      activate();
    }
    locate(event);
    dispatchDragUpdate(drag);
  });
  listen('pointerup', event => {
    if (!isOfThisPress(event)) return;
    locate(event);
    finish(() => dispatchDragEnd(drag));
  });
  listen('pointercancel', event => event.pointerId === pointerId && cancel());
  listen('keydown', event => event.key === 'Escape' && cancel());
  listen('selectstart', event => event.preventDefault());
  // The browser's own drag or menu would take the pointer away.
  listen('dragstart', event => event.preventDefault());
  listen('contextmenu', event => event.preventDefault());

  cancelPress = cancel;
  if (!activation) {
    press.preventDefault();
    activate();
  } else if (activation.holdMs) {
    holdTimer = setTimeout(activate, activation.holdMs);
  }
}

function capturePointer(pointerId: number): void {
  try {
    document.body.setPointerCapture(pointerId);
  } catch {
    // The pen has left already.
  }
}

function releasePointer(pointerId: number): void {
  if (document.body.hasPointerCapture(pointerId)) document.body.releasePointerCapture(pointerId);
}
