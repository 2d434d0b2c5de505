import type { Point } from '../../common/geometry';

/**
 * What the browser tells a page of a drag with the mouse: under automatic remote control it drags nothing
 * itself. Points are in the page's pixels.
 */
export const elementDrag = {
  /** Takes hold of a draggable element at a point and moves on to another. */
  async start(element: Element, from: Point, to: Point): Promise<void> {
    await tell('dragstart', from, element);
    await elementDrag.moveTo(to);
  },
  async moveTo(point: Point): Promise<void> {
    await tell('dragenter', point);
    await tell('dragover', point);
  },
  drop: (point: Point) => tell('drop', point),
  /** Escape takes the drag away from what lies below, then ends it. */
  async cancel(point: Point): Promise<void> {
    await tell('dragleave', point);
    await tell('dragend', point);
  },
};

async function tell(type: string, { x, y }: Point, target = elementAt(x, y)): Promise<void> {
  const dataTransfer = new DataTransfer();
  const init = { bubbles: true, cancelable: true, clientX: x, clientY: y, dataTransfer };
  target.dispatchEvent(new DragEvent(type, init));
  // Listeners are told once a frame.
  await new Promise(resolve => requestAnimationFrame(() => requestAnimationFrame(resolve)));
}

const elementAt = (x: number, y: number) => document.elementFromPoint(x, y) ?? document.body;
