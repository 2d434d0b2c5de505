import { bench, describe } from 'vitest';
import { getColorPickerGamutCanvasBackground } from '../src/common/picker/theme';
import { drawColorSquare } from '../src/common/wheels/drawColorSquare';
import { drawHslTriangle, getHslTriangleDisplaySize } from '../src/common/wheels/drawHslTriangle';
import { resolveColorWheelGeometry } from '../src/common/wheels/wheelGeometry';
import { getColorWheelMetrics } from '../src/pages/picker/state/looks/wheelLayout';

/*
 * The centre of the largest wheel, drawn anew for every step of a hue drag, beside plain copies of the
 * same picture.
 */

const geometry = resolveColorWheelGeometry(getColorWheelMetrics('large', 'bar'));
const base = getColorPickerGamutCanvasBackground('dark');
let hue = 0;
const nextHue = () => (hue = (hue + 1.7) % 360);

function copyPixels(from: Int32Array, to: Int32Array): void {
  for (let i = 0; i < from.length; i++) to[i] = from[i] as number;
}

function copyBytes(from: Int32Array, to: Int32Array): void {
  const source = new Uint8Array(from.buffer);
  const target = new Uint8Array(to.buffer);
  for (let i = 0; i < source.length; i++) target[i] = source[i] as number;
}

function picture(side: number) {
  return { side, pixels: new Int32Array(side * side), source: new Int32Array(side * side) };
}

describe('square', () => {
  const { side, pixels, source } = picture(geometry.squareSize * 2);
  bench('copy, byte by byte', () => copyBytes(source, pixels));
  bench('copy, pixel by pixel', () => copyPixels(source, pixels));
  bench('HSV', () => drawColorSquare(pixels, side, nextHue(), 'hsv'));
  bench('V-HSV', () => drawColorSquare(pixels, side, nextHue(), 'vhsv'));
});

describe('triangle', () => {
  const { side, pixels, source } = picture(getHslTriangleDisplaySize(geometry) * 3);
  bench('copy, byte by byte', () => copyBytes(source, pixels));
  bench('copy, pixel by pixel', () => copyPixels(source, pixels));
  bench('HSL', () => drawHslTriangle(pixels, side, nextHue(), geometry, base));
});
