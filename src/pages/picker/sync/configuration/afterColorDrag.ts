import { pointerDragActiveSignal } from '../../state/colors/echoGuard';

const waiting: (() => void)[] = [];

/** At once, or when the user lets go: another size or tab would change the colour under the hand. */
export function afterColorDrag(action: () => void): void {
  if (!pointerDragActiveSignal.peek()) {
    action();
    return;
  }
  waiting.push(action);
  if (waiting.length > 1) return;
  const stop = pointerDragActiveSignal.subscribe(isDragging => {
    if (isDragging) return;
    queueMicrotask(stop);
    for (const next of waiting.splice(0)) next();
  });
}
