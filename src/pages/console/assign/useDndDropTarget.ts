import { dropTargetForElements } from '@atlaskit/pragmatic-drag-and-drop/element/adapter';
import { type RefObject, useEffect, useLayoutEffect, useRef } from 'react';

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
  const latest = useRef(options);
  latest.current = options;
  const target = useRef<{ element: HTMLElement; release: () => void } | null>(null);

  const getElement = () => (options.enabled === false ? null : options.elementRef.current);

  // The component may draw the element later than it starts, or another in its place. To compare
  // here spares each of the many keys a second render at the start. Elements are released before any
  // is registered: another target of the same component may be about to take this one over.
  useLayoutEffect(() => {
    if (target.current?.element === getElement()) return;
    target.current?.release();
    target.current = null;
  });
  useEffect(() => {
    const element = getElement();
    if (element) target.current ??= { element, release: register(element, latest) };
  });
  useEffect(
    () => () => {
      target.current?.release();
      target.current = null;
    },
    [],
  );
}

function register(element: HTMLElement, latest: RefObject<DndDropTargetOptions>): () => void {
  return dropTargetForElements({
    element,
    canDrop: input =>
      latest.current.getDropValidation?.(input).accepted ?? latest.current.canDrop?.(input) ?? true,
    getData: input => latest.current.getData?.(input) ?? {},
    onDragEnter: event => latest.current.onDragEnter?.(event),
    onDrag: event => latest.current.onDrag?.(event),
    onDragLeave: event => latest.current.onDragLeave?.(event),
    onDrop: event => latest.current.onDrop?.(event),
  });
}
