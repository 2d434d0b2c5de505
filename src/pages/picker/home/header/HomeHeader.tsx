import { useRef, useState } from 'react';
import { type ColorPickTheme, DEFAULT_THEME } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import {
  isPickerMenuTriggerPointerDown,
  usePickerMenuOutsideClick,
} from '../../components/menus/closeMenus';
import {
  pickerMenuItemClass,
  pickerMenuSurfaceClass,
  pickerMenuSurfaceStyle,
} from '../../components/menus/menuLook';
import {
  PickerMenuAnchor,
  PickerMenuContent,
  PickerMenuRoot,
} from '../../components/menus/PickerMenu';
import { getPickerMenuItemPointerHandlers } from '../../components/menus/penSafeItem';
import { HeaderLogo } from '../../components/panel/HeaderLogo';
import { MvColorSettingLine, MvComponentLayout, MvCppHamburgerMore } from '../../state/looks/icons';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import type { LayoutPhase } from '../createHome';
import { headerButtonClass } from './headerButtonClass';
import { WindowModeButton, type WindowModeButtonProps } from './WindowModeButton';

interface HomeHeaderProps extends WindowModeButtonProps {
  layoutPhase: LayoutPhase;
  size: ColorPickerSizeLevel;
  theme?: ColorPickTheme;
  /** The header is a handle by which the window is moved. */
  windowDragEnabled: boolean;
  onToggleEditLayout: () => void;
  onOpenSettings: () => void;
}

/** The top strip of the panel. */
export function HomeHeader({
  windowMode,
  placementMode,
  layoutPhase,
  size,
  theme = DEFAULT_THEME,
  windowDragEnabled,
  onToggleEditLayout,
  onOpenSettings,
  onToggleTemporaryPlacement,
  onCloseResident,
}: HomeHeaderProps) {
  return (
    <header
      className={cn(
        'absolute inset-x-0 top-0 flex h-10 items-center justify-between pr-1.5 pl-[15px]',
        windowDragEnabled && 'app-drag',
      )}
    >
      <HeaderLogo theme={theme} />
      <div data-color-picker-header-actions className="app-no-drag flex items-center">
        <HeaderMenu
          theme={theme}
          size={size}
          isEditing={layoutPhase !== 'work'}
          onToggleEditLayout={onToggleEditLayout}
          onOpenSettings={onOpenSettings}
        />
        <WindowModeButton
          windowMode={windowMode}
          placementMode={placementMode}
          theme={theme}
          onToggleTemporaryPlacement={onToggleTemporaryPlacement}
          onCloseResident={onCloseResident}
        />
      </div>
    </header>
  );
}

function HeaderMenu({
  theme,
  size,
  isEditing,
  onToggleEditLayout,
  onOpenSettings,
}: Pick<HomeHeaderProps, 'size' | 'onToggleEditLayout' | 'onOpenSettings'> & {
  theme: ColorPickTheme;
  isEditing: boolean;
}) {
  const [isOpen, setOpen] = useState(false);
  const button = useRef<HTMLButtonElement>(null);
  const menu = useRef<HTMLDivElement>(null);
  const close = () => setOpen(false);
  usePickerMenuOutsideClick(isOpen, close, button, menu);
  const select = (action: () => void) =>
    getPickerMenuItemPointerHandlers(() => {
      close();
      action();
    });

  return (
    <PickerMenuRoot open={isOpen} onOpenChange={open => !open && close()}>
      <PickerMenuAnchor asChild>
        <button
          ref={button}
          type="button"
          aria-label={t('ColorPick.headerMenu')}
          aria-haspopup="menu"
          aria-expanded={isOpen}
          data-color-picker-header-menu-open={isOpen || undefined}
          className={headerButtonClass(theme, isOpen)}
          onClick={() => setOpen(open => !open)}
        >
          <MvCppHamburgerMore size={20} />
        </button>
      </PickerMenuAnchor>
      <PickerMenuContent
        ref={menu}
        side="bottom"
        align="end"
        className={cn(
          pickerMenuSurfaceClass(theme),
          'transition-opacity duration-100 ease-out starting:opacity-0',
        )}
        style={pickerMenuSurfaceStyle(theme)}
        onOpenAutoFocus={event => event.preventDefault()}
        onCloseAutoFocus={event => event.preventDefault()}
        onPointerDownOutside={event => {
          if (isPickerMenuTriggerPointerDown(event.target, button.current)) event.preventDefault();
        }}
      >
        <button
          type="button"
          role="menuitem"
          className={pickerMenuItemClass(theme, { size })}
          {...select(onToggleEditLayout)}
        >
          <MvComponentLayout size={18} />
          {t(isEditing ? 'ColorPick.cancelLayoutEdit' : 'ColorPick.id4910')}
        </button>
        <button
          type="button"
          role="menuitem"
          className={pickerMenuItemClass(theme, { size })}
          {...select(onOpenSettings)}
        >
          <MvColorSettingLine size={18} />
          {t('ColorPick.id811')}
        </button>
      </PickerMenuContent>
    </PickerMenuRoot>
  );
}
