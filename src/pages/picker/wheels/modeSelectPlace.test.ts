import { expect, it } from 'vitest';
import { getColorModeSelectContentHeight, resolveColorModeSelectSide } from './modeSelectPlace';

it('opens the mode menu below while it fits there to the pixel, else to the left', () => {
  const height = getColorModeSelectContentHeight(3);
  expect(height).toBe(229);
  const sideIn = (viewportHeight: number) =>
    resolveColorModeSelectSide({ top: 300, height: 24 }, viewportHeight, height);
  expect([sideIn(324 + 241), sideIn(324 + 240)]).toEqual(['bottom', 'left']);
});
