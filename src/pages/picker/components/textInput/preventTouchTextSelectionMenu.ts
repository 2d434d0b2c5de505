type Press = Pick<PointerEvent, 'button' | 'pointerType' | 'preventDefault'>;

/** Pens and fingers that are held on a text field would bring up the system's menu for selections. */
export function preventTouchTextSelectionMenu(event: Press): void {
  const { button, pointerType } = event;
  if (button === 0 && (pointerType === 'pen' || pointerType === 'touch')) event.preventDefault();
}
