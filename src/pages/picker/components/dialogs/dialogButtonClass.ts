import type { ColorPickTheme } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';

/** A button as high as its row, and as wide as its content or an equal share of the row. */
export function dialogButtonClass({
  theme,
  primary,
  hug,
}: {
  theme: ColorPickTheme;
  primary: boolean;
  hug: boolean;
}): string {
  return cn(
    'mv-native-pointer flex h-full min-w-0 cursor-pointer items-center justify-center rounded-lg px-3',
    'text-[13px] leading-[18px] whitespace-nowrap select-none outline-none transition-colors duration-100',
    hug ? 'flex-none' : 'flex-1',
    theme === 'light'
      ? 'bg-black/10 text-black/45 hover:bg-black/15'
      : 'bg-white/10 text-white/80 hover:bg-white/15',
    primary && 'bg-primary text-white hover:bg-primary-hover',
  );
}
