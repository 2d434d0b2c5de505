/** Scrolls the list until the element is at its top or in its middle, as far as the list goes. */
export function scrollList(list: Element, element: Element, to: 'top' | 'middle'): void {
  const { top, height } = element.getBoundingClientRect();
  const fromStart = list.scrollTop + top - list.getBoundingClientRect().top;
  const middle = (list.clientHeight - height) / 2;
  list.scrollTo({ top: fromStart - (to === 'middle' ? middle : 0), behavior: 'smooth' });
}
