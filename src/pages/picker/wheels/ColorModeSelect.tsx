/*
 * Renders a small dropdown: the trigger shows the icon of the current mode, and the menu holds one
 * radio group of modes and one of picture tiles. Both choices belong to the parent: they come in
 * as props, and a pick only calls back. The component itself keeps whether the menu is open and on
 * which side. Opening runs through changeOpen, which measures trigger and panel first, so the menu
 * appears on its side at once. The items note whether pointer or key was used last, and the
 * closing menu reads that note to decide where the focus goes.
 */
import { type ComponentType, useRef, useState } from 'react';
import { type ColorPickTheme, DEFAULT_THEME } from '../../../common/picker/theme';
import { cn } from '../../kit/cn';
import type { MvIconProps } from '../../kit/icons/MvIcon';
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuLabel,
  DropdownMenuRadioGroup,
  DropdownMenuRadioItem,
  DropdownMenuSeparator,
  DropdownMenuTrigger,
} from '../../kit/menu/DropdownMenu';
import { usePickerMenuOutsideClick } from '../components/menus/closeMenus';
import {
  pickerMenuItemClass,
  pickerMenuSurfaceClass,
  pickerMenuSurfaceStyle,
} from '../components/menus/menuLook';
import { PickerMenuSurfaceBackdrop } from '../components/menus/PickerMenu';
import { resolvePickerPanelBoundary } from '../components/tooltip/resolvePickerPanelBoundary';
import { COLOR_PICKER_Z_LAYER } from '../state/looks/layers';
import type { BySizeLevel, ColorPickerSizeLevel } from '../state/looks/sizeLevel';
import {
  getColorModeSelectContentHeight,
  menuSideOffset,
  resolveColorModeSelectSide,
} from './modeSelectPlace';

/**
 * The label is visible text in the menu. The icon is drawn twice, at 18 pixels beside its label
 * and at the size from iconSizes in the trigger, so it has to honour its size prop.
 */
interface ModeOption<Mode extends string> {
  value: Mode;
  label: string;
  icon: ComponentType<MvIconProps>;
}

/**
 * A tile shows the picture alone. The label reaches assistive technology as the tile's name, while
 * the image itself has an empty alt text.
 */
interface StyleOption<Style extends string> {
  value: Style;
  label: string;
  image: string;
  /** Its side in the tile. */
  imageSize: number;
}

const triggerSizeClass: BySizeLevel<string> = { small: 'h-6', medium: 'h-7', large: 'h-8' };
/**
 * These go with the heights above and leave four pixels at each level: at small, h-6 is 24 pixels
 * with the usual root font size, and the icon takes 20.
 */
const iconSizes: BySizeLevel<number> = { small: 20, medium: 24, large: 28 };

