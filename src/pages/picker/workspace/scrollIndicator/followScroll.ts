/*
 * Links a scroll area and its indicator in both directions: scrolling and size changes place the
 * thumb, while presses and drags on the track set the area's scrollTop. The latter does not move
 * the thumb itself but relies on the scroll event that follows. The drag state and the hide timer
 * are shared by all handlers, and the returned function stops listeners, observers and timer
 * together.
 */
import { getScrollThumb } from './scrollThumb';

const HIDE_DELAY_MS = 600;

/**
 * Keeps the thumb on its track in step with the area: shown while it scrolls or the pointer is on the
 * track, and to be dragged or clicked like a scroll bar. Returns the function that ends it.
 */
export function followScroll(
  area: HTMLElement,
  track: HTMLElement,
  thumb: HTMLElement,
  onManualScrollStart: () => void,
): () => void {
  let drag: { pointerId: number; clientY: number; scrollTop: number } | undefined;
  let hideTimer: ReturnType<typeof setTimeout> | undefined;

  function measure(): void {
    const hiddenBelow = area.scrollHeight - area.clientHeight - area.scrollTop;
    // `fadingEndClass` reads this for its fade, which shrinks to nothing as the end is reached.
    // Scrolling beyond the end would give a negative value, hence the 0.
    area.style.setProperty('--hidden-below', `${Math.max(0, hiddenBelow)}px`);
    const place = getScrollThumb(area);
    track.hidden = !place;
    if (!place) return;
    thumb.style.top = `${place.top}px`;
    thumb.style.height = `${place.height}px`;
  }

  function show(): void {
    clearTimeout(hideTimer);
    thumb.style.opacity = '1';
  }

  function hideSoon(): void {
    clearTimeout(hideTimer);
    if (drag || track.matches(':hover')) return;
    hideTimer = setTimeout(() => {
      thumb.style.opacity = '0';
    }, HIDE_DELAY_MS);
  }

  function press(event: PointerEvent): void {
    if (event.button !== 0) return;
    onManualScrollStart();
    const { top, height, bottom } = thumb.getBoundingClientRect();
    if (event.clientY < top || event.clientY > bottom) {
      // Beside the thumb, a press scrolls by one view towards the pointer and starts no drag.
      area.scrollTop += event.clientY < top + height / 2 ? -area.clientHeight : area.clientHeight;
      return;
    }
    event.preventDefault();
    drag = { pointerId: event.pointerId, clientY: event.clientY, scrollTop: area.scrollTop };
    // Moves keep coming to the track even when the pointer leaves it.
    track.setPointerCapture(event.pointerId);
  }

  function move(event: PointerEvent): void {
    // Without a drag the right side is undefined, which no pointer's id equals, so plain hovering
    // ends here too.
    if (event.pointerId !== drag?.pointerId) return;
    // A view of 300px on 900px of content has a thumb of 100px, so 200px of track stand for 600px
    // of scrolling, 3px for each.
    const freeTrack = track.clientHeight - thumb.offsetHeight;
    if (freeTrack <= 0) return;
    const range = area.scrollHeight - area.clientHeight;
    area.scrollTop = drag.scrollTop + ((event.clientY - drag.clientY) / freeTrack) * range;
  }

  function release(event: PointerEvent): void {
    if (event.pointerId !== drag?.pointerId) return;
    // Has to come before `hideSoon`, which sets no timer during a drag.
    drag = undefined;
    hideSoon();
  }

  const listening = new AbortController();
  const { signal } = listening;
  const onScroll = () => {
    measure();
    show();
    hideSoon();
  };
  area.addEventListener('scroll', onScroll, { passive: true, signal });
  track.addEventListener('pointerenter', show, { signal });
  track.addEventListener('pointerleave', hideSoon, { signal });
  track.addEventListener('pointerdown', press, { signal });
  track.addEventListener('pointermove', move, { signal });
  track.addEventListener('pointerup', release, { signal });
  track.addEventListener('pointercancel', release, { signal });

  const sizes = new ResizeObserver(measure);
  // Growing content changes the scroll height but not the area's own box, so the children are
  // watched as well, including those added later.
  const observeContent = () => {
    for (const element of [area, ...area.children]) sizes.observe(element);
  };
  const content = new MutationObserver(observeContent);
  content.observe(area, { childList: true });
  observeContent();
  measure();

  return () => {
    listening.abort();
    sizes.disconnect();
    content.disconnect();
    clearTimeout(hideTimer);
  };
}
