/*
 * Shows the virtual keyboard in a popup, with a button that switches between its two layouts.
 * Whether it is open, the layout and the shortcut all belong to the caller; presses and the switch
 * are only passed on.
 */
import { Button } from '../../../kit/Button';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import { MvDynamicIcon } from '../../icons/MvDynamicIcon';
import { ToolPopup } from '../ToolPopup';
import { type KeyboardLayout, VirtualKeyboard } from './VirtualKeyboard';

interface VirtualKeyboardPopupProps {
  open: boolean;
  layout: KeyboardLayout;
  selectedShortcut: string;
  onKeyPress: (shortcut: string) => void;
  onToggleLayout: () => void;
}

/** The small form stands beside the panel, the whole keyboard in the middle below. */
export function VirtualKeyboardPopup({
  open,
  layout,
  selectedShortcut,
  onKeyPress,
  onToggleLayout,
}: VirtualKeyboardPopupProps) {
  if (!open) return null;
  const isFull = layout === 'full';
  // The full size follows from the keys. Width: 24 padding + 696 main block + 140 navigation + 188
  // keypad + two gaps of 20 = 1088. Height: 24 + six rows of 44 + five gaps of 4 = 308. The switch
  // sits in the empty fourth row, at 12 + 3 × 48 = 156 from the top, so new rows or widths mean
  // new numbers here.
  return (
    <ToolPopup
      data-slot="virtual-keyboard-popup"
      aria-label={t('ShortcutPanel.keyboard')}
      className={
        isFull
          ? 'bottom-3 left-1/2 h-[308px] w-[1088px] -translate-x-1/2'
          : 'top-[120px] right-[521px]'
      }
    >
      <VirtualKeyboard
        className="shadow-none"
        layout={layout}
        selectedShortcut={selectedShortcut}
        onKeyPress={onKeyPress}
      />
      <Button
        variant="ghost"
        aria-label={t(isFull ? 'ShortcutPanel.smallKeyboard' : 'ShortcutPanel.wholeKeyboard')}
        onClick={onToggleLayout}
        // Where neither layout has keys.
        className={cn(
          'absolute h-11 text-[#4c4c4e]',
          isFull ? 'top-[156px] right-[268px] w-11' : 'bottom-3 left-3 w-[88px]',
        )}
      >
        <MvDynamicIcon name={isFull ? 'zoom-out-line' : 'zoom-in-line'} size={22} />
      </Button>
    </ToolPopup>
  );
}
