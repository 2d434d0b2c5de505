import { type PointerEvent, useCallback, useLayoutEffect, useRef, useState } from 'react';
import type { DragMonitor, PointerInput } from './dragSession';
import { startPointerDrag } from './startPointerDrag';

interface PointerDraggable {
  data: unknown;
  disabled?: boolean;
  /** Hears of this element's own drags, to their end even when the element goes meanwhile. */
  own?: Omit<DragMonitor, 'canMonitor'>;
}

/** Makes the element that gets `setNodeRef` and `listeners` a thing to drag. */
export function usePointerDraggable({ data, disabled = false, own = {} }: PointerDraggable) {
  const element = useRef<HTMLElement>(null);
  const [isDragging, setDragging] = useState(false);

  const setNodeRef = useCallback((node: HTMLElement | null) => {
    element.current = node;
    // Else a touch scrolls what it should drag.
    if (node) node.style.touchAction = 'none';
  }, []);

  const latest = useRef({ data, disabled, own });
  useLayoutEffect(() => {
    latest.current = { data, disabled, own };
  });
  // Always the same, so that the many colours of a card need not be drawn anew along with it.
  const onPointerDown = useCallback(({ nativeEvent }: PointerEvent, from?: PointerInput) => {
    const { data, disabled, own } = latest.current;
    if (disabled || !element.current) return;
    startPointerDrag(
      nativeEvent,
      { data, element: element.current },
      {
        ...own,
        onDragStart(drag) {
          setDragging(true);
          own.onDragStart?.(drag);
        },
        onDragEnd(drag) {
          setDragging(false);
          own.onDragEnd?.(drag);
        },
        onDragCancel(drag) {
          setDragging(false);
          own.onDragCancel?.(drag);
        },
      },
      from,
    );
  }, []);
  return { setNodeRef, isDragging, listeners: { onPointerDown } };
}
