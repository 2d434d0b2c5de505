import { type ColorPickTheme, DEFAULT_THEME } from '../../../../common/picker/theme';
import { t } from '../../../kit/translations';
import { usePendingDialog } from '../../components/dialogs/usePendingDialog';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';

/** Asks, as long as it is mounted, whether the tab is to be emptied. Draws nothing in the page itself. */
export function ClearTabDialog({
  theme = DEFAULT_THEME,
  size,
  tabTitle,
  onCancel,
  onConfirm,
}: {
  theme?: ColorPickTheme;
  size: ColorPickerSizeLevel;
  tabTitle: string;
  onCancel: () => void;
  onConfirm: () => void;
}): null {
  usePendingDialog({
    pending: tabTitle,
    theme,
    size,
    describe: title => ({
      title: t('ColorPick.id4418'),
      content: t('ColorPick.id4914', { title }),
      buttons: [
        { label: t('ColorPick.id814'), kind: 'secondary' },
        { label: t('ColorPick.id2029'), kind: 'primary' },
      ],
    }),
    onAnswer: ({ confirmed }) => (confirmed ? onConfirm() : onCancel()),
  });
  return null;
}
