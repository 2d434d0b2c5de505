/*
 * Builds the look that the picker's menus share, as class names and one inline style. Items and
 * rows have the same text colours and minimum heights, but only items react to the pointer and
 * focus. The surface needs both of its functions: one gives border, shadow and corners, the other
 * the background.
 */
import type { CSSProperties } from 'react';
import { type ColorPickTheme, DEFAULT_THEME } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import { getFloatingBackground } from '../../state/looks/floatingSurfaces';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';

const textColors: Record<ColorPickTheme, string> = {
  dark: 'text-white/80',
  light: 'text-black/85',
};

/**
 * Hover, focus and data-highlighted look alike, so pointer, arrow keys and a preset mark give the
 * same picture. The class names are written out in full because Tailwind finds them by scanning
 * the source.
 */
const highlights: Record<ColorPickTheme, string> = {
  dark: 'hover:bg-white/8 hover:text-white focus:bg-white/8 focus:text-white data-[highlighted]:bg-white/8 data-[highlighted]:text-white',
  light:
    'hover:bg-black/8 hover:text-black focus:bg-black/8 focus:text-black data-[highlighted]:bg-black/8 data-[highlighted]:text-black',
};

function pickerMenuItemHeightClass(size: ColorPickerSizeLevel): string {
  return size === 'small' ? 'min-h-8' : 'min-h-[34px]';
}

function pickerMenuItemThemeClass(theme: ColorPickTheme = DEFAULT_THEME): string {
  return `${textColors[theme]} ${highlights[theme]}`;
}

/** For an item with an icon and a text. */
export function pickerMenuItemClass(
  theme: ColorPickTheme = DEFAULT_THEME,
  {
    size = 'medium',
    align = 'start',
  }: { size?: ColorPickerSizeLevel; align?: 'start' | 'center' } = {},
): string {
  return cn(
    'flex w-full items-center gap-1 px-2 text-left text-[12px] leading-[18px] whitespace-nowrap',
    'cursor-default select-none outline-none transition-colors duration-100',
    align === 'center' && 'justify-center text-center',
    pickerMenuItemHeightClass(size),
    pickerMenuItemThemeClass(theme),
  );
}

/** For a row that holds controls of its own. */
export function pickerMenuRowClass(
  theme: ColorPickTheme = DEFAULT_THEME,
  { size = 'medium' }: { size?: ColorPickerSizeLevel } = {},
): string {
  // One line of text takes 7 + 18 + 7 = 32 px, just the minimum of the small size; the others
  // stretch it to 34.
  return cn(
    'flex w-full items-center gap-1 px-2 py-[7px] text-[12px] leading-[18px]',
    pickerMenuItemHeightClass(size),
    textColors[theme],
  );
}

export function pickerMenuSurfaceClass(theme: ColorPickTheme = DEFAULT_THEME): string {
  // Clipping keeps the highlight of the first and last item within the rounded corners.
  return cn(
    'overflow-hidden rounded border shadow-[0_4px_8px_rgb(0_0_0/15%)] outline-none',
    theme === 'light' ? 'border-black/10' : 'border-white/8',
  );
}

export function pickerMenuSurfaceStyle(theme: ColorPickTheme = DEFAULT_THEME): CSSProperties {
  return { background: getFloatingBackground('menu', theme) };
}
