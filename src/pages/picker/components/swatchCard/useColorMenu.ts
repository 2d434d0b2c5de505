import { useCallback, useLayoutEffect, useRef, useState } from 'react';
import type { ColorPickerLayoutMode } from '../../state/layout/homeSnapshot';

interface OpenMenu {
  index: number;
  hex: string;
  dot: HTMLElement;
}

interface Card {
  layoutMode: ColorPickerLayoutMode;
  colors: readonly string[];
  onSelect: (index: number) => void;
}

/**
 * Which colour of a card has its menu open. The menu belongs to the colour and not to its place: when
 * the card changes under it, it closes, and what was chosen in it does nothing.
 */
export function useColorMenu(card: Card) {
  const latest = useRef(card);
  useLayoutEffect(() => {
    latest.current = card;
  });
  const [open, setOpen] = useState<OpenMenu | null>(null);
  if (open && (card.layoutMode === 'edit' || card.colors[open.index] !== open.hex)) setOpen(null);
  const isOpen = useRef(false);
  useLayoutEffect(() => {
    isOpen.current = open !== null;
  });
  /** A press that closes the menu does nothing else. */
  const isPressForMenu = useRef(false);

  return {
    open,
    close: () => setOpen(null),
    notePress() {
      isPressForMenu.current = isOpen.current;
    },
    /** Does `action` with the colour of the menu, wherever that is not gone. */
    withColor: (action: (index: number) => void) => {
      if (open && latest.current.colors[open.index] === open.hex) action(open.index);
    },
    openAt: useCallback((index: number, dot: HTMLElement) => {
      const hex = latest.current.colors[index];
      if (hex !== undefined) setOpen({ index, hex, dot });
    }, []),
    select: useCallback((index: number) => {
      if (!isOpen.current && !isPressForMenu.current) latest.current.onSelect(index);
    }, []),
  };
}
