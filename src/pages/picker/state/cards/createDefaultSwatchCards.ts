import type { TranslationKey } from '../../../../common/translations';
import { t } from '../../../kit/translations';
import { DEFAULT_SWATCH_CARDS } from './defaultSwatchCards';
import type { SwatchCardRecord } from './swatchCard';

/** In the order of the cards. */
const titleIds: readonly TranslationKey[] = [
  'ColorPick.defaultCardSkin',
  'ColorPick.defaultCardBlossom',
  'ColorPick.defaultCardForest',
  'ColorPick.defaultCardPigments',
  'ColorPick.defaultCardMountains',
  'ColorPick.defaultCardStone',
  'ColorPick.defaultCardDusk',
];

/** Named in the language of the moment: from then on, they are the user's own like any other cards. */
export function createDefaultSwatchCards(): SwatchCardRecord[] {
  return DEFAULT_SWATCH_CARDS.map((card, index) => {
    const titleId = titleIds[index];
    return { ...card, title: titleId ? t(titleId) : card.title };
  });
}
