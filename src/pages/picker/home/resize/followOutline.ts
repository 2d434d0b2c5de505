/*
 * Measures panel and rail against the root and writes the resulting outline into every path of the
 * given layers. Size changes are drawn at once; changes of style and transitions start a loop of
 * animation frames that measures until a deadline. The caller must call `stop` before it replaces
 * the follower.
 */
import type { ColorPickTabPlacement } from '../../../../common/picker/windowRecords';
import { getColorPickerResizeOutline, type OutlineBox } from './outlinePath';

/** A transition or a change of style may go on for this long. */
const FOLLOW_MS = 320;

interface OutlineParts {
  root: HTMLElement;
  panel: HTMLElement;
  rail: HTMLElement | null;
  side: ColorPickTabPlacement['side'];
  /** Every path in them takes the outline, and the group around it the place. */
  layers: readonly (SVGSVGElement | null)[];
}

/** Keeps the outline around panel and rail wherever they go, by measuring them. */
export function followOutline({ root, panel, rail, side, layers }: OutlineParts) {
  const followed = [root, panel, rail].filter(element => element !== null);
  const paths = layers.flatMap(layer => [...(layer?.querySelectorAll('path') ?? [])]);
  let until = 0;
  let frame = 0;

  function sync(): void {
    // Boxes are taken relative to the root: a root at 10 and a panel at 58 give a left of 48.
    const corner = root.getBoundingClientRect();
    const measure = (element: HTMLElement): OutlineBox => {
      const { left, top, width, height } = element.getBoundingClientRect();
      return { left: left - corner.left, top: top - corner.top, width, height };
    };
    const { path, transform } = getColorPickerResizeOutline(
      measure(panel),
      rail && measure(rail),
      side,
    );
    for (const element of paths) {
      setAttribute(element, 'd', path);
      setAttribute(element.parentElement, 'transform', transform);
    }
  }

  function step(): void {
    frame = 0;
    sync();
    if (performance.now() < until) frame = requestAnimationFrame(step);
  }

  function followFor(milliseconds: number): void {
    // The later deadline wins, so asking for 160 ms does not cut short a running 320. A pending
    // frame is reused, which keeps it to one loop.
    until = Math.max(until, performance.now() + milliseconds);
    if (frame === 0) frame = requestAnimationFrame(step);
  }

  const followOn = () => followFor(FOLLOW_MS);
  const sizes = new ResizeObserver(sync);
  const styles = new MutationObserver(followOn);
  const transitions = new AbortController();
  for (const element of followed) {
    sizes.observe(element);
    styles.observe(element, { attributeFilter: ['style'] });
    // `transitionrun` bubbles, so transitions of descendants are followed as well.
    element.addEventListener('transitionrun', followOn, { signal: transitions.signal });
  }
  sync();
  return {
    sync,
    followFor,
    stop(): void {
      sizes.disconnect();
      styles.disconnect();
      transitions.abort();
      cancelAnimationFrame(frame);
    },
  };
}

/**
 * Leaves an attribute alone that already has the value, since the loop often measures the same
 * place again.
 */
function setAttribute(element: Element | null, name: string, value: string): void {
  if (element && element.getAttribute(name) !== value) element.setAttribute(name, value);
}
