/*
 * Draws the wheel's layers into plain arrays and compares single pixels with the colours that the
 * picker works out for the same points. Drawing and picking are separate calculations, so these
 * tests hold them together: what is seen under the pointer must be what a press selects. Alpha is
 * checked at the edges, where a shape fades into what surrounds it.
 */
import { describe, expect, it } from 'vitest';
import type { Rgb } from '../../common/color/spaces';
import type { ColorWheelMode } from '../../common/picker/colorModes';
import { getColorPickerGamutCanvasBackground } from '../../common/picker/theme';
import { createCompleteColorInfo } from '../../pages/picker/color/createCompleteColorInfo';
import {
  getClampedCenterPoint,
  positionToHSL,
  positionToHSV,
} from '../../pages/picker/wheels/centerArea';
import { drawColorSquare } from './drawColorSquare';
import { getHueFromPoint } from './hueRing';
import { type CenterLayer, drawLayer, getLayerPlace, type StaticLayer } from './staticLayers';
import { bar, ring } from './wheels.fixtures';

const hues = [0, 37, 60, 119.5, 180, 200, 300, 359.9];

type Pixel = readonly [r: number, g: number, b: number, alpha: number];

/**
 * Views the four bytes of one pixel in place. They come out as r, g, b, alpha because packed
 * pixels hold red in the lowest byte and the machine is little-endian.
 */
function readPixel(pixels: Int32Array, index: number): Pixel {
  return [...new Uint8Array(pixels.buffer, index * 4, 4)] as unknown as Pixel;
}

/**
 * The largest difference in one channel; alpha is left out and has to be checked apart.
 */
function difference([r, g, b]: Pixel, color: Rgb): number {
  return Math.max(Math.abs(r - color.r), Math.abs(g - color.g), Math.abs(b - color.b));
}

/** Draws the layer and reads it by points of the wheel's canvas: those in the middle of its pixels. */
function draw(layer: StaticLayer) {
  const { left, top, side } = getLayerPlace(layer);
  const pixels = new Int32Array(side * side);
  drawLayer(pixels, layer);
  const toPixel = (page: number, start: number) => Math.floor(page * layer.renderScale) - start;
  return {
    side,
    // Takes a point of the page and also returns the middle of the pixel it falls in, since that
    // is where the drawn colour belongs. At scale 2, x = 20.3 falls in picture pixel 40, whose
    // middle is 20.25 on the page.
    at(x: number, y: number) {
      const [column, row] = [toPixel(x, left), toPixel(y, top)];
      const point = {
        x: (left + column + 0.5) / layer.renderScale,
        y: (top + row + 0.5) / layer.renderScale,
      };
      return { pixel: readPixel(pixels, row * side + column), point };
    },
  };
}

/**
 * Hue 0 and scale 1 are only defaults, which a test replaces by spreading the layer.
 */
function centerOf(mode: ColorWheelMode, geometry = ring, theme: 'dark' | 'light' = 'dark') {
  const hslPlaneBase = getColorPickerGamutCanvasBackground(theme);
  return { type: 'center', geometry, mode, hue: 0, renderScale: 1, hslPlaneBase } as CenterLayer;
}

/** Colour records go another way, through linear light, so a channel may round differently. */
it.each([
  ['hsv', 'HSV'],
  ['vhsv', 'VHSV'],
] as const)('draws all saturations and values of a hue in the %s square', (mode, type) => {
  // With 101 pixels a side, one pixel is exactly one percent of saturation or value.
  const pixels = new Int32Array(101 * 101);
  for (const hue of hues) {
    drawColorSquare(pixels, 101, hue, mode);
    for (let s = 0; s <= 100; s += 5) {
      for (let v = 0; v <= 100; v += 5) {
        const { rgbValue } = createCompleteColorInfo({ type, value: { h: hue, s, v } });
        // Value runs upwards, so row 0 holds v = 100. For s = 20 and v = 75 the index is 25 × 101
        // + 20 = 2545.
        const pixel = readPixel(pixels, (100 - v) * 101 + s);
        expect(difference(pixel, rgbValue)).toBeLessThanOrEqual(1);
      }
    }
  }
});

