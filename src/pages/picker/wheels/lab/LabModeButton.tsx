/*
 * Renders the toggle between all colours and the printable ones. It keeps no state: a click hands
 * the opposite mode to onModeChange, and the button looks different only when its owner passes the
 * new mode back.
 */
import type { HiddenColorPanelMode } from '../../../../common/picker/colorModes';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import { MvMountainLine } from '../../state/looks/icons';
import type { BySizeLevel, ColorPickerSizeLevel } from '../../state/looks/sizeLevel';

/**
 * Sets the icon alone. The square that takes the clicks is given by side, so a change here does
 * not enlarge it.
 */
const MODE_ICON_SIZE: BySizeLevel<number> = { small: 20, medium: 24, large: 28 };

/** Hides the colours that print cannot show, or shows them again. */
export function LabModeButton({
  mode,
  size,
  side,
  theme,
  onModeChange,
}: {
  mode: HiddenColorPanelMode;
  size: ColorPickerSizeLevel;
  /** Its width and height. */
  side: number;
  theme: ColorPickTheme;
  onModeChange: (mode: HiddenColorPanelMode) => void;
}) {
  // Pressed means that colours are being hidden: under hidden-gamut the icon is blue and a click
  // asks for full-gamut.
  const isHidden = mode === 'hidden-gamut';
  return (
    <button
      type="button"
      aria-label={t('ColorPick.onlyPrintableColors')}
      aria-pressed={isHidden}
      data-no-component-drag=""
      className={cn(
        'mv-native-pointer app-no-drag flex items-center justify-center rounded outline-none',
        theme === 'light'
          ? 'text-black hover:bg-black/8 focus-visible:bg-black/8'
          : 'hover:bg-white/8 focus-visible:bg-white/8',
      )}
      style={{ width: side, height: side }}
      onClick={() => onModeChange(isHidden ? 'full-gamut' : 'hidden-gamut')}
    >
      <MvMountainLine
        size={MODE_ICON_SIZE[size]}
        className={isHidden ? 'text-[#426BFF]' : 'opacity-45'}
      />
    </button>
  );
}
