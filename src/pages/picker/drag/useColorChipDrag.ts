import type { RefObject } from 'react';
import { type ColorChip, createColorChipDragData } from './colorChipDragData';
import { createChipDragGhost, removeChipDragGhost, updateChipDragGhost } from './colorChipGhost';
import { usePointerDraggable } from './usePointerDraggable';

/** Makes an element a colour to drag, with a chip of that colour under the pointer. */
export function useColorChipDrag({
  chip,
  chipSize,
  scale,
  morphFrom,
  disabled,
}: {
  chip: ColorChip;
  chipSize: number;
  scale?: number;
  /** The element whose shape the chip has at first. */
  morphFrom?: RefObject<Element | null>;
  disabled?: boolean;
}) {
  return usePointerDraggable({
    data: createColorChipDragData(chip),
    disabled,
    own: {
      onDragStart: ({ source, location }) =>
        createChipDragGhost(
          { hex: chip.hex, size: chipSize, scale, morphFrom: morphFrom?.current },
          source.element,
          location.current.input,
        ),
      onDragMove: ({ location }) => updateChipDragGhost(location.current.input),
      onDragEnd: removeChipDragGhost,
      onDragCancel: removeChipDragGhost,
    },
  });
}
