import { clamp } from '../../../common/color/clamp';
import type { Hsl } from '../../../common/color/spaces';
import type { Point } from '../../../common/geometry';

/*
 * The triangle in units of its own: its centre is 0, its corners lie at distance 1, y runs downwards.
 * White is at the top left, black at the bottom left, the pure hue at the right.
 */

const SQRT3 = Math.sqrt(3);
const HALF_HEIGHT = SQRT3 / 2;
const LEFT = -0.5;
const WIDTH = 1.5;

const WHITE: Point = { x: LEFT, y: -HALF_HEIGHT };
const BLACK: Point = { x: LEFT, y: HALF_HEIGHT };
const HUE: Point = { x: 1, y: 0 };

const edges = [
  { from: WHITE, to: BLACK, opposite: HUE, isBeyond: ({ x }: Point) => x < LEFT },
  { from: WHITE, to: HUE, opposite: BLACK, isBeyond: ({ x, y }: Point) => x - SQRT3 * y > 1 },
  { from: HUE, to: BLACK, opposite: WHITE, isBeyond: ({ x, y }: Point) => x + SQRT3 * y > 1 },
];

/** At one lightness the triangle is this wide. */
function widthAt(lightness: number): number {
  return WIDTH * (1 - Math.abs(lightness - 50) / 50);
}

/** Saturation and lightness in percent, not clamped. */
export function toNormalizedHslTrianglePoint(saturation: number, lightness: number): Point {
  return {
    x: LEFT + (saturation / 100) * widthAt(lightness),
    y: ((50 - lightness) / 50) * HALF_HEIGHT,
  };
}

export function fromNormalizedHslTrianglePoint({ x, y }: Point): Pick<Hsl, 's' | 'l'> {
  const l = clamp(50 - (y / HALF_HEIGHT) * 50, 0, 100);
  const width = widthAt(l);
  // White and black have no width; their saturation is 0.
  const s = width > 0.001 ? clamp(((x - LEFT) / width) * 100, 0, 100) : 0;
  return { s, l };
}

/** The nearest point of the triangle: the way of the controller's ball. */
export function clampNormalizedHslTrianglePoint(point: Point): Point {
  if (!edges.some(edge => edge.isBeyond(point))) return point;
  const candidates = edges.map(({ from, to }) => closestPointOnSegment2(point, from, to));
  return candidates.reduce((best, next) =>
    squaredDistance(next, point) < squaredDistance(best, point) ? next : best,
  );
}

/**
 * The way of a pointer drag: a point beyond an edge moves towards the corner opposite that edge, so
 * a drag past the greys keeps moving towards the pure hue. Beyond a corner it is that corner.
 */
export function snapToNormalizedHslTriangle(point: Point): Point {
  for (const { from, to, opposite, isBeyond } of edges) {
    if (!isBeyond(point)) continue;
    const t = lineIntersectParam(from, to, opposite, point);
    if (t >= -1e-9 && t <= 1 + 1e-9) return along(from, to, clamp(t, 0, 1));
  }
  return clampNormalizedHslTrianglePoint(point);
}

/** How far along from `a` to `b` the line through `c` and `d` crosses: 0 at `a`, 1 at `b`. */
function lineIntersectParam(a: Point, b: Point, c: Point, d: Point): number {
  const r = minus(b, a);
  const s = minus(d, c);
  return cross(minus(c, a), s) / cross(r, s);
}

function closestPointOnSegment2(point: Point, a: Point, b: Point): Point {
  const d = minus(b, a);
  const p = minus(point, a);
  return along(a, b, clamp((p.x * d.x + p.y * d.y) / (d.x * d.x + d.y * d.y), 0, 1));
}

const minus = (a: Point, b: Point): Point => ({ x: a.x - b.x, y: a.y - b.y });
const cross = (a: Point, b: Point): number => a.x * b.y - a.y * b.x;
const along = (a: Point, b: Point, t: number): Point => ({
  x: a.x + (b.x - a.x) * t,
  y: a.y + (b.y - a.y) * t,
});

function squaredDistance(a: Point, b: Point): number {
  return (a.x - b.x) ** 2 + (a.y - b.y) ** 2;
}
