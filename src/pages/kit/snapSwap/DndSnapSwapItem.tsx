import { dropTargetForElements } from '@atlaskit/pragmatic-drag-and-drop/element/adapter';
import { disableNativeDragPreview } from '@atlaskit/pragmatic-drag-and-drop/element/disable-native-drag-preview';
import { motion } from 'motion/react';
import { type CSSProperties, type ReactNode, useEffect, useRef, useState } from 'react';
import { cn } from '../cn';
import { hoverListeners } from '../hoverListeners';
import { useDndSnapSwapContext } from './DndSnapSwapBoard';
import { isInteractiveTarget } from './isInteractiveTarget';
import { useDndDraggable } from './useDndDraggable';
import { useItemMotion } from './useItemMotion';

interface ItemState {
  isDragging: boolean;
  isLongPressed: boolean;
  isSnapTarget: boolean;
}

interface DndSnapSwapItemProps {
  /** Unique on the board. */
  id: string;
  containerClassName?: string;
  className?: string;
  style?: CSSProperties;
  children?: ReactNode | ((state: ItemState) => ReactNode);
}

export function DndSnapSwapItem({
  id,
  containerClassName,
  className,
  style,
  children,
}: DndSnapSwapItemProps) {
  const { board, enabled } = useDndSnapSwapContext();
  const element = useRef<HTMLDivElement>(null);
  const [isHovered, setHovered] = useState(false);
  const isDragging = board.activeId.value === id;
  const isLongPressed = board.longPressedId.value === id;
  const isSnapTarget = board.snapTargetId.value === id;
  const offset = useItemMotion({
    board,
    isDragging,
    isSnapTarget,
    isWiggling: enabled && !isDragging && !isSnapTarget && !isLongPressed && !isHovered,
  });

  useEffect(
    () => (element.current ? board.registerItem(id, element.current) : undefined),
    [board, id],
  );
  const { shouldSuppressClickAfterDrag } = useDndDraggable({
    elementRef: element,
    enabled,
    canDrag: ({ element, input }) =>
      !isInteractiveTarget(element.ownerDocument.elementFromPoint(input.clientX, input.clientY)),
    getInitialData: () => board.createPayload(id),
    // The item itself follows the pointer.
    onGenerateDragPreview: disableNativeDragPreview,
    suppressClickAfterDrop: true,
  });
  useEffect(() => {
    if (!enabled || !element.current) return;
    return dropTargetForElements({
      element: element.current,
      canDrop: ({ source }) => board.accepts(source.data) && source.data.itemId !== id,
      getData: () => board.createPayload(id),
    });
  }, [board, enabled, id]);

  const state = { isDragging, isLongPressed, isSnapTarget };
  return (
    <div
      ref={element}
      className={cn('relative', isDragging && 'z-10', containerClassName)}
      style={style}
      onPointerDown={event => board.startLongPressHint(id, event)}
      onPointerUp={() => board.clearLongPressHint(id)}
      onPointerCancel={() => board.clearLongPressHint(id)}
      {...hoverListeners({
        onEnter: () => setHovered(true),
        onLeave() {
          setHovered(false);
          board.clearLongPressHint(id);
        },
      })}
      onClickCapture={event => {
        if (!shouldSuppressClickAfterDrag()) return;
        event.preventDefault();
        event.stopPropagation();
      }}
    >
      <div
        aria-hidden
        className={cn(
          'pointer-events-none absolute inset-0 rounded-xl border border-[#c9c9cf] border-dashed',
          'transition-opacity duration-120 ease-linear',
          !isDragging && !isSnapTarget && 'opacity-0',
        )}
      />
      <motion.div
        data-snap-swap-content={id}
        className={cn(
          'touch-none rounded-xl transition-shadow duration-200',
          enabled && (isDragging ? 'cursor-grabbing' : 'cursor-grab hover:shadow-lifted'),
          (isDragging || isLongPressed) && 'shadow-lifted',
          className,
        )}
        style={offset}
      >
        {typeof children === 'function' ? children(state) : children}
      </motion.div>
    </div>
  );
}