describe.each([1, 1.25, 2])('at scale %d a press picks the colour that is shown there', scale => {
  it.each([
    ['hsv', ring],
    ['vhsv', ring],
    ['hsl', ring],
    ['hsv', bar],
    ['vhsv', bar],
    ['hsl', bar],
  ] as const)('%s, %#', (mode, geometry) => {
    for (const hue of hues) {
      const drawn = draw({ ...centerOf(mode, geometry), hue, renderScale: scale });
      // The triangle has a middle of its own, apart from that of the squares.
      const middle = { x: mode === 'hsl' ? geometry.hslCenterX : geometry.centerX };
      for (let step = 0; step < 200; step++) {
        // The points form a spiral: each step turns by one radian and goes 0.6 further out, up to
        // 119.4. Those that fall outside the area are skipped below.
        const x = middle.x + Math.cos(step) * step * 0.6;
        const y = geometry.centerY + Math.sin(step) * step * 0.6;
        // Edges are another matter.
        const isInside = [-2, 2].every(d =>
          [-2, 2].every(e => {
            // Clamping leaves a point as it is only within the area. All four corners, two page
            // pixels away each way, must pass, which keeps blended edge pixels out of the
            // comparison.
            const point = { x: x + d, y: y + e };
            const { x: clampedX, y: clampedY } = getClampedCenterPoint(point, geometry, mode);
            return clampedX === point.x && clampedY === point.y;
          }),
        );
        if (!isInside) continue;
        const { pixel, point } = drawn.at(x, y);
        // The colour is worked out for the pixel's middle, not for x and y, or the distance
        // between them would count as an error.
        const { rgbValue } = createCompleteColorInfo(
          mode === 'hsl'
            ? { type: 'HSL', value: { h: hue, ...positionToHSL(point, geometry) } }
            : {
                type: mode === 'hsv' ? 'HSV' : 'VHSV',
                value: { h: hue, ...positionToHSV(point, geometry) },
              },
        );
        expect(pixel[3]).toBe(255);
        expect(difference(pixel, rgbValue)).toBeLessThanOrEqual(2);
      }
    }
  });

  it.each([false, true])('hue ring, for "PS": %s', psHueRing => {
    const drawn = draw({
      type: 'ring',
      geometry: ring,
      hueRingSize: 230,
      renderScale: scale,
      psHueRing,
    });
    for (let angle = 0; angle < 2 * Math.PI; angle += 0.1) {
      // Radius 99 is the middle line of the ring, whose edges lie at 90 and 108, so the pixels
      // here are opaque.
      const { pixel, point } = drawn.at(
        ring.centerX + Math.cos(angle) * 99,
        ring.centerY + Math.sin(angle) * 99,
      );
      const value = { h: getHueFromPoint(point, ring, psHueRing), s: 100, l: 50 };
      const { rgbValue } = createCompleteColorInfo({ type: 'HSL', value });
      expect(pixel[3]).toBe(255);
      // One degree of hue moves a channel by 255 / 60 = 4.25, so this allows a little less than
      // one degree.
      expect(difference(pixel, rgbValue)).toBeLessThanOrEqual(4);
    }
  });
});

it('fades the edges of the hue ring over one pixel of the page', () => {
  const layer = { geometry: ring, hueRingSize: 230, renderScale: 2, psHueRing: false } as const;
  const drawn = draw({ type: 'ring', ...layer });
  const alphaAt = (radius: number) => drawn.at(ring.centerX + radius, ring.centerY).pixel[3];
  // At scale 2 a radius of 90.5 is one picture pixel past the inner edge, half a pixel of the
  // page: coverage 0.5 gives alpha 128. At 91 the coverage reaches 1. The outer edge mirrors this.
  expect([89.5, 90, 90.5, 91, 107, 107.5, 108].map(alphaAt)).toEqual([0, 0, 128, 255, 255, 128, 0]);
});

describe('around the triangle', () => {
  it('there is nothing inside a hue ring', () => {
    const drawn = draw(centerOf('hsl'));
    const left = ring.hslCenterX - ring.centerAreaRadius / 2;
    // These are the pixels on either side of the left edge. Their middles lie half a pixel from
    // it, which makes the coverage 0 and 1.
    const alphas = [-0.5, 0.5].map(dx => drawn.at(left + dx, ring.centerY).pixel[3]);
    expect(alphas).toEqual([0, 255]);
  });

  it.each([
    ['dark', [255, 255, 255, 20]],
    ['light', [0, 0, 0, 13]],
  ] as const)('there is a plane of the %s theme above a hue bar', (theme, base) => {
    const layer = centerOf('hsl', bar, theme);
    // The last column is therefore 8 + 216 - 1 = 223 and the last row 215, the corners read below.
    expect(getLayerPlace(layer)).toEqual({ left: 8, top: 0, side: 216 });
    const drawn = draw(layer);
    for (const [x, y] of [
      [8, 0],
      [223, 0],
      [223, 215],
    ] as const) {
      expect(drawn.at(x, y).pixel).toEqual(base);
    }
    // The left edge runs through the middle of these pixels.
    expect(drawn.at(22, 108).pixel[3]).toBeGreaterThan(130);
    // Half coverage alone gives 127.5; the plane shows through the other half and adds about 10 in
    // the dark theme and 6.5 in the light one.
    expect(drawn.at(22, 108).pixel[3]).toBeLessThan(160);
  });
});
