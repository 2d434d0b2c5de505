/*
 * Tracks a colour chip dragged over a card's grid and reports where it is dropped. The monitor
 * opens the drag state when a chip drag starts and clears it at the end or on cancel; the
 * droppable keeps the target inside that state up to date while the pointer is over the grid. Both
 * go through `locate`, which turns the pointer position into a target. The caller must attach
 * `setGridRef` to the grid element, since without it no target can be found.
 */
import { useCallback, useRef, useState } from 'react';
import { type ColorChip, isColorChipDragData } from '../../drag/colorChipDragData';
import { type ColorChipDropTarget, resolveColorChipDropTarget } from '../../drag/colorChipDrop';
import type { DragSource, DragUpdate } from '../../drag/dragSession';
import { usePointerDragMonitor } from '../../drag/usePointerDragMonitor';
import { usePointerDroppable } from '../../drag/usePointerDroppable';
import { SWATCH_CARD_COLUMNS } from '../../state/looks/swatchCardSizes';
import type { SwatchCardDragState } from './swatchGridItems';

const takesChip = ({ source }: { source: DragSource }) => isColorChipDragData(source.data);

/** Lets colours be dropped between those of a card. */
export function useSwatchChipDrops({
  disabled,
  cardIndex,
  colorCount,
  hotZone,
  onDragStart,
  onDrop,
}: {
  disabled: boolean;
  cardIndex: number;
  colorCount: number;
  hotZone: number;
  onDragStart: (chip: ColorChip) => void;
  onDrop: (chip: ColorChip, target: ColorChipDropTarget) => void;
}) {
  const [drag, setDrag] = useState<SwatchCardDragState | null>(null);
  const grid = useRef<HTMLElement>(null);

  // Null means no grid or no chip; a result whose `target` is null means a chip at a place that
  // takes no drop.
  function locate({ source, location }: DragUpdate): SwatchCardDragState | null {
    if (!grid.current || !isColorChipDragData(source.data)) return null;
    const { clientX, clientY } = location.current.input;
    const target = resolveColorChipDropTarget({
      source: source.data,
      boundCardIndex: cardIndex,
      colorCount,
      pointerX: clientX,
      pointerY: clientY,
      gridRect: grid.current.getBoundingClientRect(),
      columns: SWATCH_CARD_COLUMNS,
      hotZone,
    });
    return { chip: source.data, target };
  }
  /** A pointer that stays over one cell draws nothing anew. */
  const follow = (update: DragUpdate) => {
    // Returning `current` itself lets React skip the render.
    const next = locate(update);
    setDrag(current => (isSameTarget(current?.target, next?.target) ? current : next));
  };
  const end = () => setDrag(null);

  usePointerDragMonitor({
    canMonitor: drag => !disabled && takesChip(drag),
    onDragStart({ source }) {
      if (!isColorChipDragData(source.data)) return;
      onDragStart(source.data);
      setDrag({ chip: source.data, target: null });
    },
    onDragEnd: end,
    onDragCancel: end,
  });
  const { setNodeRef } = usePointerDroppable({
    disabled,
    canDrop: takesChip,
    onDragEnter: follow,
    onDragMove: follow,
    // The chip is still being dragged outside the grid, so only the target goes; a state already
    // null stays null.
    onDragLeave: () => setDrag(current => current && { ...current, target: null }),
    onDrop(update) {
      // Measured afresh from the drop's own position instead of read from `drag`, which is state
      // of an earlier render.
      const dropped = locate(update);
      end();
      if (dropped?.target) onDrop(dropped.chip, dropped.target);
    },
  });
  const setGridRef = useCallback(
    (element: HTMLElement | null) => {
      grid.current = element;
      setNodeRef(element);
    },
    [setNodeRef],
  );
  return { drag, setGridRef };
}

function isSameTarget(
  a: ColorChipDropTarget | null | undefined,
  b: ColorChipDropTarget | null | undefined,
): boolean {
  // A missing target equals another missing one, as both sides give undefined; the same index with
  // another kind counts as different.
  return a?.kind === b?.kind && a?.index === b?.index;
}
