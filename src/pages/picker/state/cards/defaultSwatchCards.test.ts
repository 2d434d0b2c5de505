/*
 * Checks that the built-in colours, though kept in OKLCH, convert to distinct whole 8-bit sRGB
 * values.
 */
import { expect, test } from 'vitest';
import { oklchToLinearRgb } from '../../../../common/color/oklch';
import { linearToSrgbChannel } from '../../../../common/color/srgb';
import { getColorHistoryColorKey } from '../colors/colorHistory';
import { DEFAULT_SWATCH_CARDS } from './defaultSwatchCards';

test.each(DEFAULT_SWATCH_CARDS)('$title has 30 different colours, all exactly 8-bit', card => {
  // Two colours with the same key would shrink the set below 30.
  expect(new Set(card.colors.map(getColorHistoryColorKey)).size).toBe(30);
  for (const color of card.colors) {
    for (const channel of Object.values(oklchToLinearRgb(color))) {
      const value = linearToSrgbChannel(channel) * 255;
      // Leaves room for floating-point error only: 127.00005 passes, 127.3 does not.
      expect(Math.abs(value - Math.round(value))).toBeLessThan(0.0001);
    }
  }
});
