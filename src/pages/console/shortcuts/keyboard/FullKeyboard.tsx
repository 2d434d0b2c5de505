/*
 * Sets the main keys, the navigation keys and the keypad side by side. The selected keys and the
 * press handler go unchanged to every grid, so all blocks show and report the same shortcut.
 */
import { cn } from '../../../kit/cn';
import { fullMainKeyboardRows, fullNavigationRows, fullNumpadRows } from './fullKeyboardLayout';
import type { KeyboardProps } from './HalfKeyboard';
import { KeyboardGrid } from './KeyboardGrid';

export function FullKeyboard({ className, ...keys }: KeyboardProps) {
  // Each main row gets a grid of its own, laid out with flex so that its keys keep their different
  // widths. KeyboardGrid flattens its rows, so one flex grid for all six would run them into a
  // single line.
  return (
    <div className={cn('flex w-max gap-5 p-3', className)}>
      <div className="flex flex-col gap-1">
        {fullMainKeyboardRows.map((row, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: rows never move
          <KeyboardGrid key={place} rows={[row]} className="flex" autoTextSize {...keys} />
        ))}
      </div>
      <KeyboardGrid
        rows={fullNavigationRows}
        className="grid-cols-[repeat(3,44px)]"
        autoTextSize
        {...keys}
      />
      <KeyboardGrid
        rows={fullNumpadRows}
        className="grid-cols-[repeat(4,44px)]"
        keyClassName="size-full"
        autoTextSize
        {...keys}
      />
    </div>
  );
}
