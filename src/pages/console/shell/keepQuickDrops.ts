import { DRAG_END_SIGNAL_KEY, type DragEnd } from '../../../common/dragEnd';
import { isSamePoint, type Point } from '../../../common/geometry';
import { readSharedValue } from '../../kit/readSharedValue';

/**
 * A quick hand lets go before the browser has heard from the page that anything can be dropped there. It then
 * tells of no drop, as after Escape. The main process knows which of them it was.
 */
export function keepQuickDrops(): () => void {
  /** With the place where the page last heard of it. */
  let drag: { point?: Point } | undefined;

  function onDragMove({ clientX: x, clientY: y }: DragEvent): void {
    if (drag) drag.point = { x, y };
  }
  async function onDragEnd(event: DragEvent): Promise<void> {
    const { clientX: x, clientY: y, target } = event;
    const ended = drag;
    drag = undefined;
    // Another window lay above the page where it has not heard of the drag.
    if (!ended || (ended.point && !isSamePoint(ended.point, { x, y }))) return;
    event.stopImmediatePropagation();

    const end = (await readSharedValue(DRAG_END_SIGNAL_KEY)) as DragEnd;
    const below = end === 'released' ? document.elementFromPoint(x, y) : null;
    const init = { bubbles: true, cancelable: true, clientX: x, clientY: y };
    for (const type of below ? ['dragover', 'drop'] : ['dragend']) {
      (below ?? target)?.dispatchEvent(new DragEvent(type, init));
    }
  }

  const controller = new AbortController();
  const options = { capture: true, signal: controller.signal };
  addEventListener('dragstart', () => (drag = {}), options);
  addEventListener('dragenter', onDragMove, options);
  addEventListener('dragover', onDragMove, options);
  addEventListener('drop', () => (drag = undefined), options);
  addEventListener('dragend', onDragEnd, options);
  return () => controller.abort();
}
