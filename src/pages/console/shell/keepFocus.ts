import { isKeyboardInUse } from '../../kit/menu/isKeyboardInUse';

/** Where an element stood: the elements around it, innermost first, each with the number of its child. */
type Place = { around: Element; index: number }[];

const FOCUSABLE = 'a, button, input, textarea, [tabindex]';
/** Go on for as long as the key is held. */
const pressingKeys = new Set(['Enter', ' ']);

/**
 * Buttons go with what they close or remove, and the focus with them. For who works by keyboard it
 * moves on to what stands in that place now, or comes next. A key that is held presses only what it has
 * pressed first.
 */
export function keepFocus(): () => void {
  // Latest first: a menu goes with all that was in it, and leaves the button that has opened it.
  let visited: { element: Element; place: Place }[] = [];
  let timer: ReturnType<typeof setTimeout> | undefined;
  /** Where the last key went down. */
  let pressed: EventTarget | null = null;

  function onKeyDown(event: KeyboardEvent): void {
    if (!event.repeat) pressed = event.target;
    if (event.target === pressed || !pressingKeys.has(event.key)) return;
    event.preventDefault();
    event.stopImmediatePropagation();
  }
  function onFocusIn({ target }: FocusEvent): void {
    const element = target as Element;
    visited = [{ element, place: getPlace(element) }, ...visited].slice(0, 8);
  }
  function moveOn(): void {
    const { activeElement } = document;
    const isLost = activeElement === document.body || !isAlive(activeElement);
    if (!isLost) return;
    // What was clicked before is nothing to come back to, also for who takes to the keyboard later.
    if (!isKeyboardInUse()) visited = [];
    for (const { element, place } of visited) {
      const next = isReachable(element) ? element : findNext(place);
      if (!next) continue;
      (next as HTMLElement).focus();
      return;
    }
  }

  const observer = new MutationObserver(() => {
    if (visited.length === 0 || isAlive(visited[0]?.element)) return;
    // Menus and dialogs return the focus themselves, right after they have gone.
    clearTimeout(timer);
    timer = setTimeout(moveOn);
  });
  observer.observe(document.body, {
    childList: true,
    subtree: true,
    attributeFilter: ['disabled', 'inert'],
  });
  addEventListener('focusin', onFocusIn, true);
  addEventListener('keydown', onKeyDown, true);
  return () => {
    clearTimeout(timer);
    observer.disconnect();
    removeEventListener('focusin', onFocusIn, true);
    removeEventListener('keydown', onKeyDown, true);
  };
}

function getPlace(element: Element): Place {
  const place: Place = [];
  let child = element;
  for (let around = child.parentElement; around; around = child.parentElement) {
    // What floats over the page has no neighbours.
    if (around === document.body) break;
    place.push({ around, index: [...around.children].indexOf(child) });
    child = around;
  }
  return place;
}

function findNext(place: Place): Element | undefined {
  for (const { around, index } of place) {
    if (!around.isConnected) continue;
    // A row that can be pressed itself has the focus back from the field that stood in it.
    const reachable = [around, ...around.querySelectorAll(FOCUSABLE)].filter(isReachable);
    const now = around.children[index];
    const isBefore = (element: Element) =>
      !now || Boolean(now.compareDocumentPosition(element) & Node.DOCUMENT_POSITION_PRECEDING);
    const next = reachable.find(element => !isBefore(element)) ?? reachable.at(-1);
    if (next) return next;
  }
  return undefined;
}

const isAlive = (element: Element | null | undefined) =>
  Boolean(element?.isConnected && !element.matches(':disabled') && !element.closest('[inert]'));

/** With the Tab key. */
const isReachable = (element: Element) =>
  isAlive(element) && (element as HTMLElement).tabIndex >= 0 && element.checkVisibility();
