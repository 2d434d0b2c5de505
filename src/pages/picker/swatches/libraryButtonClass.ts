import type { ColorPickTheme } from '../../../common/picker/theme';
import { cn } from '../../kit/cn';

/** A button on the panel's surface, like the tiles below it. */
export function libraryButtonClass(theme: ColorPickTheme): string {
  return cn(
    'mv-native-pointer flex items-center rounded-lg outline-none transition-colors duration-100',
    'disabled:pointer-events-none disabled:opacity-40',
    theme === 'light'
      ? 'bg-white/65 text-black/80 hover:bg-white'
      : 'bg-white/8 text-white/80 hover:bg-white/15 hover:text-white',
  );
}
