/** Higher than anything on the table, in the units of the scene. */
const CEILING = 90;

/**
 * A scene as a grid of `side` by `side` points, seen from above through `view`. Places are numbers: row by
 * row, from the top left. Within the grid, heights are measured in its steps.
 */
export function createTerrain({ side, view, lookAt }) {
  const unit = view.width / side;
  const ceiling = CEILING / unit;
  const size = side * side;
  const heights = new Float32Array(size);
  const materials = new Array(size);

  const locate = at => [
    view.left + ((at % side) + 0.5) * unit,
    view.top + (Math.floor(at / side) + 0.5) * unit,
  ];

  for (let at = 0; at < size; at++) {
    const { z, material } = lookAt(...locate(at));
    heights[at] = z / unit;
    materials[at] = material;
  }

  /** Which way the surface faces. */
  function getNormal(at) {
    const [column, row] = [at % side, Math.floor(at / side)];
    const left = heights[column > 0 ? at - 1 : at];
    const right = heights[column < side - 1 ? at + 1 : at];
    const up = heights[row > 0 ? at - side : at];
    const down = heights[row < side - 1 ? at + side : at];
    return normalize((left - right) / 2, (up - down) / 2, 1);
  }

  /** Where a ray that leaves a place hits something, or -1 when it gets away. */
  function follow(start, dx, dy, dz) {
    const flat = Math.hypot(dx, dy);
    if (flat < 1e-4) return dz > 0 ? -1 : start;
    let x = (start % side) + 0.5;
    let y = Math.floor(start / side) + 0.5;
    let z = heights[start] + 0.05;
    let travelled = 0;
    while (z < ceiling) {
      // Far away, less depends on hitting the right spot.
      const step = 0.9 + travelled * 0.06;
      travelled += step;
      x += (dx / flat) * step;
      y += (dy / flat) * step;
      z += (dz / flat) * step;
      if (x < 0 || y < 0 || x >= side || y >= side) return z < 0 ? start : -1;
      const here = Math.floor(y) * side + Math.floor(x);
      if (heights[here] > z + 0.02) return here;
    }
    return -1;
  }

  return { size, materials, locate, getNormal, follow };
}

export function normalize(x, y, z) {
  const length = Math.hypot(x, y, z);
  return [x / length, y / length, z / length];
}
