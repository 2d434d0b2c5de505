/*
 * Follows one report through the removal of a card, to show that ids of cards no longer in the
 * list do not count.
 */
import { expect, test } from 'vitest';
import {
  findLastSwatchCardReports,
  removeSwatchCardIdFromDangerousReports,
  updateDangerousPanelReports,
} from './dangerousPanelReports';
import { setSwatchCards } from './swatchCardStore';

test('a card is the last of a preset also when a report comes again that names a deleted one', () => {
  const card = (id: number) => ({ id, title: `${id}`, colors: [] });
  const report = {
    isCurrentPreset: true,
    presetId: 1,
    presetName: 'Inks',
    swatchCardIds: [3, 4],
  };
  setSwatchCards([card(3), card(4), card(5)]);
  updateDangerousPanelReports([report]);
  expect(findLastSwatchCardReports(4)).toEqual([]);

  setSwatchCards([card(4), card(5)]);
  removeSwatchCardIdFromDangerousReports(3);
  // This puts the deleted 3 back into the report. Of [3, 4] only 4 is still in the list, so 4 is
  // the last card.
  updateDangerousPanelReports([report]);
  expect(findLastSwatchCardReports(4)).toEqual([report]);
  expect(findLastSwatchCardReports(5)).toEqual([]);
});
