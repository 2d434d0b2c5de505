import { expect, it } from 'vitest';
import { getColorModeSelectContentHeight, resolveColorModeSelectSide } from './modeSelectPlace';

it('opens the mode menu below while it fits there to the pixel, else to the left', () => {
  const height = getColorModeSelectContentHeight(3, true);
  expect([height, getColorModeSelectContentHeight(3, false)]).toEqual([229, 135]);
  const sideIn = (viewportHeight: number) =>
    resolveColorModeSelectSide({ top: 300, height: 24 }, viewportHeight, height);
  expect([sideIn(324 + 241), sideIn(324 + 240)]).toEqual(['bottom', 'left']);
});
