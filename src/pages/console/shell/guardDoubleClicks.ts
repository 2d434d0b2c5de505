const CONTROL = 'a, button, input, label, textarea, [role^="menuitem"]';
/** The second press of a double-click would take back what the first one did. */
const SWITCH = '[aria-pressed], [aria-expanded], [data-swap]';

/**
 * A double-click does what one click does. Its second press may hit what has just moved below the
 * pointer, which nobody aimed at. Buttons that stay where they are can be pressed as fast as one likes.
 */
export function guardDoubleClicks(): () => void {
  let aim: Element | undefined;
  let isStray = false;

  function onMouseDown({ detail, target }: MouseEvent): void {
    const element = target as Element;
    const control = element.closest(CONTROL) ?? element;
    if (detail < 2) aim = control;
    isStray = detail > 1 && (control !== aim || control.matches(SWITCH));
  }
  function onClick(event: MouseEvent): void {
    // Clicks by keyboard have no count.
    if (!isStray || event.detail === 0) return;
    event.preventDefault();
    event.stopPropagation();
  }

  addEventListener('mousedown', onMouseDown, true);
  addEventListener('click', onClick, true);
  return () => {
    removeEventListener('mousedown', onMouseDown, true);
    removeEventListener('click', onClick, true);
  };
}
