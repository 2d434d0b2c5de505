import { createLookBack } from './lookBack';

/** By then everything rests again, and every hand that did not know of it has arrived. */
const END_MS = 1500;
/** Until then, this often is looked where things are. */
const LOOK_MS = 50;

const PRESSABLE = 'a, button, [role="button"]';
/** What only chooses or opens something takes every press: a wrong one is seen, a missing one is not. */
const HARMLESS = 'nav, header, [aria-expanded], [data-harmless]';
/** What floats above the page has been opened by the hand itself. */
const FLOATING = '[role="menu"], [role="dialog"], [role="alertdialog"]';

interface Place {
  area: DOMRect;
  /** A press on a chosen entry takes it back. */
  ariaPressed: string | null;
}

/** Where everything that can be pressed has stood; nothing when nothing has moved lately. */
const views = createLookBack<ReadonlyMap<Element, Place>>();
let endsAt = 0;
let ownArea: Element | undefined;
let isTold = false;
let timer: ReturnType<typeof setTimeout> | undefined;

/**
 * Whoever is about to move, open or replace something tells so here: a hand that is already on its way then
 * presses nothing but what it has set out for. What a press does to the area that it is in, was meant so.
 */
export function keepAim(area?: Element | null): void {
  // One press may change several things; the first to tell knows best. Tests of rules have no page.
  if (isTold || !globalThis.document) return;
  isTold = true;
  queueMicrotask(() => {
    isTold = false;
  });
  ownArea = area ?? undefined;
  endsAt = performance.now() + END_MS;
  if (!views.latest()) look();
}

/** Whether what is pressed is what the hand has set out for. */
export function isAimed(event: MouseEvent): boolean {
  const pressed = (event.target as Element).closest(PRESSABLE);
  const canChangeWork = pressed && !pressed.closest(HARMLESS);
  if (canChangeWork && !hasStoodThere(pressed, event)) return false;
  // From here on, the hand has seen what has moved.
  forgetMoves();
  return true;
}

export function forgetMoves(): void {
  views.forget();
  endsAt = 0;
}

// Who scrolls has moved things by hand: by the wheel, or by a finger, which then presses nothing any more.
for (const type of ['wheel', 'pointercancel']) {
  globalThis.addEventListener?.(type, forgetMoves, { capture: true, passive: true });
}

/** Whether an element below the pointer was there already when the hand set out. */
function hasStoodThere(
  element: Element,
  { clientX: x, clientY: y, timeStamp }: Pick<MouseEvent, 'clientX' | 'clientY' | 'timeStamp'>,
): boolean {
  const view = views.whenSetOut(timeStamp);
  if (!view || ownArea?.contains(element) || element.closest(FLOATING)) return true;
  const { area, ariaPressed } = view.get(element) ?? {};
  return (
    area !== undefined &&
    ariaPressed === element.ariaPressed &&
    x >= area.left &&
    x <= area.right &&
    y >= area.top &&
    y <= area.bottom
  );
}

function look(): void {
  clearTimeout(timer);
  if (performance.now() >= endsAt) {
    forgetMoves();
    return;
  }
  const places = new Map<Element, Place>();
  for (const element of document.querySelectorAll(PRESSABLE)) {
    const { ariaPressed } = element;
    places.set(element, { area: element.getBoundingClientRect(), ariaPressed });
  }
  views.see(places);
  timer = setTimeout(look, LOOK_MS);
}
