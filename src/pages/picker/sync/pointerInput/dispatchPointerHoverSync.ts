/** The cursor got here without the page seeing it move: a synthetic move wakes the hover effects. */
export function dispatchColorPickerPointerHoverSync(x: number, y: number): void {
  document.elementFromPoint(x, y)?.dispatchEvent(
    new PointerEvent('pointermove', {
      bubbles: true,
      cancelable: true,
      composed: true,
      clientX: x,
      clientY: y,
      buttons: 0,
      pointerId: 1,
      pointerType: 'mouse',
      isPrimary: true,
    }),
  );
}
