import { forgetMoves, isAimed } from '../../kit/steadyAim';

const CONTROL = 'a, button, input, label, textarea, [role="button"], [role^="menuitem"]';
/** Each press counts: buttons made for fast pressing take one step more, and texts mark a word. */
const FAST_CONTROL = '[data-step], input, textarea';

/**
 * Browsers count clicks, but not presses, and take two of a pen that trembles for one each: these are as near to
 * each other as those of a double-click.
 */
const LONGEST_MS = 500;
const FARTHEST_PX = 8;

/**
 * A double-click does what one click does. Its second press would take back what the first one did, or hit
 * what has just moved below the pointer, which nobody aimed at. Neither has any other press an effect on that.
 */
export function guardDoubleClicks(): () => void {
  let press: PointerEvent | undefined;
  let pressed: Element | undefined;
  /** What the first click was for. */
  let aim: Element | undefined;
  let isStrayPress = false;
  /** The pressed element has come there only after the hand set out. */
  let isMissed = false;

  const isStray = (control: Element) =>
    control !== aim || (control.matches(CONTROL) && !control.matches(FAST_CONTROL));

  function onPointerDown(event: PointerEvent): void {
    const isSecond = press !== undefined && isDoubleClick(press, event);
    press = event;
    pressed = findControl(event);
    const isRepeated = isSecond && isStray(pressed);
    // Who only presses twice has not looked since.
    isMissed = !isRepeated && !isAimed(event);
    isStrayPress = isRepeated || isMissed;
    stopStrayPress(event);
  }
  function stopStrayPress(event: PointerEvent): void {
    if (isStrayPress) event.stopImmediatePropagation();
  }
  /** The focus would leave an open menu, which then closes. What can be dragged needs its press. */
  function onMouseDown(event: MouseEvent): void {
    const isDraggable = findControl(event).closest('[draggable="true"]') !== null;
    if (isStrayPress && !isDraggable) event.preventDefault();
  }
  function onClick(event: MouseEvent): void {
    // Clicks by keyboard have no count.
    if (event.detail === 0) return;
    if (event.detail === 1 && !isStrayPress) aim = pressed;
    else if (isMissed || isStray(findControl(event))) {
      event.preventDefault();
      event.stopImmediatePropagation();
    }
  }

  // Nobody has seen this page yet.
  forgetMoves();
  const controller = new AbortController();
  const options = { capture: true, signal: controller.signal };
  // Menus open and close with the press itself, and choose when the pointer is let go.
  addEventListener('pointerdown', onPointerDown, options);
  addEventListener('pointerup', stopStrayPress, options);
  addEventListener('mousedown', onMouseDown, options);
  addEventListener('click', onClick, options);
  return () => controller.abort();
}

function findControl({ target }: Event): Element {
  const element = target as Element;
  return element.closest(CONTROL) ?? element;
}

function isDoubleClick(first: PointerEvent, second: PointerEvent): boolean {
  const distance = Math.hypot(second.clientX - first.clientX, second.clientY - first.clientY);
  const isFast = second.timeStamp - first.timeStamp < LONGEST_MS;
  return second.button === first.button && isFast && distance < FARTHEST_PX;
}
