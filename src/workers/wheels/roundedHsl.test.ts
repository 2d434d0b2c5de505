/*
 * Checks the rounded conversions at the points where a formula could divide by zero, and holds
 * hslToRgb, which has its own arithmetic, to the conversion through linear light.
 */
import { expect, test } from 'vitest';
import { hslUiToLinearRgb } from '../../common/color/hsl';
import { linearToSrgbFloat } from '../../common/color/srgb';
import { hexToHsl, hslToHex, hslToHsv, hslToRgb, hsvToHsl } from './roundedHsl';

test('black, white and pure colours have no gaps', () => {
  expect(hsvToHsl(0, 100, 100)).toEqual({ h: 0, s: 100, l: 50 });
  expect(hsvToHsl(40, 0, 100)).toEqual({ h: 40, s: 0, l: 100 });
  // Black has no saturation, so 70 becomes 0, while the hue is handed through.
  expect(hsvToHsl(40, 70, 0)).toEqual({ h: 40, s: 0, l: 0 });
  expect(hslToHsv(0, 100, 50)).toEqual({ h: 0, s: 100, v: 100 });
  expect(hslToHsv(40, 70, 0)).toEqual({ h: 40, s: 0, v: 0 });
  expect(hslToRgb(0, 1, 0.5)).toEqual([255, 0, 0]);
  expect(hexToHsl('#ff0000')).toEqual({ h: 0, s: 100, l: 50 });
  // 128 / 255 is 50.2 percent, rounded to 50; the text may lack its "#".
  expect(hexToHsl('808080')).toEqual({ h: 0, s: 0, l: 50 });
});

test('preview colours are the colours of the records', () => {
  for (let h = 0; h <= 360; h += 7) {
    for (const [s, l] of [
      [0, 30],
      [35, 20],
      [80, 49],
      [100, 50],
      [61, 92],
    ] as const) {
      const { r, g, b } = linearToSrgbFloat(hslUiToLinearRgb(h, s, l));
      const [red, green, blue] = hslToRgb(h, s / 100, l / 100);
      // Channels are compared unrounded, to within 0.005.
      expect(red).toBeCloseTo(r * 255);
      expect(green).toBeCloseTo(g * 255);
      expect(blue).toBeCloseTo(b * 255);
    }
  }
  // Green is 0.504 × 255 = 128.52, which must round up to 129, hex 81; cutting it off would give
  // 80.
  expect(hslToHex(120, 100, 25.2)).toBe('#008100');
});
