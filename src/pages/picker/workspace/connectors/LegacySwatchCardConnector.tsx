/*
 * Binds the swatch card with a given id to its view and passes the user's changes on to the card
 * store. The store works with indices, so each render looks up the card's present index from the
 * id. Removing and renaming can finish after the cards have changed and therefore look up their
 * place again through withColor; dropping, reordering and replacing use the index of the render.
 */
import type { ComponentProps } from 'react';
import { hexToOklch, oklchToHex } from '../../../../common/color/oklch';
import { t } from '../../../kit/translations';
import { colorInfoToOklch } from '../../color/colorInfoConversions';
import { useColorPickerDialog } from '../../components/dialogs/useColorPickerDialog';
import { SwatchCard } from '../../components/swatchCard/SwatchCard';
import { requestSwatchReplaceConfirm } from '../../components/swatchCard/swatchReplaceConfirm';
import { useDuplicateFlash } from '../../components/swatchCard/useDuplicateFlash';
import {
  findSwatchCardColorIndex,
  findSwatchCardIndexById,
  type SwatchCardColor,
} from '../../state/cards/swatchCard';
import {
  appendSwatchCardColor,
  insertSwatchCardColor,
  moveSwatchCardColor,
  removeSwatchCardColor,
  renameSwatchCardColor,
  swatchCards,
  transferSwatchCardColor,
} from '../../state/cards/swatchCardStore';
import { getColorHistoryColorKey } from '../../state/colors/colorHistory';
import { MvCheckMark, MvColorCrossLarge } from '../../state/looks/icons';
import { getControlledColorInfo } from '../../sync/colors/controlledColor';
import { applyStoredColor } from './chooseColor';
import { settledColorKey } from './settledColorKey';

/**
 * Required, because the dialog for removing a colour needs the size and theme, too.
 */
type Look = Required<Pick<ComponentProps<typeof SwatchCard>, 'size' | 'theme' | 'layoutMode'>>;

/** The card with that id; an empty one when the list does not have it. */
export function LegacySwatchCardConnector({
  boundCardId = -1,
  ...look
}: Look & { boundCardId?: number }) {
  const openDialog = useColorPickerDialog();
  const flash = useDuplicateFlash(boundCardId);
  const cardIndex = findSwatchCardIndexById(swatchCards.value, boundCardId);
  const { title = '', colors = [] } = swatchCards.value[cardIndex] ?? {};

  // Takes the colour and not its index, which may belong to another colour by the time the dialog
  // is answered.
  async function confirmAndRemove(color: SwatchCardColor): Promise<void> {
    const { confirmed } = await openDialog({
      ...{ size: look.size, theme: look.theme },
      title: t('ColorPick.id4418'),
      content: t('ColorPick.id5040'),
      buttons: [
        { kind: 'secondary', label: t('ColorPick.id814'), icon: <MvColorCrossLarge size={16} /> },
        { kind: 'primary', label: t('ColorPick.id4961'), icon: <MvCheckMark size={16} /> },
      ],
    });
    if (confirmed) withColor(color, removeSwatchCardColor);
  }

  /** Cards and colours may have moved, or gone, while the user was asked or typed. */
  function withColor(
    color: SwatchCardColor,
    change: (cardIndex: number, position: number) => void,
  ): void {
    // Peeks at the store again, because the index and colours of the render are those from before
    // the wait.
    const index = findSwatchCardIndexById(swatchCards.peek(), boundCardId);
    const card = swatchCards.peek()[index];
    const position = card ? findSwatchCardColorIndex(card, color) : -1;
    // When the card or the colour is gone, the position is -1 and the change is dropped.
    if (position >= 0) change(index, position);
  }

  // The selected swatch is the first whose key equals the settled colour's key; with no match the
  // index is -1 and none is selected.
  return (
    <SwatchCard
      {...{ ...look, title, flash }}
      colors={colors.map(oklchToHex)}
      colorNames={colors.map(({ name }) => name)}
      boundCardIndex={cardIndex}
      selectedIndex={colors.findIndex(
        color => getColorHistoryColorKey(color) === settledColorKey.value,
      )}
      onSelect={index => colors[index] && applyStoredColor(colors[index])}
      onAppendCurrentColor={index => {
        // The current colour is fetched when the user acts, not while rendering. One that cannot
        // be converted adds nothing.
        const color = colorInfoToOklch(getControlledColorInfo());
        if (color) appendSwatchCardColor(index, color);
      }}
      onDropExternalColor={(hex, target) => {
        const color = hexToOklch(hex);
        // A dropped text that gives no colour is ignored.
        if (color) insertSwatchCardColor(cardIndex, target.index, color);
      }}
      onReorderColors={(from, to) => moveSwatchCardColor(cardIndex, from, to)}
      onTransferColor={(fromCard, fromColor, target) =>
        transferSwatchCardColor(fromCard, fromColor, cardIndex, target.index)
      }
      onRemoveColor={index => colors[index] && confirmAndRemove(colors[index])}
      onRenameColor={(index, name) => {
        if (!colors[index]) return;
        // The place is the card's index and the colour's position, in the order that the store
        // expects before the name. If the colour moved from position 2 to 0 while the user typed,
        // the one at 0 is renamed.
        withColor(colors[index], (...place) => renameSwatchCardColor(...place, name));
      }}
      onReplaceColor={index => {
        const color = colorInfoToOklch(getControlledColorInfo());
        // Nothing is replaced here: the place and the colour of this moment go to the confirmation
        // request.
        if (color) requestSwatchReplaceConfirm(cardIndex, index, color);
      }}
    />
  );
}
