/*
 * Draws a row with two icon buttons that hand the click straight to `onCancel` or `onSave`. It
 * keeps no state and closes nothing itself, so what happens to the edited layout is up to the
 * caller. The row and its buttons take their heights from two separate lookups by `size`, and the
 * buttons stand at the lower edge, so any height the row has beyond them becomes space above.
 */
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import { getColorPickerEditFooterHeight } from '../../components/panel/editPanelHeight';
import { COLOR_PICKER_EDIT_FOOTER_BUTTON_HEIGHTS } from '../../components/panel/panelSize';
import { PickerTooltip } from '../../components/tooltip/PickerTooltip';
import { MvCheckMark, MvColorCrossLarge } from '../../state/looks/icons';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';

/**
 * Only what both buttons share. Colours are added at each button, because cancel depends on the
 * theme and save does not.
 */
const buttonClass =
  'mv-native-pointer flex flex-1 items-center justify-center rounded-lg outline-none transition-colors duration-100';

/** The two ways out of the layout edit. */
export function EditPanelFooter({
  size,
  theme,
  onCancel,
  onSave,
}: {
  size: ColorPickerSizeLevel;
  theme: ColorPickTheme;
  onCancel: () => void;
  onSave: () => void;
}) {
  // Set as an inline style on both buttons, so they stay equally high at each size.
  const height = COLOR_PICKER_EDIT_FOOTER_BUTTON_HEIGHTS[size];
  return (
    <div
      className="app-no-drag flex shrink-0 items-end gap-1 px-2"
      style={{ height: getColorPickerEditFooterHeight(size) }}
    >
      <PickerTooltip label={t('ColorPick.id814')} theme={theme}>
        <button
          type="button"
          aria-label={t('ColorPick.cancelLayoutEdit')}
          className={cn(
            buttonClass,
            theme === 'light'
              ? 'bg-black/10 text-black/55 hover:bg-black/15'
              : 'bg-white/10 text-white/80 hover:bg-white/15',
          )}
          style={{ height }}
          onClick={onCancel}
        >
          <MvColorCrossLarge size={16} />
        </button>
      </PickerTooltip>
      <PickerTooltip label={t('ColorPick.saveLayoutEdit')} theme={theme}>
        <button
          type="button"
          aria-label={t('ColorPick.saveLayoutEdit')}
          className={cn(buttonClass, 'bg-primary text-white hover:bg-primary-hover')}
          style={{ height }}
          onClick={onSave}
        >
          <MvCheckMark size={16} />
        </button>
      </PickerTooltip>
    </div>
  );
}
