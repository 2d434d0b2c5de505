/*
 * Draws one key from its descriptor, either as a button or as an empty cap. The button reports the
 * descriptor's shortcut, not its label, and the caller decides what the press changes. Width,
 * spans and the caller's classes are gathered once, so both forms take up the same room.
 */
import { cn } from '../../../kit/cn';
import { MvDynamicIcon } from '../../icons/MvDynamicIcon';
import type { KeyDescriptor } from './keyboardKeys';
import { getKeyTextSizeClass, getKeyWidthClass, KEY_ICON_MAP } from './keyLooks';

interface KeyboardKeyProps {
  item: KeyDescriptor;
  selected: boolean;
  onPress: (token: string) => void;
  /** The size of the text follows its length. */
  autoTextSize?: boolean;
  className?: string;
}

export function KeyboardKey({
  item,
  selected,
  onPress,
  autoTextSize = false,
  className,
}: KeyboardKeyProps) {
  const { id, label, shortcut, icon, width, colSpan, rowSpan } = item;
  const look = cn(
    'h-11 rounded-md',
    getKeyWidthClass(width),
    colSpan && 'col-span-2',
    rowSpan && 'row-span-2',
    className,
  );
  // A descriptor from blank() has no shortcut: it becomes a plain span that holds its place but
  // takes neither focus nor clicks. Below this line shortcut is a non-empty string, which onPress
  // needs.
  if (!shortcut) return <span data-key={id} className={cn(look, 'bg-white/45')} />;
  return (
    <button
      type="button"
      data-key={id}
      aria-label={label}
      aria-pressed={selected}
      onClick={() => onPress(shortcut)}
      className={cn(
        'flex items-center justify-center border px-1 text-center outline-none transition-colors duration-100',
        'focus-visible:ring-2 focus-visible:ring-ring',
        selected
          ? 'border-[#376fff] bg-[#d7e2ff] text-[#376fff]'
          : 'border-transparent bg-white text-[#4c4c4e] shadow-[0_1px_1px_rgb(0_0_0/12%)] hover:bg-[#f7f8fc] active:bg-[#ececf1]',
        getKeyTextSizeClass(item, autoTextSize),
        look,
      )}
    >
      {icon ? <MvDynamicIcon name={KEY_ICON_MAP[icon]} size={16} /> : label}
    </button>
  );
}
