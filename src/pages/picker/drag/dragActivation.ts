/** What a pen can also tap: its drag waits for a movement, also under a pen. */
const TAPPED_BY_PEN_SELECTOR = [
  '[data-color-picker-history-dot]',
  '[data-color-picker-swatch-card-dot]',
  '[data-color-picker-color-slot]',
  '[data-color-picker-swatch-manage-card]',
].join();

/** When a press becomes a drag: once it has moved that far, or been held that long. */
interface DragActivation {
  distance: number;
  holdMs?: number;
}

const POINTER_DRAG_ACTIVATION_DISTANCE = 5;
const HISTORY_HOLD_ACTIVATION_DELAY_MS = 200;

/** Pens drag at once: a tablet reports their first movements late. */
function shouldActivateColorPickPenDragImmediately(element: Element): boolean {
  return !element.matches(TAPPED_BY_PEN_SELECTOR);
}

/** Nothing when the press itself starts the drag. */
export function getColorPickPointerActivationConstraint(
  element: Element,
  pointerType: string,
): DragActivation | undefined {
  if (pointerType === 'pen' && shouldActivateColorPickPenDragImmediately(element)) return undefined;
  const distance = POINTER_DRAG_ACTIVATION_DISTANCE;
  return element.matches('[data-color-picker-history-dot]')
    ? { distance, holdMs: HISTORY_HOLD_ACTIVATION_DELAY_MS }
    : { distance };
}
