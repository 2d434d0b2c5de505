import type { ColorPickTheme } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';

const idle: Record<ColorPickTheme, string> = {
  dark: 'text-white/65 hover:bg-white/8 hover:text-white',
  light: 'text-black/60 hover:bg-black/6 hover:text-black/85',
};
const active: Record<ColorPickTheme, string> = {
  dark: 'bg-white/8 text-white',
  light: 'bg-black/6 text-black/85',
};

export function headerButtonClass(theme: ColorPickTheme, isActive = false): string {
  return cn(
    'mv-native-pointer flex size-7 items-center justify-center rounded-md outline-none',
    'transition-colors duration-100',
    idle[theme],
    isActive && active[theme],
  );
}
