import { type ColorChip, isChipOfSwatchCard } from './colorChipDragData';

/** Before the colour at `index`, behind the last one, or moved within its own card to `index`. */
export interface ColorChipDropTarget {
  kind: 'insert' | 'append' | 'reorder';
  /** Counted with a moved colour still in its place. */
  index: number;
}

/** Where a chip over the colours of a swatch card would land; nothing outside of their grid. */
export function resolveColorChipDropTarget({
  source,
  boundCardIndex,
  colorCount,
  pointerX,
  pointerY,
  gridRect: { left, top, right, bottom },
  columns,
  hotZone,
}: {
  source: ColorChip;
  boundCardIndex: number;
  colorCount: number;
  pointerX: number;
  pointerY: number;
  gridRect: Pick<DOMRect, 'left' | 'top' | 'right' | 'bottom'>;
  columns: number;
  /** Width and height of a cell. */
  hotZone: number;
}): ColorChipDropTarget | null {
  const isInside = pointerX >= left && pointerX < right && pointerY >= top && pointerY < bottom;
  if (!isInside) return null;

  const column = Math.min(Math.floor((pointerX - left) / hotZone), columns - 1);
  const cell = Math.floor((pointerY - top) / hotZone) * columns + column;
  if (cell >= colorCount) return { kind: 'append', index: colorCount };
  return isChipOfSwatchCard(source, boundCardIndex)
    ? { kind: 'reorder', index: cell + 1 }
    : { kind: 'insert', index: cell };
}

/** Where a colour stands after it has moved within its card; -1 when it can't. */
export function getSwatchCardReorderGhostIndex(
  count: number,
  fromIndex: number,
  insertIndex: number,
): number {
  const isPossible =
    fromIndex >= 0 && fromIndex < count && insertIndex >= 0 && insertIndex <= count;
  if (!isPossible) return -1;
  return insertIndex > fromIndex ? insertIndex - 1 : insertIndex;
}

/** Where the card opens a gap for a colour from elsewhere; -1 for none. */
export function getColorChipInsertGhostIndex(
  source: ColorChip,
  boundCardIndex: number,
  count: number,
  target: ColorChipDropTarget | null,
): number {
  if (!target || isChipOfSwatchCard(source, boundCardIndex)) return -1;
  return target.index >= 0 && target.index <= count ? target.index : -1;
}
