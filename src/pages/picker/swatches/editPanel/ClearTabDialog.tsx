import { useEffect, useEffectEvent } from 'react';
import type { ColorPickerSizeLevel } from '../../../../common/picker/sizeLevel';
import { type ColorPickTheme, DEFAULT_THEME } from '../../../../common/picker/theme';
import { t } from '../../../kit/translations';
import { useColorPickerDialog } from '../../components/dialogs/useColorPickerDialog';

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
  const openDialog = useColorPickerDialog();
  const answer = useEffectEvent((confirmed: boolean) => (confirmed ? onConfirm() : onCancel()));

  useEffect(() => {
    let isCurrent = true;
    void openDialog({
      theme,
      size,
      title: t('ColorPick.id4418'),
      content: t('ColorPick.id4914', { title: tabTitle }),
      buttons: [
        { label: t('ColorPick.id814'), kind: 'secondary' },
        { label: t('ColorPick.id2029'), kind: 'primary' },
      ],
    }).then(({ confirmed }) => {
      if (isCurrent) answer(confirmed);
    });
    return () => {
      isCurrent = false;
    };
  }, [theme, size, tabTitle, openDialog]);
  return null;
}
