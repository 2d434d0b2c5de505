/*
 * Checks the outlines of the rail by their effect instead of their text: `boxOf` measures the
 * bounds of a path, and `covers` asks whether a point lies inside it. Together they show where the
 * corners, ears and the hole of the active tab are.
 */
import { expect, test } from 'vitest';
import {
  getActiveTabPath,
  getIdleRailPath,
  getRailBasePath,
  getRailOuterEdgePath,
} from './tabRailPaths';

const WIDTH = 36;
const HEIGHT = 160;
const ROW_HEIGHT = 52;

const context = document.createElement('canvas').getContext('2d') as CanvasRenderingContext2D;
/**
 * Under the even-odd rule an inner outline cuts a hole, as when `TabSurface` fills the idle rail.
 */
const covers = (path: string, x: number, y: number) =>
  context.isPointInPath(new Path2D(path), x, y, 'evenodd');

function boxOf(path: string) {
  // The shape is put into the document so that `getBBox` has something rendered to measure.
  const svg = document.body.appendChild(
    document.createElementNS('http://www.w3.org/2000/svg', 'svg'),
  );
  const shape = svg.appendChild(document.createElementNS('http://www.w3.org/2000/svg', 'path'));
  shape.setAttribute('d', path);
  const { x, y, width, height } = shape.getBBox();
  return [x, y, width, height].map(length => Math.round(length * 100) / 100);
}

test('the rail fills its box, with round corners outside and hollow ears at the panel', () => {
  const rail = getRailBasePath(WIDTH, HEIGHT);
  expect(boxOf(rail)).toEqual([0, 0, WIDTH, HEIGHT]);
  expect(covers(rail, 18, 9)).toBe(true);
  expect(covers(rail, 1, 9)).toBe(false);
  // An ear is a thin tip along the panel's edge: at y = 6 it covers 1 from the edge, but not 5.
  expect(covers(rail, WIDTH - 1, 6)).toBe(true);
  expect(covers(rail, WIDTH - 5, 6)).toBe(false);
});

test('the outer edge leads from the top of the junction to its bottom, on either side', () => {
  // The edge path is relative, so it needs a starting point and a closing line to become a shape.
  expect(boxOf(`M 0 0 ${getRailOuterEdgePath(WIDTH, HEIGHT, 'right')} Z`)).toEqual([
    0,
    0,
    WIDTH,
    HEIGHT,
  ]);
  expect(boxOf(`M 0 0 ${getRailOuterEdgePath(WIDTH, HEIGHT, 'left')} Z`)).toEqual([
    -WIDTH,
    0,
    WIDTH,
    HEIGHT,
  ]);
  // 4.41828 is 8 × 0.55228, the usual Bézier handle for a quarter circle of radius 8, and 3.58172
  // is the rest of 8.
  expect(getRailOuterEdgePath(WIDTH, HEIGHT)).toMatch(/^c 0 4.41828 -3.58172 8 -8 8 h -18 /);
});

test('the active tab stands out of the idle rail once it has arrived', () => {
  expect(boxOf(getActiveTabPath(WIDTH, ROW_HEIGHT, 36))).toEqual([0, 36, WIDTH, ROW_HEIGHT]);
  const settled = getIdleRailPath(WIDTH, HEIGHT, ROW_HEIGHT, 36, false);
  // The hole reaches from 36 to 36 + 52 = 88; 62 is its middle, while 20 and 110 lie on the rail.
  expect([20, 62, 110].map(y => covers(settled, 18, y))).toEqual([true, false, true]);
  const moving = getIdleRailPath(WIDTH, HEIGHT, ROW_HEIGHT, 36, true);
  expect(covers(moving, 18, 62)).toBe(true);
});
