import { bench, describe } from 'vitest';
import type { ColorWheelMode } from '../src/common/picker/colorModes';
import { getColorPickerGamutCanvasBackground } from '../src/common/picker/theme';
import { getColorWheelMetrics } from '../src/pages/picker/state/looks/wheelLayout';
import { drawLayer } from '../src/workers/wheels/staticLayers';
import { resolveColorWheelGeometry } from '../src/workers/wheels/wheelGeometry';

/* What is drawn anew for every step of a hue drag, beside a plain copy of the same picture. */

const geometry = resolveColorWheelGeometry(getColorWheelMetrics('large', 'bar'));
const hslPlaneBase = getColorPickerGamutCanvasBackground('dark');
const side = geometry.squareSize * 2;
const pixels = new Int32Array(side * side);
const source = new Int32Array(side * side);
let hue = 0;

function draw(mode: ColorWheelMode): void {
  hue = (hue + 1.7) % 360;
  drawLayer(pixels, { type: 'center', geometry, mode, hue, renderScale: 2, hslPlaneBase });
}

/** A function that is given its pictures, like those that draw: with constant ones it is twice as fast. */
function copy(to: Int32Array, from: Int32Array): void {
  for (let i = 0; i < from.length; i++) to[i] = from[i] as number;
}

describe('the centre of the largest wheel at scale 2', () => {
  bench('copy', () => copy(pixels, source));
  bench('HSV', () => draw('hsv'));
  bench('V-HSV', () => draw('vhsv'));
  bench('HSL', () => draw('hsl'));
});
