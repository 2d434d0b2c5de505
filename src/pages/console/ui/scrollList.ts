/**
 * Brings the element into the middle of the list, as far as the list goes. At once, unless asked: a smooth
 * scroll hardly moves while keys of the controller ask for ever new places.
 */
export function scrollToMiddle(
  list: Element,
  element: Element,
  behavior: ScrollBehavior = 'instant',
): void {
  const { height } = element.getBoundingClientRect();
  list.scrollTo({ top: getOffset(list, element) - (list.clientHeight - height) / 2, behavior });
}

/** `scrollIntoView` would move what lies around the list, too. */
export function scrollToTop(list: Element, element: Element): void {
  list.scrollTo({ top: getOffset(list, element), behavior: 'smooth' });
}

function getOffset(list: Element, element: Element): number {
  const { top } = element.getBoundingClientRect();
  return list.scrollTop + top - list.getBoundingClientRect().top;
}
