/*
 * Shows an open menu with a row and three items, to judge the look of menus in each size and
 * theme.
 */
import type { Specimen } from '../../../workbench/specimen';
import { MvColorSettingLine, MvDeletePanelLine, MvReplaceLine } from '../../state/looks/icons';
import {
  pickerMenuItemClass,
  pickerMenuRowClass,
  pickerMenuSurfaceClass,
  pickerMenuSurfaceStyle,
} from './menuLook';
import { PickerMenuAnchor, PickerMenuContent, PickerMenuRoot } from './PickerMenu';

/**
 * It stays open, since open is fixed and no handler takes requests to close. The second item
 * carries data-highlighted, so the highlight can be seen without a pointer or focus on it. Focus
 * isn't moved into the menu, where it would highlight an item as well.
 */
export const Menu: Specimen = ({ size, theme }) => (
  <PickerMenuRoot open={true}>
    <div className="h-48 p-4">
      <PickerMenuAnchor className="size-5 rounded bg-[#e6543c]" />
    </div>
    <PickerMenuContent
      align="start"
      minWidth={140}
      className={pickerMenuSurfaceClass(theme)}
      style={pickerMenuSurfaceStyle(theme)}
      onOpenAutoFocus={event => event.preventDefault()}
    >
      <div className={pickerMenuRowClass(theme, { size })}>#e6543c</div>
      {[MvReplaceLine, MvDeletePanelLine, MvColorSettingLine].map((Icon, index) => (
        <button
          key={Icon.displayName}
          type="button"
          role="menuitem"
          className={pickerMenuItemClass(theme, { size })}
          data-highlighted={index === 1 ? '' : undefined}
        >
          <Icon size={18} />
          {Icon.displayName}
        </button>
      ))}
    </PickerMenuContent>
  </PickerMenuRoot>
);
