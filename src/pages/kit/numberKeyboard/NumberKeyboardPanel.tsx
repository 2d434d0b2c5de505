import type { PointerEvent } from 'react';
import type { ColorPickTheme } from '../../../common/picker/theme';
import { cn } from '../cn';
import { MvCppDeleteLine, MvCrossLine } from '../icons/sharedIcons';
import { t } from '../translations';
import {
  NUMBER_KEYBOARD_LAYOUT,
  type NumberKeyboardKeyItem,
  shouldActivateNumberKeyboardKeyOnPointerDown,
} from './numberKeyboardKeys';
import { NUMBER_KEYBOARD_HEIGHT, NUMBER_KEYBOARD_WIDTH } from './numberKeyboardPosition';

const LAST_COLUMN = 4;
const LAST_ROW = 4;

const looks = {
  dark: {
    panel: 'border-white/15 text-white/90',
    background: '#1a1a1a',
    divider: 'border-white/15',
    key: 'hover:bg-white/8 active:bg-white/14',
    close: 'bg-[#ff5f56]/25',
    disabled: 'text-white/25',
  },
  light: {
    panel: 'border-black/15 text-black/80',
    background: '#f4f5fa',
    divider: 'border-black/12',
    key: 'hover:bg-black/5 active:bg-black/10',
    close: 'bg-[#F6E4E2]',
    disabled: 'text-black/25',
  },
} as const;

interface NumberKeyboardPanelProps {
  theme?: ColorPickTheme;
  /** In place of the theme's own. */
  background?: string;
  disabledKeys?: readonly string[];
  onKeyPress: (value: string) => void;
}

export function NumberKeyboardPanel({
  theme = 'dark',
  background = looks[theme].background,
  disabledKeys = [],
  onKeyPress,
}: NumberKeyboardPanelProps) {
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset would bring a look of its own.
    <div
      role="group"
      aria-label={t('NumberKeyboard.name')}
      data-number-keyboard
      data-number-keyboard-theme={theme}
      className={cn(
        'grid grid-cols-[repeat(4,44px)] grid-rows-[repeat(4,44px)] overflow-hidden rounded-lg border',
        'touch-none select-none text-lg',
        looks[theme].panel,
      )}
      style={{ width: NUMBER_KEYBOARD_WIDTH, height: NUMBER_KEYBOARD_HEIGHT, background }}
      onContextMenu={event => event.preventDefault()}
    >
      {NUMBER_KEYBOARD_LAYOUT.map(item => (
        <NumberKeyboardKey
          key={item.id}
          item={item}
          theme={theme}
          disabled={disabledKeys.includes(item.value)}
          onPress={onKeyPress}
        />
      ))}
    </div>
  );
}

interface NumberKeyboardKeyProps {
  item: NumberKeyboardKeyItem;
  theme: ColorPickTheme;
  disabled?: boolean;
  onPress: (value: string) => void;
}

function NumberKeyboardKey({ item, theme, disabled = false, onPress }: NumberKeyboardKeyProps) {
  const { id, kind, label, nameKey, value, column, row, rowSpan = 1 } = item;
  const look = looks[theme];
  const isClose = kind === 'close';

  const onPointerDown = (event: PointerEvent<HTMLButtonElement>) => {
    // The field keeps its focus and its selection.
    event.preventDefault();
    if (event.button !== 0 || disabled) return;
    if (shouldActivateNumberKeyboardKeyOnPointerDown(kind)) onPress(value);
    else event.currentTarget.setPointerCapture(event.pointerId);
  };
  const onPointerUp = ({ currentTarget, pointerId }: PointerEvent<HTMLButtonElement>) => {
    if (!currentTarget.hasPointerCapture(pointerId)) return;
    currentTarget.releasePointerCapture(pointerId);
    onPress(value);
  };

  return (
    <button
      type="button"
      tabIndex={-1}
      aria-label={nameKey ? t(nameKey) : label}
      aria-disabled={disabled || undefined}
      data-number-keyboard-key={id}
      data-number-keyboard-key-disabled={disabled || undefined}
      className={cn(
        'flex cursor-pointer items-center justify-center outline-none',
        look.divider,
        column < LAST_COLUMN && 'border-r-[0.25px]',
        row + rowSpan - 1 < LAST_ROW && 'border-b-[0.25px]',
        isClose ? [look.close, 'active:opacity-80'] : !disabled && look.key,
        disabled && ['cursor-default', look.disabled],
      )}
      style={{ gridColumn: column, gridRow: `${row} / span ${rowSpan}` }}
      onPointerDown={onPointerDown}
      onPointerUp={onPointerUp}
    >
      <KeyFace item={item} />
    </button>
  );
}

function KeyFace({ item }: { item: NumberKeyboardKeyItem }) {
  if (item.kind === 'close') return <MvCrossLine size={16} />;
  if (item.kind === 'backspace')
    return <MvCppDeleteLine size={18} data-number-keyboard-delete-icon />;
  return item.label;
}
