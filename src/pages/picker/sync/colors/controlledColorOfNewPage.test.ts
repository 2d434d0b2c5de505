/*
 * Sends configuration messages through syncLegacyColorSnapshot and checks which ones still change
 * the shown colour.
 */
import { expect, test } from 'vitest';
import { currentColor } from '../../state/colors/activeColor';
import { setControlledColorInfo } from './controlledColor';
import { syncLegacyColorSnapshot } from './syncLegacyColorSnapshot';

const configure = (color: string) =>
  syncLegacyColorSnapshot({
    type: 'operate',
    sender: 'console',
    payload: { key: 'ColorPickConfig', color },
  });

// On its own, since a picker never goes back to having no colour of its own.
test('the colour of a configuration counts until the picker has one of its own', () => {
  for (const text of ['00FF00', '#0000ff', '#12345', '#1234567']) {
    expect(configure(text)).toBe(true);
  }
  // The two malformed texts also returned true, since a message brought them, yet the last valid
  // colour stays.
  expect(currentColor.value).toBe('#0000ff');
  setControlledColorInfo({ originalType: 'RGB', rgbValue: { r: 0, g: 0, b: 1 } });
  // True means handled here, not applied: the picker's own colour wins.
  expect(configure('#ffffff')).toBe(true);
  expect(currentColor.value).toBe('#000001');
});
