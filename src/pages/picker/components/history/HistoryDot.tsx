/*
 * Draws one place of the history, filled or empty, and passes presses on it to the strip. Click
 * and drag come from the shared chip hook, while keys and the context menu are handled here.
 * Whether the place is live decides about all of them, and in the edit layout it becomes an image
 * without handlers.
 */
import { type KeyboardEvent, type MouseEvent, useRef } from 'react';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { t } from '../../../kit/translations';
import { ColorDotVisual } from '../chips/ColorDotVisual';
import { useColorChipButton } from '../chips/useColorChipButton';

interface HistoryDotProps {
  /** Null for a free place. */
  hex: string | null;
  dotSize: number;
  /** Side of the square that takes the pointer. */
  hotZone: number;
  theme: ColorPickTheme;
  selected: boolean;
  /** The dot only shows its colour. */
  editing: boolean;
  onSelect: () => void;
  onOpenMenu: (dot: HTMLElement) => void;
}

export function HistoryDot({
  hex,
  dotSize,
  hotZone,
  theme,
  selected,
  editing,
  onSelect,
  onOpenMenu,
}: HistoryDotProps) {
  const visualRef = useRef<HTMLSpanElement>(null);
  // An empty place stays a button but is inert: it leaves the tab order, and clicks, keys and
  // right clicks on it do nothing.
  const isLive = hex !== null && !editing;
  const { isHovered, buttonProps } = useColorChipButton({
    chip: { sourceKind: 'history', hex: hex ?? '' },
    chipSize: dotSize,
    morphFrom: visualRef,
    disabled: !isLive,
    onSelect: () => isLive && onSelect(),
  });

  const look = {
    'data-color-picker-history-dot': hex === null ? 'empty' : 'filled',
    'data-color-picker-history-dot-selected': selected ? '' : undefined,
    'aria-label': hex ?? t('ColorPick.historyEmptyColor'),
    className: 'flex shrink-0 items-center justify-center rounded-full',
    style: { width: hotZone, height: hotZone },
  };
  const visual = (
    <ColorDotVisual
      ref={visualRef}
      data-color-picker-history-dot-swatch=""
      {...{ hex, theme, selected }}
      size={dotSize}
      shape="circle"
      hovered={isHovered && isLive}
    />
  );
  if (editing) {
    return (
      <span role="img" {...look}>
        {visual}
      </span>
    );
  }
  return (
    <button
      {...look}
      {...buttonProps}
      aria-pressed={selected}
      tabIndex={isLive ? 0 : -1}
      onKeyDown={(event: KeyboardEvent) => {
        if (!isLive || (event.key !== ' ' && event.key !== 'Enter')) return;
        // Keeps the browser from answering the key with a click of its own, which could select a
        // second time.
        event.preventDefault();
        onSelect();
      }}
      onContextMenu={(event: MouseEvent<HTMLElement>) => {
        if (!isLive) return;
        event.preventDefault();
        // The button itself, even if the press hit the swatch inside it; the menu is anchored to
        // it.
        onOpenMenu(event.currentTarget);
      }}
    >
      {visual}
    </button>
  );
}
