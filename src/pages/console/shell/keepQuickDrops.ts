import type { Point } from '../../../common/geometry';
import { LAST_PRESS_SIGNAL_KEY, type LastPress } from '../../../common/lastPress';
import { readSharedValue } from '../../kit/readSharedValue';

/**
 * A quick hand lets go before the browser has heard from the page that anything can be dropped there. It then
 * tells of no drop, as after Escape, and of the place where the pointer is by then. The main process knows
 * which of them it was, and where.
 */
export function keepQuickDrops(): () => void {
  /** Where it began, and where the page last heard of it. */
  let drag: { start: Point; last?: Point } | undefined;

  function onDragStart({ clientX: x, clientY: y }: DragEvent): void {
    drag = { start: { x, y } };
  }
  function onDragMove({ clientX: x, clientY: y }: DragEvent): void {
    if (drag) drag.last = { x, y };
  }
  async function onDragEnd(event: DragEvent): Promise<void> {
    const ended = drag;
    drag = undefined;
    if (!ended) return;
    event.stopImmediatePropagation();

    const drop = await findDrop(ended.start);
    // Another window lay above the page where it has not heard of the drag.
    const isHere = drop && (!ended.last || isNear(ended.last, drop));
    const below = isHere ? document.elementFromPoint(drop.x, drop.y) : null;
    const { x, y } = below && drop ? drop : { x: event.clientX, y: event.clientY };
    const init = { bubbles: true, cancelable: true, clientX: x, clientY: y };
    for (const type of below ? ['dragover', 'drop'] : ['dragend']) {
      (below ?? event.target)?.dispatchEvent(new DragEvent(type, init));
    }
  }

  const controller = new AbortController();
  const options = { capture: true, signal: controller.signal };
  addEventListener('dragstart', onDragStart, options);
  addEventListener('dragenter', onDragMove, options);
  addEventListener('dragover', onDragMove, options);
  addEventListener('drop', () => (drag = undefined), options);
  addEventListener('dragend', onDragEnd, options);
  return () => controller.abort();
}

/** Where the user has let go, in the page; nothing after Escape, or when only an earlier press is known. */
async function findDrop(start: Point): Promise<Point | undefined> {
  const press = (await readSharedValue(LAST_PRESS_SIGNAL_KEY)) as LastPress | undefined;
  if (!press?.end || press.end === 'cancelled') return undefined;
  return isNear(toPage(press.start), start) ? toPage(press.end) : undefined;
}

const toPage = ({ x, y }: Point): Point => ({ x: x - screenX, y: y - screenY });

/** The browser rounds its points and, where the display is scaled, the place of the window. */
const ROUNDING_PX = 2;
const isNear = (a: Point, b: Point) =>
  Math.abs(a.x - b.x) <= ROUNDING_PX && Math.abs(a.y - b.y) <= ROUNDING_PX;
