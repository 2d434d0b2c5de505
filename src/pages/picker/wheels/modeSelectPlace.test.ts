/*
 * Checks the reckoned height of the mode menu and the side it opens on.
 */
import { expect, it } from 'vitest';
import { getColorModeSelectContentHeight, resolveColorModeSelectSide } from './modeSelectPlace';

it('opens the mode menu below while it fits there to the pixel, else to the left', () => {
  const height = getColorModeSelectContentHeight(3);
  expect(height).toBe(229);
  // The trigger ends at 324; of the 233 pixels below it, 4 go to the gap, which leaves exactly
  // 229.
  const sideIn = (panelBottom: number) =>
    resolveColorModeSelectSide({ top: 300, height: 24 }, panelBottom, height);
  expect([sideIn(324 + 233), sideIn(324 + 232)]).toEqual(['bottom', 'left']);
});
