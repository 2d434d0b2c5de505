import {
  type ColorPickerAutoScrollIntent,
  type ColorPickerDragMotion,
  getColorPickerAutoScrollIntent,
  getColorPickerDragBoundaryY,
} from '../componentDrag/dragMotion';

/** A component that only passes the edge scrolls nothing. */
const AUTO_SCROLL_DELAY = 180;
/** A page that stood still does not jump afterwards. */
const LONGEST_FRAME_SECONDS = 0.05;

/** Scrolls the area as long as a dragged component stays near the edge towards which it moves. */
export function createAutoScroll(getArea: () => HTMLElement | null, onScroll: () => void) {
  let intent: ColorPickerAutoScrollIntent | null = null;
  let startTimer: ReturnType<typeof setTimeout> | undefined;
  let frame: number | undefined;

  function stop(): void {
    intent = null;
    clearTimeout(startTimer);
    if (frame !== undefined) cancelAnimationFrame(frame);
    frame = undefined;
  }

  function start(): void {
    const area = getArea();
    if (!area) return;
    let lastTime: number | undefined;
    // The browser rounds what it is given: slow scrolling needs its fractions.
    let { scrollTop } = area;
    const step = (time: number) => {
      if (!intent) return;
      const seconds = Math.min(LONGEST_FRAME_SECONDS, (time - (lastTime ?? time)) / 1000);
      lastTime = time;
      scrollTop += (intent.direction === 'up' ? -1 : 1) * intent.speed * seconds;
      area.scrollTop = scrollTop;
      onScroll();
      const end = area.scrollHeight - area.clientHeight;
      const isAtEnd = intent.direction === 'up' ? scrollTop <= 0 : scrollTop >= end;
      if (isAtEnd) stop();
      else frame = requestAnimationFrame(step);
    };
    frame = requestAnimationFrame(step);
  }

  return {
    stop,
    follow(motion: ColorPickerDragMotion): void {
      const area = getArea()?.getBoundingClientRect();
      const next =
        area && motion.direction
          ? getColorPickerAutoScrollIntent(
              getColorPickerDragBoundaryY(motion),
              motion.direction,
              area,
            )
          : null;
      const goesOn = next && next.direction === intent?.direction;
      if (!goesOn) stop();
      intent = next;
      if (next && !goesOn) startTimer = setTimeout(start, AUTO_SCROLL_DELAY);
    },
  };
}
