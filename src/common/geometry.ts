/** Screen geometry in logical pixels, y downwards. */
export interface Point {
  x: number;
  y: number;
}

export interface Size {
  width: number;
  height: number;
}

export interface Rectangle extends Point, Size {}

export function roundPoint({ x, y }: Point): Point {
  return { x: Math.round(x), y: Math.round(y) };
}

/** False when either is missing. */
export function isSamePoint(a: Point | null | undefined, b: Point | null | undefined): boolean {
  return !!a && !!b && a.x === b.x && a.y === b.y;
}

/** As far as rounding on a scaled display goes. */
export function isAlmostSamePoint(a: Point, b: Point): boolean {
  return Math.abs(a.x - b.x) <= 1 && Math.abs(a.y - b.y) <= 1;
}

export function isSameSize(a: Size, b: Size): boolean {
  return a.width === b.width && a.height === b.height;
}

/** False when either is missing. */
export function isSameRectangle(
  a: Rectangle | null | undefined,
  b: Rectangle | null | undefined,
): boolean {
  return isSamePoint(a, b) && a?.width === b?.width && a?.height === b?.height;
}

/** The left and top edges are inside, the right and bottom edges are not. */
export function isCursorInBounds(bounds: Rectangle, { x, y }: Point): boolean {
  return (
    x >= bounds.x && x < bounds.x + bounds.width && y >= bounds.y && y < bounds.y + bounds.height
  );
}
