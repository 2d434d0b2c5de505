import type { Point, Rectangle } from '../common/geometry';
import type { Display } from './desktop';

/** The display that contains the point, else the one with the nearest edge. */
export function displayNearestTo(displays: readonly Display[], point: Point): Display {
  return best(displays, display => -squaredDistance(point, display.bounds));
}

/** The display that shows most of the rectangle, else the one nearest to its centre. */
export function displayMatching(displays: readonly Display[], rectangle: Rectangle): Display {
  const shown = best(displays, display => sharedArea(rectangle, display.bounds));
  if (sharedArea(rectangle, shown.bounds) > 0) return shown;
  const { x, y, width, height } = rectangle;
  return displayNearestTo(displays, { x: x + width / 2, y: y + height / 2 });
}

function best(displays: readonly Display[], score: (display: Display) => number): Display {
  return displays.reduce((first, next) => (score(next) > score(first) ? next : first));
}

function squaredDistance({ x, y }: Point, area: Rectangle): number {
  const dx = Math.max(area.x - x, 0, x - (area.x + area.width - 1));
  const dy = Math.max(area.y - y, 0, y - (area.y + area.height - 1));
  return dx * dx + dy * dy;
}

/** Nothing of the inner one sticks out. */
export function holds(outer: Rectangle, inner: Rectangle): boolean {
  return sharedArea(outer, inner) === inner.width * inner.height;
}

export function sharedArea(a: Rectangle, b: Rectangle): number {
  const width = Math.min(a.x + a.width, b.x + b.width) - Math.max(a.x, b.x);
  const height = Math.min(a.y + a.height, b.y + b.height) - Math.max(a.y, b.y);
  return Math.max(0, width) * Math.max(0, height);
}
