/*
 * Pins down which part of the wheel a press takes, at the exact limits of ring, square, triangle
 * and indicator. The first test fixes the fixtures' numbers, because the offsets in the later
 * tests are reckoned from them.
 */
import { describe, expect, it } from 'vitest';
import type { ColorWheelMode } from '../../../common/picker/colorModes';
import { resolveColorWheelGeometry } from '../../../workers/wheels/wheelGeometry';
import { bar, ring, ringMetrics } from '../../../workers/wheels/wheels.fixtures';
import { checkClickArea } from './clickArea';

const { centerX, centerY, innerRadius, outerRadius, centerAreaRadius: R } = ring;
/**
 * Too distant to count as near any tested point, so only the ring and the shape of the centre
 * decide.
 */
const farAway = { x: -1000, y: -1000 };

it('settles the geometry of both layouts', () => {
  expect(ring).toMatchObject({ centerX: 116, centerY: 122, outerRadius: 108, innerRadius: 90 });
  expect(ring).toMatchObject({ centerAreaRadius: 84, squareSize: 110, hslCenterX: 116 });
  expect(resolveColorWheelGeometry({ ...ringMetrics, squareSize: null }).squareSize).toBe(113);
  expect(bar).toMatchObject({ centerX: 116, centerY: 108, outerRadius: 0, squareSize: 216 });
  // The triangle fills the square's height and stands in the middle of its width.
  expect(bar.centerAreaRadius * Math.sqrt(3)).toBeCloseTo(216);
  // From its centre the triangle reaches half a radius to the left and a whole one to the right,
  // so its middle lies a quarter to the right.
  expect(bar.hslCenterX + bar.centerAreaRadius / 4).toBeCloseTo(116);
});

describe('a press', () => {
  // Offsets are from the wheel's centre. The ring's limits are exclusive: 90 misses, and so does
  // 118 (108 + 10). The triangle takes up to 1 / 0.95, about 1.053: -0.52 R gives 1.04 and counts,
  // -0.53 R gives 1.06 and does not.
  it.each<[string, ColorWheelMode, number, number, string | null]>([
    ['on the inner edge of the ring', 'hsv', innerRadius, 0, null],
    ['just within the ring', 'hsv', innerRadius + 0.1, 0, 'hueRing'],
    ['just outside the ring', 'hsv', outerRadius + 9.9, 0, 'hueRing'],
    ['too far outside', 'hsv', outerRadius + 10, 0, null],
    ['on a corner of the square', 'vhsv', 55, 55, 'centerArea'],
    ['between square and ring', 'hsv', 60, 0, null],
    ['a little past the greys', 'hsl', -R * 0.52, 0, 'centerArea'],
    ['further past the greys', 'hsl', -R * 0.53, 0, null],
    ['just past the corner of the pure hue', 'hsl', R * 1.04, 0, 'centerArea'],
    ['far past a slanting edge', 'hsl', R * 0.5, -R * 0.5, null],
  ])('%s (%s)', (_, mode, dx, dy, area) => {
    const point = { x: centerX + dx, y: centerY + dy };
    expect(checkClickArea(point, ring, mode, farAway)).toBe(area);
  });

  it('takes the indicator where it hangs over the edge', () => {
    const indicator = { x: centerX + 55, y: centerY };
    // At 65 from the centre the press is past the square's 55 and short of the ring's 90, so only
    // the indicator can take it.
    const press = (dx: number) =>
      checkClickArea({ x: indicator.x + dx, y: centerY }, ring, 'hsv', indicator);
    expect([press(10), press(10.1)]).toEqual(['centerArea', null]);
  });

  it('counts all of the plane beside a hue bar, in every mode', () => {
    expect(checkClickArea({ x: 224, y: 216 }, bar, 'hsl', farAway)).toBe('centerArea');
    expect(checkClickArea({ x: 224.1, y: 216 }, bar, 'hsl', farAway)).toBeNull();
  });
});
