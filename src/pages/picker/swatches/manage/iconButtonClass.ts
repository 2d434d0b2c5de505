/*
 * Joins fixed classes for size, centring and transition with colours for the theme: black tints
 * for 'light', white ones for whatever else is passed.
 */
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';

/** A small button in a card's title row. */
export function iconButtonClass(theme: ColorPickTheme): string {
  return cn(
    'mv-native-pointer flex size-6 shrink-0 items-center justify-center overflow-hidden rounded',
    'outline-none transition-colors duration-100',
    theme === 'light'
      ? 'text-black/55 hover:bg-black/6 hover:text-black/85'
      : 'text-white/55 hover:bg-white/8 hover:text-white',
  );
}
