/*
 * Checks the panel's geometry with plain numbers: which area a point falls in, that place and
 * colour convert into each other, and that the lightness stops at the ends of its axis.
 */
import { expect, it } from 'vitest';
import { LAB_RANGES } from '../../../../workers/lab/labRanges';
import {
  getLabABFromPoint,
  getLabAxisValueFromPointX,
  getLabMouseArea,
  getSelectionCirclePosition,
} from './labPanel';

/**
 * The plane ends at 216 and the axis reaches from 226 to 244.
 */
const small = { mainCanvasSize: 216, axisWidth: 182, axisHeight: 18, footerMarginTop: 10 };

it.each([
  [{ x: 0, y: 0 }, 'mainCanvas'],
  [{ x: 216, y: 216 }, 'mainCanvas'],
  [{ x: 217, y: 100 }, 'indicatorRing'],
  [{ x: 217, y: 120 }, 'none'],
  [{ x: 100, y: 220 }, 'none'],
  [{ x: 0, y: 226 }, 'lAxis'],
  [{ x: 182, y: 244 }, 'lAxis'],
  [{ x: 190, y: 235 }, 'none'],
])('finds what lies at %o: %s', (point, area) => {
  // The marker sits close to the right edge, so its ring of 10 reaches past it: 217, 100 is 7 away
  // and hits, while 217, 120 is about 21 away.
  expect(getLabMouseArea(point, small, { x: 210, y: 100 })).toBe(area);
});

it.each(['oklab', 'cielab'] as const)('puts a colour where a press chooses it, in %s', space => {
  const range = LAB_RANGES[space];
  const { aMin, aMax, bMin, bMax } = range;
  expect(getLabABFromPoint({ x: 0, y: 216 }, range, small)).toEqual({ a: aMin, b: bMin });
  expect(getLabABFromPoint({ x: 500, y: -9 }, range, small)).toEqual({ a: aMax, b: bMax });
  const color = getLabABFromPoint({ x: 30, y: 170 }, range, small);
  const { x, y } = getSelectionCirclePosition(color, range, small);
  expect([x, y]).toEqual([expect.closeTo(30), expect.closeTo(170)]);
});

it('ends the lightness at the ends of its axis', () => {
  const at = (x: number) => getLabAxisValueFromPointX(x, LAB_RANGES.cielab, small);
  expect([-20, 0, 91, 182, 300].map(at)).toEqual([0, 0, 50, 100, 100]);
});
