/**
 * Follows the pointer of a press, also outside `element`, until it is released, cancelled or the
 * window loses the focus. Returns a function that ends it before.
 */
export function followPress(
  press: PointerEvent,
  element: HTMLElement,
  { onMove, onEnd }: { onMove: (clientX: number) => void; onEnd: () => void },
): () => void {
  const { pointerId } = press;
  const listening = new AbortController();
  const { signal } = listening;

  function end(): void {
    if (signal.aborted) return;
    listening.abort();
    if (element.hasPointerCapture(pointerId)) element.releasePointerCapture(pointerId);
    onEnd();
  }
  const ofPress = (listener: (event: PointerEvent) => void) => (event: PointerEvent) => {
    if (event.pointerId === pointerId) listener(event);
  };

  try {
    element.setPointerCapture(pointerId);
  } catch {
    // The pointer has left already; what the window sees of it still counts.
  }
  window.addEventListener(
    'pointermove',
    ofPress(event => onMove(event.clientX)),
    { signal },
  );
  window.addEventListener('pointerup', ofPress(end), { signal });
  window.addEventListener('pointercancel', ofPress(end), { signal });
  window.addEventListener('blur', end, { signal });
  return end;
}
