/*
 * Shows a menu of actions anchored to a button that the caller passes as the child. The caller
 * owns the open state: presses outside, scrolling and the choice of an item merely ask for a
 * change through `onOpenChange`. Look and size come from the caller too, so that the menu matches
 * its surroundings.
 */
import type { FunctionComponent } from 'react';
import { type ReactElement, useRef } from 'react';
import type { MvIconProps } from '../../kit/icons/MvIcon';
import {
  isPickerMenuTriggerPointerDown,
  usePickerMenuGlobalOutsideClose,
  usePickerMenuScrollClose,
} from '../components/menus/closeMenus';
import {
  pickerMenuItemClass,
  pickerMenuSurfaceClass,
  pickerMenuSurfaceStyle,
} from '../components/menus/menuLook';
import {
  PickerMenuAnchor,
  PickerMenuContent,
  PickerMenuRoot,
} from '../components/menus/PickerMenu';
import { getPickerMenuItemPointerHandlers } from '../components/menus/penSafeItem';
import type { LibraryLook } from './libraryDialogs';

interface LibraryMenuItem {
  /**
   * Used as the React key and as the value of the `itemMark` attribute, so it must be unique
   * within the menu.
   */
  key: string;
  label: string;
  icon?: FunctionComponent<MvIconProps>;
  action: () => void;
}

/** A menu under the button that is its child; the button opens and closes it. */
export function LibraryMenu({
  open,
  onOpenChange,
  items,
  look: { size, theme },
  align = 'end',
  width,
  minWidth,
  mark,
  itemMark,
  children,
}: {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  items: readonly LibraryMenuItem[];
  look: LibraryLook;
  align?: 'start' | 'end';
  /**
   * Spread after the surface style, so it replaces a width set there, even when it is left out.
   */
  width?: number;
  minWidth?: number;
  /** Data attributes of the menu and of its items, which hold the item's key. */
  mark: `data-${string}`;
  itemMark: `data-${string}`;
  children: ReactElement;
}) {
  // Wraps the button, so that a press on it can be told from a press elsewhere outside the menu.
  const anchor = useRef<HTMLDivElement>(null);
  const close = () => onOpenChange(false);
  usePickerMenuGlobalOutsideClose(open, close);
  usePickerMenuScrollClose(open, close);

  return (
    <PickerMenuRoot open={open} onOpenChange={onOpenChange}>
      <PickerMenuAnchor ref={anchor}>{children}</PickerMenuAnchor>
      <PickerMenuContent
        {...{ [mark]: '' }}
        data-no-component-drag
        side="bottom"
        align={align}
        collisionPadding={8}
        minWidth={minWidth}
        className={`app-no-drag ${pickerMenuSurfaceClass(theme)}`}
        style={{ ...pickerMenuSurfaceStyle(theme), width }}
        onOpenAutoFocus={event => event.preventDefault()}
        onCloseAutoFocus={event => event.preventDefault()}
        onPointerDownOutside={event => {
          // A press on the menu's own button also lies outside the content. It is left to the
          // button, since closing here as well could let the button's toggle open the menu again.
          if (isPickerMenuTriggerPointerDown(event.target, anchor.current)) event.preventDefault();
        }}
      >
        {items.map(({ key, label, icon: Icon, action }) => (
          <button
            key={key}
            type="button"
            role="menuitem"
            {...{ [itemMark]: key }}
            className={pickerMenuItemClass(theme, { size })}
            {...getPickerMenuItemPointerHandlers(() => {
              // The menu is asked to close before the action runs, so the request is made even if
              // the action throws.
              close();
              action();
            })}
          >
            {Icon && <Icon size={18} />}
            {label}
          </button>
        ))}
      </PickerMenuContent>
    </PickerMenuRoot>
  );
}
