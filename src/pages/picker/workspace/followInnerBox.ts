/** How long after its last change of style an anchor may still be on its way. */
const LAYOUT_TRACK_MS = 320;

/** Lays `layer` over the inside of the anchor's borders, also while the anchor moves or grows. */
export function followInnerBox(anchor: Element, layer: HTMLElement): () => void {
  let trackedUntil = 0;
  let frame: number | undefined;

  function place(): void {
    const { left, top } = anchor.getBoundingClientRect();
    const { overflowX, overflowY } = getComputedStyle(anchor);
    const isClipping = overflowX !== 'visible' || overflowY !== 'visible';
    layer.style.left = `${left + anchor.clientLeft}px`;
    layer.style.top = `${top + anchor.clientTop}px`;
    layer.style.width = `${anchor.clientWidth}px`;
    layer.style.height = `${anchor.clientHeight}px`;
    layer.style.overflow = isClipping ? 'hidden' : 'visible';
  }

  function placeEachFrame(now: number): void {
    place();
    frame = now < trackedUntil ? requestAnimationFrame(placeEachFrame) : undefined;
  }

  function track(): void {
    trackedUntil = performance.now() + LAYOUT_TRACK_MS;
    frame ??= requestAnimationFrame(placeEachFrame);
  }

  const listening = new AbortController();
  const { signal } = listening;
  window.addEventListener('resize', place, { signal });
  window.addEventListener('scroll', place, { capture: true, signal });
  anchor.addEventListener('transitionrun', track, { signal });
  const sizes = new ResizeObserver(place);
  sizes.observe(anchor);
  const styles = new MutationObserver(track);
  styles.observe(anchor, { attributeFilter: ['style'] });
  place();

  return () => {
    listening.abort();
    sizes.disconnect();
    styles.disconnect();
    if (frame !== undefined) cancelAnimationFrame(frame);
  };
}
