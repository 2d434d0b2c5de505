/*
 * Draws a checkbox with its label and keeps the checked state itself, starting unchecked. The
 * parent can't set it; it only hears of changes.
 */
import { useId, useState } from 'react';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { Checkbox } from '../../../kit/menu/Checkbox';
import { DIALOG_CHECKBOX_ROW_HEIGHT } from './dialogSize';
import { DIALOG_TEXT_CLASS } from './dialogText';

export function ColorPickerDialogCheckbox({
  theme,
  label,
  onChange,
}: {
  theme: ColorPickTheme;
  label: string;
  onChange: (checked: boolean) => void;
}) {
  // Ties the label to the box, so that a click on the text toggles it too.
  const id = useId();
  const [isChecked, setChecked] = useState(false);
  return (
    <div
      className="flex w-full shrink-0 items-center gap-2"
      style={{ minHeight: DIALOG_CHECKBOX_ROW_HEIGHT }}
    >
      <Checkbox
        id={id}
        className="mv-native-pointer"
        checked={isChecked}
        uncheckedColor={theme === 'light' ? 'text-black/45' : 'text-white/45'}
        onCheckedChange={value => {
          // Anything but `true` counts as unchecked, so state and caller both get a plain boolean.
          setChecked(value === true);
          onChange(value === true);
        }}
      />
      <label htmlFor={id} className={`${DIALOG_TEXT_CLASS} mv-native-pointer`}>
        {label}
      </label>
    </div>
  );
}
