/*
 * Draws the tile for adding a colour, either idle or marked as the place of a drop. It keeps no
 * state and handles no pointer itself.
 */
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import { getColorChipBorderRadius } from '../../state/looks/colorChip';
import { MvSecAdd } from '../../state/looks/icons';

/**
 * Hover and focus are those of the surrounding button, so the tile reacts also where the button is
 * larger than it.
 */
const idleLooks: Record<ColorPickTheme, string> = {
  dark: 'bg-white/10 text-white/45 group-hover:bg-white/20 group-hover:text-white/80 group-focus-visible:bg-white/20 group-focus-visible:text-white/80',
  light:
    'bg-black/10 text-black/45 group-hover:bg-black/25 group-hover:text-black/80 group-focus-visible:bg-black/25 group-focus-visible:text-black/80',
};

/** Active while a dragged colour would land here. Its button is a "group". */
export function SwatchCardAddVisual({
  active,
  size,
  theme,
}: {
  active: boolean;
  /**
   * Outer side in pixels. The icon gets 4 less, for a border of 2 on either side.
   */
  size: number;
  theme: ColorPickTheme;
}) {
  return (
    <span
      className={cn(
        'flex items-center justify-center border-2 border-transparent',
        'transition-[scale,background-color,border-color,color] duration-100 ease-out',
        active ? 'scale-110 border-[#6b7af5] bg-[#6b7af5]/15 text-[#6b7af5]' : idleLooks[theme],
      )}
      style={{ width: size, height: size, borderRadius: getColorChipBorderRadius(size) }}
    >
      <MvSecAdd size={size - 4} />
    </span>
  );
}
