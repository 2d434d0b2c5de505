import { batch, signal } from '@preact/signals-react';
import { t } from '../../kit/translations';
import {
  remapIndexesAfterMove,
  remapIndexesAfterPrepend,
  remapIndexesAfterRemove,
} from '../state/cards/cardIndexes';
import { findSwatchCardIndexById } from '../state/cards/swatchCard';
import {
  addBlankSwatchCard,
  addSwatchCards,
  moveSwatchCard,
  removeSwatchCard,
  renameSwatchCard,
  swatchCards,
} from '../state/cards/swatchCardStore';
import { colorPickerHomeMockBridge } from '../state/layout/pickerHomeStore';
import type { ImportedSwatchCard } from './palette/paletteColor';

interface SwatchExportNotice {
  message: string;
  /** Where the files are. */
  directoryPath?: string;
}

/** One of the two menus above the list, or that of the card with this id. */
type LibraryMenuName = 'add' | 'export' | number;

export type CardLibrary = ReturnType<typeof createCardLibrary>;

/**
 * What the view of the swatch cards knows beside the cards themselves, and the changes of the list that
 * it offers. Cards are known by their ids: while a dialog is open, the list may change.
 */
export function createCardLibrary() {
  const collapsed = signal<ReadonlySet<number>>(new Set());
  const openMenu = signal<LibraryMenuName | null>(null);
  const renamedCardId = signal<number | null>(null);
  const exportNotice = signal<SwatchExportNotice | null>(null);
  const isExporting = signal(false);

  /** Places of cards are only right for the list that they were noted for: both change in one step. */
  function addCards(added: readonly ImportedSwatchCard[]): void {
    if (added.length === 0) return;
    batch(() => {
      addSwatchCards(added);
      collapsed.value = remapIndexesAfterPrepend(collapsed.peek(), added.length);
    });
  }

  return {
    /** Places of the cards whose colours are hidden. */
    collapsed,
    openMenu,
    renamedCardId,
    exportNotice,
    isExporting,

    addCards,

    addBlankCard(): void {
      batch(() => {
        addBlankSwatchCard(index => t('ColorPick.swatchCardBlankTitle', { index }));
        collapsed.value = remapIndexesAfterPrepend(collapsed.peek(), 1);
      });
    },

    /** `to` is the place at which the card ends up. */
    moveCard(from: number, to: number): void {
      if (from === to) return;
      batch(() => {
        moveSwatchCard(from, to);
        collapsed.value = remapIndexesAfterMove(collapsed.peek(), from, to);
      });
    },

    /** False when there is no such card any more. */
    removeCard(cardId: number): boolean {
      const index = findSwatchCardIndexById(swatchCards.peek(), cardId);
      if (index < 0) return false;
      colorPickerHomeMockBridge.removeSwatchCardInstances(cardId, index);
      batch(() => {
        removeSwatchCard(index);
        collapsed.value = remapIndexesAfterRemove(collapsed.peek(), index);
      });
      return true;
    },

    toggleCard(index: number): void {
      const toggled = new Set(collapsed.peek());
      if (!toggled.delete(index)) toggled.add(index);
      collapsed.value = toggled;
    },

    setMenu(menu: LibraryMenuName, isOpen: boolean): void {
      // Another menu may have opened meanwhile: that one stays.
      if (isOpen) openMenu.value = menu;
      else if (openMenu.peek() === menu) openMenu.value = null;
    },

    startRename(cardId: number): void {
      batch(() => {
        openMenu.value = null;
        renamedCardId.value = cardId;
      });
    },

    endRename(): void {
      renamedCardId.value = null;
    },

    /** Leaves the title as it is when the new one is empty or taken. */
    commitRename(cardId: number, text: string): void {
      renamedCardId.value = null;
      const cards = swatchCards.peek();
      const title = text.trim();
      if (cards.some(card => card.id !== cardId && card.title === title)) return;
      renameSwatchCard(findSwatchCardIndexById(cards, cardId), title);
    },
  };
}
