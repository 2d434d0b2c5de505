const THUMB_MIN_HEIGHT = 24;

type ScrollArea = Pick<HTMLElement, 'scrollTop' | 'scrollHeight' | 'clientHeight'>;

/** The thumb on a track as high as the area; null when all of the content fits. */
export function getScrollThumb({ scrollTop, scrollHeight, clientHeight }: ScrollArea) {
  const range = scrollHeight - clientHeight;
  if (range <= 0) return null;
  const height = Math.max(
    THUMB_MIN_HEIGHT,
    Math.round((clientHeight / scrollHeight) * clientHeight),
  );
  return { top: Math.round((scrollTop / range) * (clientHeight - height)), height };
}
