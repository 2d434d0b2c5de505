/*
 * AssemblyScript. Tells which colours of the Lab plane are out of reach for print. A mask is the plane at
 * one of 101 lightnesses: from the least to the largest a in columns, from the largest to the least b in
 * rows. Colour spaces are numbered: 0 OKLab, 1 CIELab.
 */

const SIDE: i32 = 720;
const LEVELS: i32 = 101;
const HUES: i32 = 240;
/** The texels of chroma that 65535 stands for in the boundary. */
const REACH: f32 = 0.4 * 720;

/** Address of the largest chroma for each space, lightness and hue, which the host puts there. */
export const boundary: usize = memory.data(2 * LEVELS * HUES * 2, 2);
/** Address of the last mask drawn, a byte for each texel: 255 is out of reach, 0 is not. */
export const mask: usize = memory.data(SIDE * SIDE);

/** Chroma and hue of each texel, which hold for all lightnesses. */
const places: usize = memory.data(SIDE * SIDE * 8, 4);

/** `x` and `y` in texels from the neutral colour. */
function chromaAt(x: f32, y: f32): f32 {
  return Mathf.sqrt(x * x + y * y);
}

/** As an index of the boundary, with a fraction. */
function hueAt(x: f32, y: f32): f32 {
  const hue = (Mathf.atan2(y, x) / (2 * Mathf.PI)) * (HUES as f32);
  return hue < 0 ? hue + (HUES as f32) : hue;
}

function isMasked(space: i32, level: i32, chroma: f32, hue: f32): bool {
  const index = hue as i32;
  const from = boundaryAt(space, level, index % HUES);
  const to = boundaryAt(space, level, (index + 1) % HUES);
  return chroma > from + (hue - (index as f32)) * (to - from);
}

/** In texels. */
function boundaryAt(space: i32, level: i32, hue: i32): f32 {
  const entry = (space * LEVELS + level) * HUES + hue;
  return (load<u16>(boundary + entry * 2) as f32) * (REACH / 65535);
}

/** How far `value` lies from `start` towards `end`, in steps, to the nearest of them. */
function nearestStep(value: f64, start: f64, end: f64, steps: i32, last: i32): i32 {
  const step = Math.floor(((value - start) / (end - start)) * (steps as f64) + 0.5);
  return Math.min(Math.max(step, 0), last as f64) as i32;
}

function texelsBetween(start: f64, end: f64): f32 {
  return ((-start / (end - start)) * (SIDE as f64)) as f32;
}

let neutralColumn: f32 = 0;
let neutralRow: f32 = 0;
let measuredSpace: i32 = -1;

function measurePlane(aMin: f64, aMax: f64, bMin: f64, bMax: f64): void {
  neutralColumn = texelsBetween(aMin, aMax);
  neutralRow = texelsBetween(bMax, bMin);
  for (let row = 0; row < SIDE; row++) {
    for (let column = 0; column < SIDE; column++) {
      const place = places + (row * SIDE + column) * 8;
      const x = (column as f32) - neutralColumn;
      const y = neutralRow - (row as f32);
      store<f32>(place, chromaAt(x, y));
      store<f32>(place, hueAt(x, y), 4);
    }
  }
}

export function draw_mask(
  space: i32,
  level: i32,
  aMin: f64,
  aMax: f64,
  bMin: f64,
  bMax: f64,
): void {
  if (space !== measuredSpace) measurePlane(aMin, aMax, bMin, bMax);
  measuredSpace = space;
  memory.fill(mask, 255, SIDE * SIDE);
  // Most of the plane lies beyond the largest chroma of the level.
  const reach = largestChroma(space, level);
  const top = Math.max(0, neutralRow - reach) as i32;
  const bottom = Math.min(SIDE - 1, neutralRow + reach) as i32;
  const left = Math.max(0, neutralColumn - reach) as i32;
  const right = Math.min(SIDE - 1, neutralColumn + reach) as i32;
  for (let row = top; row <= bottom; row++) {
    for (let texel = row * SIDE + left; texel <= row * SIDE + right; texel++) {
      const place = places + texel * 8;
      if (!isMasked(space, level, load<f32>(place), load<f32>(place, 4)))
        store<u8>(mask + texel, 0);
    }
  }
}

function largestChroma(space: i32, level: i32): f32 {
  let largest: f32 = 0;
  for (let hue = 0; hue < HUES; hue++) largest = max(largest, boundaryAt(space, level, hue));
  return largest;
}

/** What the mask of the nearest lightness holds at the texel of a colour. */
export function sample_mask(
  space: i32,
  L: f64,
  a: f64,
  b: f64,
  lMin: f64,
  lMax: f64,
  aMin: f64,
  aMax: f64,
  bMin: f64,
  bMax: f64,
): bool {
  const level = nearestStep(L, lMin, lMax, LEVELS - 1, LEVELS - 1);
  const x = (nearestStep(a, aMin, aMax, SIDE, SIDE - 1) as f32) - texelsBetween(aMin, aMax);
  const y = texelsBetween(bMax, bMin) - (nearestStep(b, bMax, bMin, SIDE, SIDE - 1) as f32);
  return isMasked(space, level, chromaAt(x, y), hueAt(x, y));
}
