/*
 * Checks where a colour lands when the picker changes between wheels and Lab planes. Both
 * functions get the same view, whose plane starts at 10 and is 256 wide, so that one pixel is one
 * step of a or b and the middle is at 138.
 */
import { describe, expect, it } from 'vitest';
import type { Point } from '../../../common/geometry';
import { ring } from '../../../workers/wheels/wheels.fixtures';
import {
  convertColorPositionBetweenModes,
  labColorToTargetPosition,
  type PositionMode,
  type PositionView,
} from './modePositions';

/** A dark red; the wheel's square reaches from (61, 67) to (171, 177). */
const view: PositionView = {
  wheel: ring,
  plane: { canvasSize: 256, padding: 10 },
  hsl: { h: 0, s: 100, l: 25 },
  labL: 50,
};

/**
 * Measures the straight distance, as the expected places are rounded.
 */
function expectNear(point: Point, expected: Point): void {
  expect(Math.hypot(point.x - expected.x, point.y - expected.y)).toBeLessThan(0.6);
}

describe('a position in another mode', () => {
  // Rows that start at (0, 0) show that the point itself is ignored: between unlike areas the
  // colour in `view` decides. From a plane it is the point that counts, first held within 10 to
  // 266, which is why 300 becomes 266.
  it.each<[string, PositionMode, PositionMode, Point, Point]>([
    ['stays between squares', 'hsv', 'vhsv', { x: 80, y: 90 }, { x: 80, y: 90 }],
    ['is brought onto the square', 'vhsv', 'hsv', { x: 999, y: 90 }, { x: 171, y: 90 }],
    ['stays between planes', 'full', 'cmyk', { x: 300, y: 90 }, { x: 266, y: 90 }],
    // Full saturation at half the value.
    ['is that of the colour on a square', 'hsl', 'hsv', { x: 0, y: 0 }, { x: 171, y: 122 }],
    // The middle of the edge between the pure hue and black.
    ['is that of the colour on a triangle', 'vhsv', 'hsl', { x: 0, y: 0 }, { x: 137, y: 158.4 }],
    // Lab 25.5, 48, 38.
    ['is that of the colour on a plane', 'hsv', 'full', { x: 0, y: 0 }, { x: 186, y: 100 }],
    // A grey of 46.6 %.
    ['of the middle of a plane is a grey', 'cmyk', 'vhsv', { x: 138, y: 138 }, { x: 61, y: 125.7 }],
  ])('%s', (_, source, target, point, expected) => {
    expectNear(convertColorPositionBetweenModes(point, source, target, view), expected);
  });
});

// Value is the same in both modes, so only x differs, by more than 5 of the square's 110 pixels.
// On the plane a = 30 gives x = 30 + 128 + 10 = 168, and b = 20 gives y = -20 + 128 + 10 = 118.
it('finds the true V-HSV place of a Lab colour, other than its HSV place', () => {
  const lab = { L: 40, a: 30, b: 20 };
  const hsv = labColorToTargetPosition(lab, 'hsv', view);
  const vhsv = labColorToTargetPosition(lab, 'vhsv', view);
  expect(vhsv.y).toBeCloseTo(hsv.y);
  expect(vhsv.x).toBeLessThan(hsv.x - 5);
  expectNear(labColorToTargetPosition(lab, 'full', view), { x: 168, y: 118 });
});
