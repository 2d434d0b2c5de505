/*
 * Tests how points become colours in the centre of a wheel and back. The first group works on the
 * bare triangle in units of its radius, the second on the ring and bar geometries in pixels.
 */
import { describe, expect, it } from 'vitest';
import type { Point } from '../../../common/geometry';
import { bar, ring } from '../../../workers/wheels/wheels.fixtures';
import {
  getClampedCenterPoint,
  hslToPosition,
  hsvToPosition,
  positionToHSL,
  positionToHSV,
} from './centerArea';
import { clampNormalizedHslTrianglePoint, snapToNormalizedHslTriangle } from './hslTriangle';

/**
 * The triangle has its corners at (1, 0) for the pure hue and at (-0.5, ∓√3/2) for white and
 * black, so this is half an edge.
 */
const HALF_HEIGHT = Math.sqrt(3) / 2;

function expectPoint(actual: Point, x: number, y: number): void {
  expect(actual.x).toBeCloseTo(x, 4);
  expect(actual.y).toBeCloseTo(y, 4);
}

describe('a drag beyond the triangle', () => {
  // The second row, traced: from (1, 0) to (-1, -0.5) the edge at x = -0.5 is met after 1.5 / 2 of
  // the way, so y is 0.75 × -0.5 = -0.375.
  it.each([
    ['past the greys moves towards the pure hue', -1, 0, -0.5, 0],
    ['past the greys, higher up, too', -1, -0.5, -0.5, -0.375],
    ['past the tints moves towards black', 0.5, -1, 0.20886, -0.45679],
    ['past the shades moves towards white', 0.5, 1, 0.20886, 0.45679],
    ['above white is white', -0.5, -3, -0.5, -HALF_HEIGHT],
    ['below black is black', -0.5, 3, -0.5, HALF_HEIGHT],
    ['right of the pure hue is the pure hue', 3, 0, 1, 0],
    ['on an edge stays', -0.5, 0.2, -0.5, 0.2],
  ])('%s', (_, x, y, snappedX, snappedY) => {
    expectPoint(snapToNormalizedHslTriangle({ x, y }), snappedX, snappedY);
  });

  it('differs from the way of the ball, which goes to the nearest point', () => {
    // The same point as in the table above, but here y stays at -0.5, since the nearest point lies
    // straight to the right.
    expectPoint(clampNormalizedHslTrianglePoint({ x: -1, y: -0.5 }), -0.5, -0.5);
    const inside = { x: 0.1, y: 0.1 };
    // `toBe` asks for the same object: a point inside is returned as it is, not copied.
    expect(clampNormalizedHslTrianglePoint(inside)).toBe(inside);
  });

  it('ends on the triangle, on the line to the corner opposite its edge', () => {
    for (let step = 0; step < 500; step++) {
      // A spiral around the centre, with radii from 0 to 4.99, reaches points inside and outside
      // in all directions.
      const point = { x: Math.cos(step) * (step / 100), y: Math.sin(step) * (step / 100) };
      const snapped = snapToNormalizedHslTriangle(point);
      // Clamping leaves the result where it is, so it lies on the triangle; snapping it a second
      // time must not move it either.
      expectPoint(clampNormalizedHslTrianglePoint(snapped), snapped.x, snapped.y);
      expectPoint(snapToNormalizedHslTriangle(snapped), snapped.x, snapped.y);
    }
  });
});

describe('colours of the centre area', () => {
  it('holds a point at the square, however far it is away', () => {
    // The right edge of the square, half its width from the centre.
    const right = ring.centerX + 55;
    const at = (x: number, y: number) => getClampedCenterPoint({ x, y }, ring, 'vhsv');
    // 5 px and 50 px beyond the edge end at the same point, and y, which is within the square,
    // stays.
    expect([at(right + 5, 100), at(right + 50, 100)]).toEqual(Array(2).fill({ x: right, y: 100 }));
    expect(positionToHSV({ x: -99, y: -99 }, ring)).toEqual({ s: 0, v: 100 });
    expect(positionToHSV({ x: 999, y: 999 }, ring)).toEqual({ s: 100, v: 0 });
  });

  it.each([
    ['ring', ring],
    ['bar', bar],
  ])('reads a colour back from where its indicator stands (%s)', (_, geometry) => {
    for (let s = 0; s <= 100; s += 12.5) {
      // Runs from 2 to 93 and so leaves out 0 and 100, where saturation cannot be read back from
      // the triangle.
      for (let l = 2; l < 100; l += 7) {
        const hsl = positionToHSL(hslToPosition(s, l, geometry), geometry);
        expect(hsl.s).toBeCloseTo(s);
        expect(hsl.l).toBeCloseTo(l);
        const hsv = positionToHSV(hsvToPosition(s, l, geometry), geometry);
        expect(hsv.s).toBeCloseTo(s);
        expect(hsv.v).toBeCloseTo(l);
      }
    }
  });

  it('has no saturation at white and black', () => {
    // All saturations meet in the white corner, so the 80 that went in comes back as 0.
    expect(positionToHSL(hslToPosition(80, 100, ring), ring)).toEqual({ s: 0, l: 100 });
    // Far to the right the point snaps to the corner of the pure hue, whose lightness is 50.
    expect(positionToHSL({ x: ring.hslCenterX + 999, y: ring.centerY }, ring).l).toBeCloseTo(50);
  });
});
