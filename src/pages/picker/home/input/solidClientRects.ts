import { isSameRectangle, type Point, type Rectangle } from '../../../../common/geometry';

/** Where the elements take the mouse, in their order; those without size do not. */
export function collectSolidClientRects(elements: readonly (Element | null)[]): Rectangle[] {
  return elements
    .map(element => element?.getBoundingClientRect())
    .filter(rect => rect !== undefined)
    .filter(({ width, height }) => width > 0 && height > 0)
    .map(({ left, top, width, height }) => ({ x: left, y: top, width, height }));
}

export function sameSolidClientRects(a: readonly Rectangle[], b: readonly Rectangle[]): boolean {
  return a.length === b.length && a.every((rect, index) => isSameRectangle(rect, b[index]));
}

/** The edges belong to the rectangle. */
export function isPointerOverSolidBounds(point: Point, rects: readonly Rectangle[]): boolean {
  return rects.some(
    ({ x, y, width, height }) =>
      point.x >= x && point.x <= x + width && point.y >= y && point.y <= y + height,
  );
}
