/*
 * Shows the delete menu beside a history dot. The owner holds the open state as the dot itself, so
 * this component only asks for closing, through onClose, and never changes the state. Focus is
 * left where it was on opening and on closing.
 */
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { t } from '../../../kit/translations';
import { MvDeletePanelLine } from '../../state/looks/icons';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import { usePickerMenuGlobalOutsideClose, usePickerMenuScrollClose } from '../menus/closeMenus';
import {
  pickerMenuItemClass,
  pickerMenuSurfaceClass,
  pickerMenuSurfaceStyle,
} from '../menus/menuLook';
import { PickerMenuAnchor, PickerMenuContent, PickerMenuRoot } from '../menus/PickerMenu';
import { getPickerMenuItemPointerHandlers } from '../menus/penSafeItem';

export function HistoryDotMenu({
  dot,
  size,
  theme,
  onClose,
  onDelete,
}: {
  /** The dot whose menu is open. */
  dot: HTMLElement | null;
  size: ColorPickerSizeLevel;
  theme: ColorPickTheme;
  onClose: () => void;
  /**
   * May leave the menu open: the strip ignores a delete that comes less than 200 ms after opening.
   */
  onDelete: () => void;
}) {
  const isOpen = dot !== null;
  usePickerMenuGlobalOutsideClose(isOpen, onClose);
  // Any scroll closes it, even one that the default check would let pass, as the menu holds no
  // text field and no scrolling list.
  usePickerMenuScrollClose(isOpen, onClose, () => true);
  return (
    <PickerMenuRoot open={isOpen} onOpenChange={open => open || onClose()}>
      <PickerMenuAnchor virtualRef={{ current: dot }} />
      <PickerMenuContent
        data-color-picker-history-dot-menu=""
        align="end"
        className={pickerMenuSurfaceClass(theme)}
        style={pickerMenuSurfaceStyle(theme)}
        onOpenAutoFocus={event => event.preventDefault()}
        onCloseAutoFocus={event => event.preventDefault()}
      >
        <button
          type="button"
          role="menuitem"
          data-color-picker-history-dot-menu-delete=""
          className={pickerMenuItemClass(theme, { size })}
          {...getPickerMenuItemPointerHandlers(onDelete)}
        >
          <MvDeletePanelLine size={18} />
          {t('ColorPick.id4961')}
        </button>
      </PickerMenuContent>
    </PickerMenuRoot>
  );
}
