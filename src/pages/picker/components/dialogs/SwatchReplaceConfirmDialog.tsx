/*
 * Puts a pending replacement to the user as a question with two buttons and passes the answer on.
 * The request is read from its signal during rendering, and `usePendingDialog` gets it along with
 * the texts.
 */
import { type ColorPickTheme, DEFAULT_THEME } from '../../../../common/picker/theme';
import { t } from '../../../kit/translations';
import { MvCheckMark, MvColorCrossLarge } from '../../state/looks/icons';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import {
  cancelSwatchReplace,
  confirmSwatchReplace,
  pendingSwatchReplaceConfirm,
} from '../swatchCard/swatchReplaceConfirm';
import { usePendingDialog } from './usePendingDialog';

/** Asks before a colour of a swatch card is replaced. Draws nothing in the page itself. */
export function SwatchReplaceConfirmDialog({
  theme = DEFAULT_THEME,
  size,
}: {
  theme?: ColorPickTheme;
  size: ColorPickerSizeLevel;
}): null {
  usePendingDialog({
    pending: pendingSwatchReplaceConfirm.value,
    theme,
    size,
    // The question is the same for every request, so the pending value isn't used. The primary
    // button is the one that confirms.
    describe: () => ({
      title: t('ColorPick.id4418'),
      content: t('ColorPick.swatchReplaceQuestion'),
      checkboxLabel: t('ColorPick.dontAskAgain'),
      buttons: [
        { label: t('ColorPick.id814'), icon: <MvColorCrossLarge size={16} />, kind: 'secondary' },
        { label: t('ColorPick.id2029'), icon: <MvCheckMark size={16} />, kind: 'primary' },
      ],
    }),
    // The checkbox only counts together with a confirmation: ticking it and then declining leaves
    // no trace of the tick.
    onAnswer({ confirmed, checkboxChecked }) {
      if (confirmed) confirmSwatchReplace(checkboxChecked);
      else cancelSwatchReplace();
    },
  });
  return null;
}