/** A small button that opens a menu of modes, and below them pictures of styles. */
export function ColorModeSelect<Mode extends string, Style extends string>({
  value,
  title,
  options,
  onValueChange,
  footerValue,
  footerTitle,
  footerOptions,
  onFooterValueChange,
  size,
  theme = DEFAULT_THEME,
}: {
  value: Mode;
  /** Above the modes; it names the button, too. */
  title: string;
  /**
   * The first entry also lends its icon to the trigger when value matches none. Values serve as
   * React keys, so they must be unique.
   */
  options: readonly ModeOption<Mode>[];
  /**
   * The menu hands back plain strings. The cast to Mode holds because the items are built from
   * options and can return no other value.
   */
  onValueChange: (value: Mode) => void;
  footerValue: Style;
  footerTitle: string;
  /**
   * The number of tiles doesn't enter the height that changeOpen reckons with; only the number of
   * modes does.
   */
  footerOptions: readonly StyleOption<Style>[];
  onFooterValueChange: (value: Style) => void;
  size: ColorPickerSizeLevel;
  theme?: ColorPickTheme;
}) {
  const [isOpen, setIsOpen] = useState(false);
  // Set anew at each opening through changeOpen and left alone while the menu is open. It also
  // decides the alignment: centred on the trigger at the left, flush with its end below.
  const [side, setSide] = useState<'bottom' | 'left'>('bottom');
  const triggerRef = useRef<HTMLButtonElement>(null);
  const contentRef = useRef<HTMLDivElement>(null);
  // A ref and not state, because nothing drawn depends on it and the close handler must see the
  // newest value without waiting for a render.
  const isChosenByPointer = useRef(false);

  // Closes through the state directly, since closing needs no measuring. It gets both refs because
  // trigger and menu content are separate elements.
  usePickerMenuOutsideClick(isOpen, () => setIsOpen(false), triggerRef, contentRef);

  // Measures on every opening, as the panel may have moved or changed its size since the last one.
  // Closing skips this and keeps the old side.
  const changeOpen = (open: boolean) => {
    if (open && triggerRef.current) {
      // The content isn't mounted while the menu is closed, so its height can't be measured here
      // and is derived from the number of modes.
      const contentHeight = getColorModeSelectContentHeight(options.length);
      const trigger = triggerRef.current.getBoundingClientRect();
      const panel = resolvePickerPanelBoundary(triggerRef.current)?.getBoundingClientRect();
      // Without a panel around the trigger, the lower edge of the window is the limit.
      const panelBottom = panel?.bottom ?? window.innerHeight;
      // React batches this with the setIsOpen below, so the menu doesn't first render on the old
      // side and then jump.
      setSide(resolveColorModeSelectSide(trigger, panelBottom, contentHeight));
    }
    setIsOpen(open);
  };

  // Spread onto the items of both groups. Pointer up and key down come before the selection that
  // closes the menu, so the note is up to date when onCloseAutoFocus reads it.
  const noteHowItIsChosen = {
    onPointerUp: () => {
      isChosenByPointer.current = true;
    },
    onKeyDown: () => {
      isChosenByPointer.current = false;
    },
  };

  // An unknown value falls back to the first option. With an empty list this is undefined, and the
  // trigger shows the caret alone.
  const Icon = (options.find(option => option.value === value) ?? options[0])?.icon;
  const titleClass = cn(
    'flex h-7 items-center py-0',
    theme === 'light' ? 'text-black/45' : 'text-white/45',
  );

  return (
    <DropdownMenu open={isOpen} onOpenChange={changeOpen} modal={false}>
      <DropdownMenuTrigger
        ref={triggerRef}
        aria-label={title}
        data-no-component-drag=""
        data-color-picker-mode-select-open={isOpen ? '' : undefined}
        className={cn(
          'mv-native-pointer app-no-drag flex shrink-0 items-center gap-0.5 rounded px-0.5 outline-none',
          triggerSizeClass[size],
          theme === 'light' ? 'hover:bg-black/8' : 'hover:bg-white/8',
          isOpen && (theme === 'light' ? 'bg-black/8' : 'bg-white/8'),
        )}
      >
        {Icon && <Icon size={iconSizes[size]} className={isOpen ? 'opacity-65' : undefined} />}
        <SvgModeSelectCaret className={isOpen ? 'rotate-180 opacity-65' : undefined} />
      </DropdownMenuTrigger>
      <DropdownMenuContent
        ref={contentRef}
        side={side}
        align={side === 'left' ? 'center' : 'end'}
        sideOffset={menuSideOffset}
        // Beside the panel, presses belong to the painting application.
        collisionBoundary={resolvePickerPanelBoundary(triggerRef.current)}
        collisionPadding={0}
        hideWhenDetached={true}
        data-no-component-drag=""
        className={cn(
          'mv-native-pointer flex flex-col bg-transparent px-0 py-[5px]',
          pickerMenuSurfaceClass(theme),
        )}
        style={{ zIndex: COLOR_PICKER_Z_LAYER.tip, ...pickerMenuSurfaceStyle(theme) }}
        onCloseAutoFocus={event => {
          // After a choice by key, or a close without a choice, the menu's own handling of the
          // focus stands, so keyboard users can go on from the trigger.
          if (!isChosenByPointer.current) return;
          // Cleared at once; otherwise a later close without a choice would still count as one by
          // pointer.
          isChosenByPointer.current = false;
          event.preventDefault();
          // Preventing the default only stops the menu from moving the focus. The trigger may hold
          // it already, so it is taken away here.
          triggerRef.current?.blur();
        }}
      >
        <PickerMenuSurfaceBackdrop />
        <div className="relative overflow-y-auto [scrollbar-width:none]">
          <DropdownMenuLabel className={titleClass}>{title}</DropdownMenuLabel>
          <DropdownMenuRadioGroup value={value} onValueChange={next => onValueChange(next as Mode)}>
            {options.map(({ value: option, label, icon: OptionIcon }) => (
              <DropdownMenuRadioItem
                key={option}
                value={option}
                data-no-component-drag=""
                className={cn(pickerMenuItemClass(theme, { size: 'small' }), 'rounded-none pr-9')}
                {...noteHowItIsChosen}
              >
                <OptionIcon size={18} />
                {label}
              </DropdownMenuRadioItem>
            ))}
          </DropdownMenuRadioGroup>
          <DropdownMenuSeparator
            className={cn('mx-2 my-[4.5px]', theme === 'light' ? 'bg-black/10' : 'bg-white/10')}
          />
          <DropdownMenuLabel className={titleClass}>{footerTitle}</DropdownMenuLabel>
          <DropdownMenuRadioGroup
            value={footerValue}
            aria-label={footerTitle}
            className="flex gap-2 px-2"
            onValueChange={next => onFooterValueChange(next as Style)}
          >
            {footerOptions.map(({ value: option, label, image, imageSize }) => (
              <DropdownMenuRadioItem
                key={option}
                value={option}
                aria-label={label}
                data-no-component-drag=""
                className={cn(
                  'size-14 justify-center rounded border border-transparent p-0',
                  '[&>[data-slot=dropdown-menu-radio-item-indicator]]:hidden',
                  'data-[state=checked]:border-[#426BFF] data-[state=checked]:bg-[#426BFF]/10',
                  theme === 'light'
                    ? 'data-[highlighted]:bg-black/8'
                    : 'data-[highlighted]:bg-white/8',
                )}
                {...noteHowItIsChosen}
              >
                <img
                  src={image}
                  alt=""
                  draggable={false}
                  className="max-w-none shrink-0"
                  style={{ width: imageSize, height: imageSize }}
                />
              </DropdownMenuRadioItem>
            ))}
          </DropdownMenuRadioGroup>
        </div>
      </DropdownMenuContent>
    </DropdownMenu>
  );
}

/**
 * Points down as drawn, and the trigger turns it by 180 degrees while the menu is open. It is
 * hidden from assistive technology because the trigger has its own label.
 */
function SvgModeSelectCaret({ className }: { className?: string }) {
  return (
    <svg width="5" height="4" viewBox="0 0 5 4" aria-hidden={true} className={className}>
      <path d="M0 .5h5L2.5 3.5z" fill="currentColor" />
    </svg>
  );
}
