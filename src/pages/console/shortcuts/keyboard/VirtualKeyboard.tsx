import { cn } from '../../../kit/cn';
import { FullKeyboard } from './FullKeyboard';
import { HalfKeyboard } from './HalfKeyboard';
import { pressVirtualKey } from './pressVirtualKey';
import { getSelectedKeys } from './selectedKeys';

export type KeyboardLayout = 'half' | 'full';

interface VirtualKeyboardProps {
  className?: string;
  layout?: KeyboardLayout;
  selectedShortcut: string;
  /** The whole shortcut after the press. */
  onKeyPress: (shortcut: string) => void;
}

/** A keyboard that shows a shortcut and changes it, key by key. */
export function VirtualKeyboard({
  className,
  layout = 'full',
  selectedShortcut,
  onKeyPress,
}: VirtualKeyboardProps) {
  const Keyboard = layout === 'half' ? HalfKeyboard : FullKeyboard;
  return (
    <Keyboard
      className={cn('rounded-xl bg-[#e6e7ec] shadow-lg', className)}
      selectedKeys={getSelectedKeys(selectedShortcut)}
      onKeyPress={token => onKeyPress(pressVirtualKey(selectedShortcut, token))}
    />
  );
}
