/*
 * Draws the menu of one colour: a row with the colour and its name, which turns into a text field
 * for renaming, and below it the items that replace and delete. It is open while mounted and keeps
 * no open state; a press outside or a scroll is reported through `onClose`, and the parent then
 * takes it away. Taking it away also stores a name that is still being typed, because
 * `useColorRename` commits when it unmounts. The actions of its buttons pass through `guarded`,
 * which neither delays them nor closes the menu afterwards.
 */
import { type ReactNode, useMemo, useRef } from 'react';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import { MvDeletePanelLine, MvRenameLine, MvReplaceLine } from '../../state/looks/icons';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import { usePickerMenuGlobalOutsideClose, usePickerMenuScrollClose } from '../menus/closeMenus';
import {
  pickerMenuItemClass,
  pickerMenuRowClass,
  pickerMenuSurfaceClass,
  pickerMenuSurfaceStyle,
} from '../menus/menuLook';
import { PickerMenuAnchor, PickerMenuContent, PickerMenuRoot } from '../menus/PickerMenu';
import { getPickerMenuItemPointerHandlers } from '../menus/penSafeItem';
import { useColorRename } from './useColorRename';

const WIDTH = 164;
/** The release of the press that opened the menu must not run one of its items. */
export const SWATCH_CARD_DOT_MENU_GUARD_MS = 200;

/** The menu of one colour of a swatch card, open as long as it is there. */
export function SwatchColorMenu({
  dot,
  size,
  theme,
  hex,
  name,
  onClose,
  onRename,
  onReplace,
  onDelete,
}: {
  dot: HTMLElement;
  size: ColorPickerSizeLevel;
  theme: ColorPickTheme;
  hex: string;
  /**
   * Missing or blank, the label falls back to a name made of the colour's channels.
   */
  name?: string;
  onClose: () => void;
  /** With the empty text the colour has no name of its own. */
  onRename: (name: string) => void;
  onReplace: () => void;
  onDelete: () => void;
}) {
  // Taken once, at the first drawing. Read anew at each drawing, it would start the guard again
  // whenever the menu is redrawn, as when a rename begins.
  const openedAt = useMemo(() => Date.now(), []);
  // The age of the menu is checked when the press arrives, not when the handler is made. A press
  // 150 ms after opening is dropped for good; one at 200 ms or later runs.
  const guarded = (action: () => void) => () => {
    if (Date.now() - openedAt >= SWATCH_CARD_DOT_MENU_GUARD_MS) action();
  };
  const rename = useColorRename({ hex, name, onRename });
  usePickerMenuGlobalOutsideClose(true, onClose);
  usePickerMenuScrollClose(true, onClose);
  // The menu is placed by an element that is drawn elsewhere, so the anchor gets it by ref. The
  // ref keeps the dot of the first drawing: a menu for another dot must be mounted anew.
  const anchor = useRef(dot);
  const startRename = guarded(rename.start);

  return (
    <PickerMenuRoot open={true} onOpenChange={onClose}>
      <PickerMenuAnchor virtualRef={anchor} />
      <PickerMenuContent
        side="bottom"
        align="end"
        data-color-picker-swatch-color-menu=""
        className={pickerMenuSurfaceClass(theme)}
        style={{ ...pickerMenuSurfaceStyle(theme), width: WIDTH }}
        onOpenAutoFocus={event => event.preventDefault()}
        onCloseAutoFocus={event => event.preventDefault()}
        onEscapeKeyDown={event => {
          // Without a rename under way, Escape is left to close the menu as usual.
          if (!rename.isEditing) return;
          // During a rename, Escape ends the rename and the menu stays open.
          event.preventDefault();
          // While an input method is composing, Escape belongs to it, and the field stays.
          // Otherwise `cancel` marks the rename as ended, so that the later unmount does not store
          // the draft either.
          if (!event.isComposing) rename.cancel();
        }}
      >
        <div className={pickerMenuRowClass(theme, { size })}>
          <span className="flex size-3 shrink-0 items-center justify-center">
            <span
              className={cn(
                'size-2.5 rounded-[2px] border',
                theme === 'light' ? 'border-black/15' : 'border-white/25',
              )}
              style={{ background: hex }}
            />
          </span>
          {rename.isEditing ? (
            <input
              {...rename.field}
              data-color-picker-swatch-card-rename-input=""
              aria-label={t('ColorPick.swatchCardRename')}
              className={cn(
                'mv-native-pointer min-w-0 grow rounded-sm px-1 outline-none select-text',
                theme === 'light' ? 'bg-black/10' : 'bg-white/15',
              )}
            />
          ) : (
            <>
              <button
                type="button"
                className="mv-native-pointer -mr-1 min-w-0 grow truncate text-left tracking-tight outline-none"
                onClick={startRename}
              >
                {rename.label}
              </button>
              <button
                type="button"
                className="mv-native-pointer flex size-[18px] shrink-0 items-center justify-center outline-none"
                aria-label={t('ColorPick.swatchCardRename')}
                onClick={startRename}
              >
                <MvRenameLine size={15} />
              </button>
            </>
          )}
        </div>
        <div className={cn('h-px', theme === 'light' ? 'bg-black/10' : 'bg-white/10')} />
        <Item icon={<MvReplaceLine size={18} />} onRun={guarded(onReplace)} {...{ theme, size }}>
          {t('ColorPick.swatchCardReplaceColor')}
        </Item>
        <Item icon={<MvDeletePanelLine size={18} />} onRun={guarded(onDelete)} {...{ theme, size }}>
          {t('ColorPick.swatchCardDeleteColor')}
        </Item>
      </PickerMenuContent>
    </PickerMenuRoot>
  );
}

/**
 * One row of the menu below the line. It expects `onRun` to be guarded already, and hands it to
 * the pointer handlers of the picker's menus instead of setting `onClick` itself.
 */
function Item({
  icon,
  theme,
  size,
  onRun,
  children,
}: {
  icon: ReactNode;
  theme: ColorPickTheme;
  size: ColorPickerSizeLevel;
  onRun: () => void;
  children: ReactNode;
}) {
  return (
    <button
      type="button"
      role="menuitem"
      className={pickerMenuItemClass(theme, { size })}
      {...getPickerMenuItemPointerHandlers(onRun)}
    >
      {icon}
      {children}
    </button>
  );
}
