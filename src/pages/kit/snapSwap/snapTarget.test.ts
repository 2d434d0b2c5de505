import { expect, it } from 'vitest';
import { getNearestSnapTarget, getOverlapRatio, type Rect } from './snapTarget';

const rect = (left: number, top: number, width: number, height: number): Rect => {
  return { left, top, width, height, right: left + width, bottom: top + height };
};

it('measures an overlap by the area that is asked for', () => {
  const small = rect(10, 10, 10, 10);
  const large = rect(0, 0, 40, 50);
  expect(getOverlapRatio(small, large, 'smaller')).toBe(1);
  expect(getOverlapRatio(small, large, 'dragged')).toBe(1);
  expect(getOverlapRatio(small, large, 'target')).toBe(0.05);
  expect(getOverlapRatio(small, rect(20, 10, 10, 10), 'smaller')).toBe(0);
});

const slots = new Map([
  ['a', rect(0, 0, 100, 100)],
  ['b', rect(100, 0, 100, 100)],
  ['twin of b', rect(100, 0, 100, 100)],
  ['c', rect(0, 100, 100, 100)],
]);

it.each([
  ['enough of b', rect(90, 0, 100, 100), 0.9, 'b'],
  ['a little less', rect(89, 0, 100, 100), 0.9, undefined],
  ['its own slot', rect(0, 0, 100, 100), 0.9, undefined],
  ['more of c than of b', rect(40, 60, 100, 100), 0.1, 'c'],
  ['nothing, even if that were enough', rect(500, 0, 100, 100), 0, undefined],
])('over %s', (_, moved, threshold, target) => {
  expect(getNearestSnapTarget('a', moved, slots, threshold, 'smaller')).toBe(target);
});
