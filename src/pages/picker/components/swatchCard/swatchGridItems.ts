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

export interface SwatchGridItem {
  item: number | 'gap';
  place: number;
}

/**
 * What the grid of a card with `count` colours shows: the colours, and a gap where the dragged one would
 * land. An add tile behind the last colour marks that place itself.
 */
export function getSwatchGridItems(
  count: number,
  cardIndex: number,
  drag: SwatchCardDragState | null,
  { hasAddTile }: { hasAddTile: boolean },
): SwatchGridItem[] {
  const colors = Array.from({ length: count }, (_, index) => index);
  if (!drag) return arrange(colors);
  const { chip, target } = drag;
  if (!isChipOfSwatchCard(chip, cardIndex)) {
    const isGapWanted = !hasAddTile || target?.kind !== 'append';
    const gap = getColorChipInsertGhostIndex(chip, cardIndex, count, target);
    return arrange(colors, isGapWanted ? gap : -1);
  }
  const moved = chip.colorIndex ?? -1;
  const gap = target ? getSwatchCardReorderGhostIndex(count, moved, target.index) : -1;
  return arrange(
    colors.filter(index => index !== moved),
    gap,
  );
}

/**
 * The gap comes last, wherever it is: among the colours it would have React take some out of the page
 * and put them in again. These would no longer glide, nor hear that the pointer has left them.
 */
function arrange(colors: readonly number[], gap = -1): SwatchGridItem[] {
  const items: SwatchGridItem[] = colors.map((item, index) => ({
    item,
    place: gap >= 0 && index >= gap ? index + 1 : index,
  }));
  return gap < 0 ? items : [...items, { item: 'gap', place: gap }];
}
