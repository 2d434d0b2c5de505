import { useLayoutEffect, useRef } from 'react';

const DRAG_CLICK_SUPPRESS_MS = 300;

/** The release that ends a drag also clicks: the returned function says whether to swallow a click. */
export function useSuppressClickAfterDrag(isDragging: boolean): () => boolean {
  const suppressUntil = useRef(0);
  useLayoutEffect(() => {
    if (!isDragging) return;
    return () => {
      suppressUntil.current = Date.now() + DRAG_CLICK_SUPPRESS_MS;
    };
  }, [isDragging]);

  return () => {
    const isSuppressed = Date.now() <= suppressUntil.current;
    suppressUntil.current = 0;
    return isSuppressed;
  };
}
