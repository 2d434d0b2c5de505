import { isKeyboardInUse } from '../../kit/menu/isKeyboardInUse';

/** Where an element stood: the elements around it, innermost first, each with the number of its child. */
type Place = { around: Element; index: number }[];

/**
 * Buttons go with what they close or remove, and the focus with them. For who works by keyboard it
 * moves on to what stands in that place now, or comes next.
 */
export function keepFocus(): () => void {
  // Latest first: a menu goes with all that was in it, and leaves the button that has opened it.
  let visited: { element: Element; place: Place }[] = [];
  let timer: ReturnType<typeof setTimeout> | undefined;

  function onFocusIn({ target }: FocusEvent): void {
    const element = target as Element;
    visited = [{ element, place: getPlace(element) }, ...visited].slice(0, 8);
  }
  function moveOn(): void {
    const { activeElement } = document;
    const isLost = activeElement === document.body || !isAlive(activeElement);
    if (!isLost || !isKeyboardInUse()) return;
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
  return () => {
    clearTimeout(timer);
    observer.disconnect();
    removeEventListener('focusin', onFocusIn, true);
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
    const reachable = [...around.querySelectorAll('a, button, input, textarea')].filter(
      isReachable,
    );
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
