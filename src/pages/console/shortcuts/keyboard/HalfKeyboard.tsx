/*
 * Draws the small keyboard as three grids: modifiers, function keys and keypad. All of them share
 * one set of selected keys and one press handler.
 */
import { cn } from '../../../kit/cn';
import { halfKeyboardLayout } from './halfKeyboardLayout';
import { KeyboardGrid } from './KeyboardGrid';

export interface KeyboardProps {
  className?: string;
  selectedKeys: ReadonlySet<string>;
  /**
   * Gets the token of the pressed key alone, such as F5; VirtualKeyboard works out the whole
   * shortcut from it.
   */
  onKeyPress: (token: string) => void;
}

export function HalfKeyboard({ className, ...keys }: KeyboardProps) {
  const { modifiers, functions, numpad } = halfKeyboardLayout;
  // Keys fill their cells, so one that spans two 44px columns also covers the 4px gap: 92px. The
  // text size is fixed here because autoTextSize stays off.
  const keyClassName = 'size-full text-[10px] leading-4';
  const fourColumns = 'grid-cols-[repeat(4,44px)]';
  return (
    <div className={cn('flex w-max gap-3 p-3', className)}>
      <KeyboardGrid
        rows={modifiers}
        className="grid-cols-[88px]"
        keyClassName={keyClassName}
        {...keys}
      />
      <KeyboardGrid
        rows={functions}
        className={fourColumns}
        keyClassName={keyClassName}
        {...keys}
      />
      <KeyboardGrid rows={numpad} className={fourColumns} keyClassName={keyClassName} {...keys} />
    </div>
  );
}
