/*
 * Draws the pictures of the colour wheels into pixel arrays and checks single pixels of them. The
 * first group takes a place, asks the picking code which colour belongs there, and compares that
 * with the drawn pixel, so that drawing and picking cannot drift apart. The other tests look at
 * alpha: how the ring and the triangle fade at their edges, and what lies around the triangle
 * beside a ring or a bar.
 */
import { describe, expect, it } from 'vitest';
import { createCompleteColorInfo } from '../color/createCompleteColorInfo';
import type { Rgb } from '../color/spaces';
import { getColorPickerGamutCanvasBackground } from '../picker/theme';
import { hslToPosition, positionToHSL } from './centerArea';
import { drawColorSquare } from './drawColorSquare';
import { drawHslTriangle, getHslTriangleDisplaySize } from './drawHslTriangle';
import { drawHueRing } from './drawHueRing';
import { getHueFromPoint } from './hueRing';
import { bar, ring } from './wheels.fixtures';

const dark = getColorPickerGamutCanvasBackground('dark');
const hues = [0, 37, 60, 119.5, 180, 200, 300, 359.9];

function readPixel(pixels: Int32Array, side: number, x: number, y: number) {
  // Four bytes for a pixel, in memory order: with a side of 101, pixel (5, 2) starts at byte (2 *
  // 101 + 5) * 4 = 828. Spread into a plain array, they can be compared with `toEqual`.
  return [...new Uint8Array(pixels.buffer, (y * side + x) * 4, 4)];
}

/** Colour records go another way, through linear light, so a channel may round differently. */
function expectColor([r, g, b, alpha]: number[], expected: Rgb): void {
  expect(alpha).toBe(255);
  for (const [drawn, picked] of [
    [r, expected.r],
    [g, expected.g],
    [b, expected.b],
  ] as [number, number][]) {
    expect(Math.abs(drawn - picked)).toBeLessThanOrEqual(1);
  }
}

describe('what the centre shows is what a press there picks', () => {
  it.each([
    ['hsv', 'HSV'],
    ['vhsv', 'VHSV'],
  ] as const)('on the %s square', (mode, type) => {
    // With 101 pixels a side, one pixel stands for one percent: `s` is the column, and a `v` of
    // 100 is row 0.
    const side = 101;
    const pixels = new Int32Array(side * side);
    for (const hue of hues) {
      drawColorSquare(pixels, side, hue, mode);
      for (let s = 0; s <= 100; s += 5) {
        for (let v = 0; v <= 100; v += 5) {
          const { rgbValue } = createCompleteColorInfo({ type, value: { h: hue, s, v } });
          expectColor(readPixel(pixels, side, s, 100 - v), rgbValue);
        }
      }
    }
  });

  it.each([
    ['ring', ring],
    ['bar', bar],
  ])('on the triangle (%s)', (_, geometry) => {
    const size = getHslTriangleDisplaySize(geometry);
    const side = size * 3;
    const pixels = new Int32Array(side * side);
    // From a place on the page to a pixel, at three pixels for each one of the page. With a size
    // of 203, the centre gives floor(101.5 * 3) = 304.
    const toPixel = (position: number, center: number) =>
      Math.floor((position - center + size / 2) * 3);
    for (const hue of hues) {
      drawHslTriangle(pixels, side, hue, geometry, dark);
      // `expectColor` wants full opacity, so the grid keeps off the edges of the triangle.
      for (let s = 10; s <= 90; s += 8) {
        for (let l = 5; l <= 95; l += 5) {
          const point = hslToPosition(s, l, geometry);
          const x = toPixel(point.x, geometry.hslCenterX);
          const y = toPixel(point.y, geometry.centerY);
          // Rounding down has moved the point by up to a pixel, so the expected colour is taken at
          // the middle of the pixel that was hit: 304 goes back to 304.5 / 3 - 101.5 = 0 from the
          // centre.
          const middle = {
            x: (x + 0.5) / 3 - size / 2 + geometry.hslCenterX,
            y: (y + 0.5) / 3 - size / 2 + geometry.centerY,
          };
          const value = { h: hue, ...positionToHSL(middle, geometry) };
          const { rgbValue } = createCompleteColorInfo({ type: 'HSL', value });
          expectColor(readPixel(pixels, side, x, y), rgbValue);
        }
      }
    }
  });

  it('on the hue ring, in both directions', () => {
    const size = 230;
    const side = 288;
    for (const psDirection of [false, true]) {
      const pixels = new Int32Array(side * side);
      drawHueRing(pixels, side, size, ring, psDirection);
      for (let angle = 0; angle < 2 * Math.PI; angle += 0.1) {
        const x = Math.round(side / 2 + Math.cos(angle) * 99 * (side / size));
        const y = Math.round(side / 2 + Math.sin(angle) * 99 * (side / size));
        // The hue is asked for the rounded pixel, not for `angle`: at about 1.25 pixels for each
        // one of the page, the two differ a little.
        const point = {
          x: ring.centerX + ((x - side / 2) * size) / side,
          y: ring.centerY + ((y - side / 2) * size) / side,
        };
        const value = { h: getHueFromPoint(point, ring, psDirection), s: 100, l: 50 };
        const { rgbValue } = createCompleteColorInfo({ type: 'HSL', value });
        expectColor(readPixel(pixels, side, x, y), rgbValue);
      }
    }
  });
});

