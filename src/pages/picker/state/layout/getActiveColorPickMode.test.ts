/*
 * Checks the mode choice on one config whose resident mode is 'hsl': that mode comes back for a
 * resident window, while a held or a temporary window gets 'hsv'.
 */
import { expect, test } from 'vitest';
import { DEFAULT_COLOR_PICK_CONFIG } from '../../../../common/picker/windowConfig';
import { getActiveColorPickMode } from './getActiveColorPickMode';

test('only a resident window that is not held uses its resident mode', () => {
  const config = { ...DEFAULT_COLOR_PICK_CONFIG, isResident: true, residentMode: 'hsl' } as const;
  expect(getActiveColorPickMode({ ...config, windowMode: 'resident' })).toBe('hsl');
  expect(getActiveColorPickMode({ ...config, windowMode: 'resident' }, true)).toBe('hsv');
  expect(getActiveColorPickMode({ ...config, windowMode: 'temporary' })).toBe('hsv');
});
