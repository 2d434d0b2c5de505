import { cn } from '../../../kit/cn';
import { KeyboardKey } from './KeyboardKey';
import type { KeyRow } from './keyboardKeys';
import { isKeySelected } from './selectedKeys';

interface KeyboardGridProps {
  rows: readonly KeyRow[];
  selectedKeys: ReadonlySet<string>;
  onKeyPress: (token: string) => void;
  keyClassName?: string;
  autoTextSize?: boolean;
  /** Names the columns. */
  className?: string;
}

/** A block whose keys stand below each other. */
export function KeyboardGrid({
  rows,
  selectedKeys,
  onKeyPress,
  keyClassName,
  autoTextSize,
  className,
}: KeyboardGridProps) {
  return (
    <div className={cn('grid auto-rows-[44px] gap-1', className)}>
      {rows.flat().map((item, place) =>
        item ? (
          <KeyboardKey
            // biome-ignore lint/suspicious/noArrayIndexKey: keys never move, and their ids repeat
            key={place}
            item={item}
            selected={isKeySelected(item, selectedKeys)}
            onPress={onKeyPress}
            autoTextSize={autoTextSize}
            className={keyClassName}
          />
        ) : (
          // biome-ignore lint/suspicious/noArrayIndexKey: as above
          <span key={place} />
        ),
      )}
    </div>
  );
}
