/*
 * Renders the single item of a tab's menu, which clears the tab. The item has no click handler of
 * its own: `onClear` reaches it through the shared pointer handlers spread onto the button, and
 * closing the menu is left to the caller.
 */
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { t } from '../../../kit/translations';
import { MvDeletePanelLine } from '../../state/looks/icons';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import { pickerMenuItemClass } from '../menus/menuLook';
import { getPickerMenuItemPointerHandlers } from '../menus/penSafeItem';

export function TabClearMenu({
  theme,
  size,
  onClear,
}: {
  theme: ColorPickTheme;
  size: ColorPickerSizeLevel;
  onClear: () => void;
}) {
  return (
    <button
      type="button"
      role="menuitem"
      className={pickerMenuItemClass(theme, { size })}
      {...getPickerMenuItemPointerHandlers(onClear)}
    >
      <MvDeletePanelLine size={18} data-color-picker-clear-tab-icon="" />
      {t('ColorPick.id4192')}
    </button>
  );
}
