/*
 * Walks through mode changes in order, each step relying on the one before.
 */
import { expect, test } from 'vitest';
import {
  colorMode,
  hasColorWheelModeMemory,
  lastColorWheelMode,
  lastLabMode,
  updateColorMode,
} from './colorModes';

test('each surface remembers the mode it was left in', () => {
  updateColorMode('full');
  expect(hasColorWheelModeMemory.value).toBe(false);
  updateColorMode('hsl');
  expect([colorMode.value, lastColorWheelMode.value, lastLabMode.value]).toEqual([
    'hsl',
    'hsl',
    'full',
  ]);
  expect(hasColorWheelModeMemory.value).toBe(true);
  // The Lab memory is written on leaving, so it still says full while cmyk is shown.
  updateColorMode('cmyk');
  expect([lastColorWheelMode.value, lastLabMode.value]).toEqual(['hsl', 'full']);
});