it('fades the edges of the hue ring over one pixel of the page', () => {
  const pixels = new Int32Array(460 * 460);
  drawHueRing(pixels, 460, 230, ring, false);
  // At two pixels for each one of the page, radius 90.5 is column 230 + 181 = 411: halfway through
  // the fade from 90 to 91, where half of 255 rounds to 128.
  const alphaAt = (radius: number) => readPixel(pixels, 460, 230 + radius * 2, 230)[3];
  expect([89.5, 90, 90.5, 91, 107, 107.5, 108].map(alphaAt)).toEqual([0, 0, 128, 255, 255, 128, 0]);
});

describe('around the triangle', () => {
  it('is nothing beside a hue ring, and half a pixel on an edge is half covered', () => {
    const size = getHslTriangleDisplaySize(ring);
    const side = size * 3;
    const pixels = new Int32Array(side * side);
    drawHslTriangle(pixels, side, 0, ring, dark);
    // The left edge stands half a radius from the centre. Row 304 below is the middle one of 203 *
    // 3 = 609.
    const left = side / 2 - (ring.centerAreaRadius * 3) / 2;
    const alphas = [-1, 0, 1].map(dx => readPixel(pixels, side, Math.floor(left) + dx, 304)[3]);
    expect(size).toBe(203);
    expect(alphas).toEqual([0, 128, 255]);
  });

  it.each([
    ['dark', [255, 255, 255, 20]],
    ['light', [0, 0, 0, 13]],
  ] as const)('is the plane of the %s theme beside a hue bar', (theme, base) => {
    const side = getHslTriangleDisplaySize(bar) * 3;
    const pixels = new Int32Array(side * side);
    drawHslTriangle(pixels, side, 0, bar, getColorPickerGamutCanvasBackground(theme));
    const row = Array.from({ length: side }, (_, x) => readPixel(pixels, side, x, 200));
    const start = row.findIndex(pixel => pixel[3] !== 0);
    const end = row.findLastIndex(pixel => pixel[3] !== 0);
    expect(row[end]).toEqual(base);
    // The plane is as wide as the square of the other modes, and stands where it stands.
    expect(end - start + 1).toBe(216 * 3);
    // Back from pixels to the page: the middle of the picture stands at `hslCenterX`.
    const left = bar.hslCenterX + (start - side / 2) / 3;
    expect(Math.abs(left - 8)).toBeLessThan(0.1);
  });
});
