/**
 * Flat shapes as distances: how far a point lies outside the shape, negative within. One unit is a
 * pixel of the picture, x runs to the right and y downwards.
 */

export const circle = (cx, cy, radius) => (x, y) => Math.hypot(x - cx, y - cy) - radius;

/** With fully round corners it is a pill. */
export const box =
  (cx, cy, width, height, radius = Math.min(width, height) / 2) =>
  (x, y) => {
    const dx = Math.abs(x - cx) - width / 2 + radius;
    const dy = Math.abs(y - cy) - height / 2 + radius;
    return Math.hypot(Math.max(dx, 0), Math.max(dy, 0)) + Math.min(Math.max(dx, dy), 0) - radius;
  };

/** A rectangle whose sides bend all the way, as those of pebbles do. */
export const pebble = (width, height, power) => (x, y) => {
  const [u, v] = [Math.abs(x) / (width / 2), Math.abs(y) / (height / 2)];
  const sum = u ** power + v ** power;
  if (sum === 0) return -Math.min(width, height) / 2;
  const value = sum ** (1 / power);
  const slope = Math.hypot(
    (u / value) ** (power - 1) / (width / 2),
    (v / value) ** (power - 1) / (height / 2),
  );
  return (value - 1) / slope;
};

export const union =
  (...shapes) =>
  (x, y) =>
    Math.min(...shapes.map(shape => shape(x, y)));

/** The height of an edge that is rounded by `radius`, at `depth` within the shape. */
export function roundEdge(depth, radius) {
  if (depth >= radius) return radius;
  const rest = 1 - Math.max(depth, 0) / radius;
  return radius * Math.sqrt(1 - rest * rest);
}
