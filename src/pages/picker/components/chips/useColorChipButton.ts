import { useState } from 'react';
import { useColorChipDrag } from '../../drag/useColorChipDrag';
import { useSuppressClickAfterDrag } from '../../drag/useSuppressClickAfterDrag';

/** For a button that stands for a colour: a click selects it, and it can be dragged away. */
export function useColorChipButton({
  onSelect,
  ...drag
}: Parameters<typeof useColorChipDrag>[0] & { onSelect: () => void }) {
  const [isHovered, setHovered] = useState(false);
  const { setNodeRef, listeners, isDragging } = useColorChipDrag(drag);
  const isClickAfterDrag = useSuppressClickAfterDrag(isDragging);
  return {
    isHovered,
    buttonProps: {
      ref: setNodeRef,
      type: 'button' as const,
      ...listeners,
      onPointerEnter: () => setHovered(true),
      onPointerLeave: () => setHovered(false),
      onClick: () => {
        if (!isClickAfterDrag()) onSelect();
      },
    },
  };
}
