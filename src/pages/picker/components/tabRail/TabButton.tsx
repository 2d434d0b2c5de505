/*
 * Draws one tab of the rail as a button laid over the rail's drawn surface, with a menu for
 * clearing the tab. A primary click closes the menu and chooses the tab; a secondary click opens
 * the menu if clearing is allowed. The open state lives here, while the choice and the clearing
 * are left to the callbacks of the parent.
 */
import { type MouseEvent, useState } from 'react';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import { COLOR_PICKER_TAB_LABEL_STYLE } from '../../state/looks/surfaces';
import { usePickerMenuGlobalOutsideClose } from '../menus/closeMenus';
import { pickerMenuSurfaceClass, pickerMenuSurfaceStyle } from '../menus/menuLook';
import { PickerMenuAnchor, PickerMenuContent, PickerMenuRoot } from '../menus/PickerMenu';
import { TabClearMenu } from './TabClearMenu';
import {
  COLOR_PICKER_TAB_ROW_HEIGHTS,
  COLOR_PICKER_TAB_SHAPE_INSET,
  getColorPickerTabRowPitch,
} from './tabRailSize';

const labelColors: Record<ColorPickTheme, { active: string; idle: string }> = {
  dark: { active: 'text-white', idle: 'text-white/55 hover:text-white/85' },
  light: { active: 'text-black/85', idle: 'text-black/45 hover:text-black/85' },
};

interface TabButtonProps {
  title: string;
  size: ColorPickerSizeLevel;
  theme: ColorPickTheme;
  /**
   * Position from the top, counted from 0; it sets the row's offset and, at 0, leaves the upper
   * edge unclipped.
   */
  index: number;
  isLast: boolean;
  active: boolean;
  disabled: boolean;
  /** A secondary click offers to clear the tab. */
  clearable: boolean;
  /** Towards the panel. */
  menuSide: 'left' | 'right';
  onChoose: () => void;
  onClear: () => void;
}

export function TabButton({
  title,
  size,
  theme,
  index,
  isLast,
  active,
  disabled,
  clearable,
  menuSide,
  onChoose,
  onClear,
}: TabButtonProps) {
  const [isMenuOpen, setMenuOpen] = useState(false);
  // Set during render, so the menu is gone before anything is painted. The state itself is reset,
  // not merely hidden, or the menu would come back by itself once `clearable` is true again.
  if (isMenuOpen && (!clearable || disabled)) setMenuOpen(false);
  const closeMenu = () => setMenuOpen(false);
  usePickerMenuGlobalOutsideClose(isMenuOpen, closeMenu);

  const openMenu = (event: MouseEvent) => {
    // Returns before `preventDefault`, so a tab that can't be cleared leaves the event its default
    // action.
    if (!clearable || disabled) return;
    event.preventDefault();
    setMenuOpen(true);
  };
  const label = `${t('ColorPick.tabLabel')} ${title}`;
  // The boxes of neighbours overlap in their ears; clipped, each takes its own half of the clicks.
  const above = index === 0 ? 0 : COLOR_PICKER_TAB_SHAPE_INSET;
  // With rows of 52 at a pitch of 36, neighbours overlap by 16. An inset of 8 ends the first box
  // at 52 - 8 = 44 and starts the second at 36 + 8 = 44, so they meet without a gap.
  const below = isLast ? 0 : COLOR_PICKER_TAB_SHAPE_INSET;
  return (
    <PickerMenuRoot open={isMenuOpen} onOpenChange={setMenuOpen}>
      <div
        className="absolute inset-x-0"
        style={{
          top: index * getColorPickerTabRowPitch(size),
          height: COLOR_PICKER_TAB_ROW_HEIGHTS[size],
          clipPath: `inset(${above}px 0 ${below}px)`,
        }}
      >
        <PickerMenuAnchor asChild={true}>
          <button
            type="button"
            className={cn(
              'mv-native-pointer size-full truncate outline-none transition-colors duration-100',
              'focus-visible:underline',
              labelColors[theme][active ? 'active' : 'idle'],
            )}
            style={COLOR_PICKER_TAB_LABEL_STYLE}
            aria-label={label}
            aria-pressed={active}
            disabled={disabled}
            onContextMenu={openMenu}
            onClick={() => {
              closeMenu();
              // Choosing the active tab again is not reported, though the click still closes an
              // open menu.
              if (!active) onChoose();
            }}
          >
            {title}
          </button>
        </PickerMenuAnchor>
      </div>
      <PickerMenuContent
        aria-label={label}
        side={menuSide}
        align="start"
        sideOffset={0}
        minWidth={88}
        className={cn(pickerMenuSurfaceClass(theme), 'max-w-40')}
        style={pickerMenuSurfaceStyle(theme)}
        onOpenAutoFocus={event => event.preventDefault()}
        onCloseAutoFocus={event => event.preventDefault()}
      >
        <TabClearMenu
          theme={theme}
          size={size}
          onClear={() => {
            // Closed here explicitly, as the tab may well remain after it was cleared.
            closeMenu();
            onClear();
          }}
        />
      </PickerMenuContent>
    </PickerMenuRoot>
  );
}
