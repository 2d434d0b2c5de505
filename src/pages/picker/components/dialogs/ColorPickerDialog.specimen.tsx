/*
 * Shows a dialog's body with a checkbox and two icon buttons, in a plain box instead of a window
 * of its own. The box gets the computed dialog size, so content that doesn't fit these measures
 * shows up here.
 */
import { t } from '../../../kit/translations';
import type { Specimen } from '../../../workbench/specimen';
import { MvCheckMark, MvColorCrossLarge } from '../../state/looks/icons';
import { ColorPickerDialogBody } from './ColorPickerDialogBody';
import { getColorPickerDialogHeight, getColorPickerDialogWidth } from './dialogSize';

export const DialogWithCheckbox: Specimen = ({ size, theme }) => {
  const width = getColorPickerDialogWidth(size);
  const height = getColorPickerDialogHeight({ size, checkbox: true, contentLines: 2 });
  return (
    <div className="flex h-60 items-center justify-center rounded-2xl bg-black/40">
      <div style={{ width, height }}>
        <ColorPickerDialogBody
          theme={theme}
          size={size}
          title={t('ColorPick.id4418')}
          content={t('ColorPick.swatchReplaceQuestion')}
          checkboxLabel={t('ColorPick.dontAskAgain')}
          buttons={[
            { label: 'No', icon: <MvColorCrossLarge size={16} />, kind: 'secondary' },
            { label: 'Yes', icon: <MvCheckMark size={16} />, kind: 'primary' },
          ]}
          hugButtons={false}
          width={width}
          collapsedHeight={height}
          onCheckboxChange={() => {}}
        />
      </div>
    </div>
  );
};
