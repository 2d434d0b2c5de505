import { draggable } from '@atlaskit/pragmatic-drag-and-drop/element/adapter';
import { type RefObject, useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';

type DraggableOptions = Parameters<typeof draggable>[0];

interface DndDraggableOptions extends Omit<DraggableOptions, 'element' | 'dragHandle'> {
  elementRef: RefObject<HTMLElement | null>;
  /** The part of the element by which it is dragged. */
  dragHandleRef?: RefObject<HTMLElement | null>;
  enabled?: boolean;
  /** Browsers send a click after some drops, which nobody meant. */
  suppressClickAfterDrop?: boolean;
}

/** Makes an element draggable. The callbacks of the latest render count. */
export function useDndDraggable(options: DndDraggableOptions) {
  const { elementRef, dragHandleRef, enabled = true } = options;
  const latest = useRef(options);
  latest.current = options;
  const hasJustDropped = useRef(false);
  const [element, setElement] = useState<HTMLElement | null>(null);
  const [dragHandle, setDragHandle] = useState<HTMLElement | null>();

  // The component may draw them later than it starts, or others in their place.
  useLayoutEffect(() => {
    setElement(elementRef.current);
    setDragHandle(dragHandleRef?.current);
  });
  useEffect(() => {
    if (!enabled || !element || dragHandle === null) return;
    return draggable({
      element,
      dragHandle,
      canDrag: input => latest.current.canDrag?.(input) ?? true,
      getInitialData: input => latest.current.getInitialData?.(input) ?? {},
      onGenerateDragPreview: event => latest.current.onGenerateDragPreview?.(event),
      onDragStart: event => latest.current.onDragStart?.(event),
      onDrag: event => latest.current.onDrag?.(event),
      onDrop(event) {
        if (latest.current.suppressClickAfterDrop) {
          hasJustDropped.current = true;
          setTimeout(() => {
            hasJustDropped.current = false;
          });
        }
        latest.current.onDrop?.(event);
      },
    });
  }, [element, dragHandle, enabled]);

  return { shouldSuppressClickAfterDrag: useCallback(() => hasJustDropped.current, []) };
}
