/*
 * Follows a card dragged over the list and moves it on drop. Each pointer update is worked out
 * afresh from the card store, the folded state and the list's position on screen; the result is
 * kept as state for the view to draw. Moving and dropping share the same calculation, so the card
 * lands where the pointer last pointed.
 */
import { type RefObject, useState } from 'react';
import type { DragUpdate } from '../../drag/dragSession';
import { usePointerDragMonitor } from '../../drag/usePointerDragMonitor';
import { usePointerDroppable } from '../../drag/usePointerDroppable';
import { findSwatchCardIndexById } from '../../state/cards/swatchCard';
import { swatchCards } from '../../state/cards/swatchCardStore';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import {
  getSwatchCardManageCardHeight,
  SWATCH_CARD_SIZE_VISUALS,
} from '../../state/looks/swatchCardSizes';
import type { CardLibrary } from '../createCardLibrary';
import { isManageCardRowDragData } from './manageRowDragData';
import { findManageRowSlot } from './manageRowSlot';

/** A card that is dragged over the list: it has left its place, and a gap shows where it would land. */
interface ManageRowDrag {
  /**
   * Counted in the whole list, with the dragged card in it.
   */
  fromIndex: number;
  /** Counted without the dragged card; -1 beside the list. */
  slot: number;
  sourceHeight: number;
}

/** Lets cards be dragged to other places of the list. */
export function useManageRowDrag({
  library,
  list,
  size,
}: {
  library: CardLibrary;
  list: RefObject<HTMLElement | null>;
  size: ColorPickerSizeLevel;
}) {
  const [drag, setDrag] = useState<ManageRowDrag | null>(null);

  // Computed from the number of colours and the folded state, as a card in motion can't be
  // measured reliably. An index without a card counts as one with no colours.
  const getHeight = (index: number) => {
    const colorCount = swatchCards.peek()[index]?.colors.length ?? 0;
    return getSwatchCardManageCardHeight(size, colorCount, library.collapsed.peek().has(index));
  };

  function locate({ source, location }: DragUpdate): ManageRowDrag | null {
    if (!list.current || !isManageCardRowDragData(source.data)) return null;
    const cards = swatchCards.peek();
    // Looked up by id, since the index in the drag data dates from the start of the drag and the
    // list may have changed. A card that is gone ends the lookup with null.
    const fromIndex = findSwatchCardIndexById(cards, source.data.cardId);
    if (fromIndex < 0) return null;
    // With four cards and the second one dragged, 0, 2 and 3 remain, so the slot runs from 0 to 3
    // and counts places among these three.
    const others = [...cards.keys()].filter(index => index !== fromIndex);
    const { top, bottom } = list.current.getBoundingClientRect();
    const { clientY } = location.current.input;
    const isInside = clientY >= top && clientY <= bottom;
    // The scroll offset turns a screen position into one in the content: 50 below the top edge of
    // a list scrolled by 120 is 170.
    const slot = findManageRowSlot(
      others.map(getHeight),
      SWATCH_CARD_SIZE_VISUALS[size].manageTitleHeight,
      clientY - top + list.current.scrollTop,
    );
    // Above or below the list there is still a drag, only without a place to land.
    return { fromIndex, slot: isInside ? slot : -1, sourceHeight: getHeight(fromIndex) };
  }
  /** A pointer that stays over one place draws nothing anew. */
  const follow = (update: DragUpdate) => {
    const next = locate(update);
    // Handing back the same object lets React skip the render. Two nulls count as equal too.
    setDrag(current => (current?.slot === next?.slot ? current : next));
  };
  const end = () => setDrag(null);

  const { setNodeRef } = usePointerDroppable({
    canDrop: ({ source }) => isManageCardRowDragData(source.data),
    onDragEnter: follow,
    onDragMove: follow,
    onDragLeave: end,
    onDrop(update) {
      // Worked out from the drop itself and not from the state, which may be one update behind.
      const dropped = locate(update);
      end();
      // Place 0 is valid, so the test is for -1 and not for a falsy slot.
      if (dropped && dropped.slot >= 0) library.moveCard(dropped.fromIndex, dropped.slot);
    },
  });
  // Clears the gap at the end of a drag that brings no drop on this list, such as a cancelled one.
  usePointerDragMonitor({
    canMonitor: ({ source }) => isManageCardRowDragData(source.data),
    onDragEnd: end,
    onDragCancel: end,
  });
  return { drag, setNodeRef };
}
