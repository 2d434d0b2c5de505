/*
 * Keeps one element registered as a drop target while the data of that target may change on every
 * render, without registering again.
 */
import { useCallback, useLayoutEffect, useRef } from 'react';
import { type DropTarget, registerDropTarget } from './dragSession';

/** Makes the element that gets `setNodeRef` a place to drop things on. */
export function usePointerDroppable(target: DropTarget) {
  const latest = useRef(target);
  const unregister = useRef<() => void>(undefined);
  useLayoutEffect(() => {
    latest.current = target;
  });

  const setNodeRef = useCallback((element: HTMLElement | null) => {
    unregister.current?.();
    unregister.current = element
      ? registerDropTarget({
          element,
          // A getter, so whoever holds the registration reads the target of the last commit.
          get current() {
            return latest.current;
          },
        })
      : undefined;
  }, []);
  return { setNodeRef };
}
