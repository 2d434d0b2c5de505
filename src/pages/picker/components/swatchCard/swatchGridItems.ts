import { type ColorChip, isChipOfSwatchCard } from '../../drag/colorChipDragData';
import {
  type ColorChipDropTarget,
  getColorChipInsertGhostIndex,
  getSwatchCardReorderGhostIndex,
} from '../../drag/colorChipDrop';

/** A colour that is being dragged, and where on this card it would land. */
export interface SwatchCardDragState {
  chip: ColorChip;
  target: ColorChipDropTarget | null;
}

export type SwatchGridItem = number | 'gap';

/**
 * What the grid of a card with `count` colours shows, in its order: the places of the colours, and a
 * gap where the dragged one would land. An add tile behind the last colour marks that place itself.
 */
export function getSwatchGridItems(
  count: number,
  cardIndex: number,
  drag: SwatchCardDragState | null,
  { hasAddTile }: { hasAddTile: boolean },
): SwatchGridItem[] {
  const all: SwatchGridItem[] = Array.from({ length: count }, (_, index) => index);
  if (!drag) return all;
  const { chip, target } = drag;
  if (!isChipOfSwatchCard(chip, cardIndex)) {
    const isGapWanted = !hasAddTile || target?.kind !== 'append';
    const gap = getColorChipInsertGhostIndex(chip, cardIndex, count, target);
    return isGapWanted && gap >= 0 ? all.toSpliced(gap, 0, 'gap') : all;
  }
  const moved = chip.colorIndex ?? -1;
  const others = all.filter(index => index !== moved);
  const gap = target ? getSwatchCardReorderGhostIndex(count, moved, target.index) : -1;
  return gap < 0 ? others : others.toSpliced(gap, 0, 'gap');
}
