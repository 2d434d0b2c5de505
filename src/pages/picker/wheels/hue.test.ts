/*
 * Checks how points become hues and back, on the ring in both of its directions and on the
 * straight bar, including the bar's ends and the overhang of its indicator.
 */
import { describe, expect, it } from 'vitest';
import { getHueFromPoint, getHueIndicatorPosition } from '../../../workers/wheels/hueRing';
import { ring } from '../../../workers/wheels/wheels.fixtures';
import { getHueBarIndicatorRect, getHueFromBarPoint, isPointInHueBarHitArea } from './hueBar';

describe('the hue ring', () => {
  // With angles counter-clockwise from the right, the second direction's hue is the angle itself
  // and the first's is 150 minus it: above, 150 - 90 = 60; at the left, 150 - 180 = -30, which is
  // 330.
  it.each([
    ['right', 1, 0, 150, 0],
    ['above', 0, -1, 60, 90],
    ['left', -1, 0, 330, 180],
    ['below', 0, 1, 240, 270],
  ])('shows at the %s its hue of either direction', (_, dx, dy, hue, psHue) => {
    // 99 is midway between the radii 90 and 108; y runs downwards, so -1 is above.
    const point = { x: ring.centerX + 99 * dx, y: ring.centerY + 99 * dy };
    expect(getHueFromPoint(point, ring, false)).toBeCloseTo(hue);
    expect(getHueFromPoint(point, ring, true)).toBeCloseTo(psHue);
  });

  it('reads a hue back from where its indicator stands', () => {
    for (const psDirection of [false, true]) {
      // Starts at 0.5 to keep off the seam, where a rounding error could turn 0 into almost 360.
      for (let hue = 0.5; hue < 360; hue += 7.3) {
        const point = getHueIndicatorPosition(hue, ring, psDirection);
        expect(getHueFromPoint(point, ring, psDirection)).toBeCloseTo(hue);
      }
    }
  });
});

describe('the hue bar', () => {
  const bar = { left: 8, top: 100, width: 180, height: 18 };

  it('gives the hue under the pointer, held at its ends', () => {
    const hueAt = (x: number) => getHueFromBarPoint({ x, y: 0 }, bar);
    // The bar runs from 8 to 188, so 98 is its middle and gives 180. The right end gives 359 and
    // not 360, which would be the same red as 0.
    expect([0, 8, 98, 188, 500].map(hueAt)).toEqual([0, 0, 180, 359, 359]);
    expect(getHueFromBarPoint({ x: 8, y: 0 }, { ...bar, width: 0 })).toBeUndefined();
  });

  it('can be taken where the indicator overhangs it', () => {
    // Centred on the bar's right end: 188 - 6 = 182 and 109 - 11 = 98.
    const indicator = getHueBarIndicatorRect(bar, 360, 12, 22);
    expect(indicator).toEqual({ left: 182, top: 98, width: 12, height: 22 });
    // The indicator's top right corner, outside the bar both ways; edges count as inside.
    expect(isPointInHueBarHitArea({ x: 194, y: 98 }, bar, indicator)).toBe(true);
    expect(isPointInHueBarHitArea({ x: 181, y: 99 }, bar, indicator)).toBe(false);
  });
});
