/*
 * Checks which texts count as a colour, what a colour without a name is called, and which drafts
 * of a rename are worth storing.
 */
import { expect, test } from 'vitest';
import {
  getSwatchCardColorRenameDraft,
  getSwatchCardColorRgbName,
  getSwatchCardRgbSegments,
  parseSwatchCardHexRgb,
  resolveSwatchCardColorRenameCommit,
} from './swatchColorName';

test('a colour text must be "#" and six digits', () => {
  expect(parseSwatchCardHexRgb(' #0A0b0C ')).toEqual({ r: 10, g: 11, b: 12 });
  for (const text of ['#123', '0a0b0c', '#0a0b0cff', '#0a0b0g', '']) {
    expect(parseSwatchCardHexRgb(text)).toBeUndefined();
    expect(getSwatchCardRgbSegments(text)).toBeUndefined();
  }
  // Only the display form is padded: 07 is 7 and shows as 007, while 80 is 128 and fills its three
  // digits.
  expect(getSwatchCardRgbSegments('#0780ff')).toEqual({ r: '007', g: '128', b: '255' });
});

test('a colour without a name is called by its channels', () => {
  const template = 'RGB ({rgb})';
  expect(getSwatchCardColorRgbName(template, '#ff8000')).toBe('RGB (255, 128, 0)');
  // A text that is no colour falls back to black instead of failing.
  expect(getSwatchCardColorRgbName(template, 'none')).toBe('RGB (0, 0, 0)');
  expect(getSwatchCardColorRenameDraft('  ', 'RGB (255, 128, 0)')).toBe('RGB (255, 128, 0)');
});

test('only a name of the user is stored', () => {
  const store = (draft: string) => resolveSwatchCardColorRenameCommit(draft, ' 255, 128, 0 ');
  // Both sides are trimmed before they are compared, so the default name counts as unchanged
  // despite its spaces.
  expect([' amber ', '  ', '255, 128, 0 '].map(store)).toEqual(['amber', '', '']);
});
