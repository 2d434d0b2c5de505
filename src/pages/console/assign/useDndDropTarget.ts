import { dropTargetForElements } from '@atlaskit/pragmatic-drag-and-drop/element/adapter';
import { type RefObject, useEffect, useLayoutEffect, useRef, useState } from 'react';

type DropTargetOptions = Parameters<typeof dropTargetForElements>[0];
type CanDropInput = Parameters<NonNullable<DropTargetOptions['canDrop']>>[0];

interface DndDropTargetOptions
  extends Pick<
    DropTargetOptions,
    'canDrop' | 'getData' | 'onDragEnter' | 'onDrag' | 'onDragLeave' | 'onDrop'
  > {
  elementRef: RefObject<HTMLElement | null>;
  enabled?: boolean;
  /** Decides in place of `canDrop`. */
  getDropValidation?: (input: CanDropInput) => { accepted: boolean };
}

/** Lets things be dropped onto an element. The callbacks of the latest render count. */
export function useDndDropTarget(options: DndDropTargetOptions): void {
  const { elementRef, enabled = true } = options;
  const latest = useRef(options);
  latest.current = options;
  const [element, setElement] = useState<HTMLElement | null>(null);

  useLayoutEffect(() => setElement(elementRef.current));
  useEffect(() => {
    if (!enabled || !element) return;
    return dropTargetForElements({
      element,
      canDrop: input =>
        latest.current.getDropValidation?.(input).accepted ??
        latest.current.canDrop?.(input) ??
        true,
      getData: input => latest.current.getData?.(input) ?? {},
      onDragEnter: event => latest.current.onDragEnter?.(event),
      onDrag: event => latest.current.onDrag?.(event),
      onDragLeave: event => latest.current.onDragLeave?.(event),
      onDrop: event => latest.current.onDrop?.(event),
    });
  }, [element, enabled]);
}
