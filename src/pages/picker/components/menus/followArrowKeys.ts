/**
 * The reference of an open menu, by which arrow keys, Home and End go through its items, wherever the
 * focus was before: menus leave it there when they open.
 */
export function followArrowKeys(menu: HTMLElement | null) {
  if (!menu) return;
  const page = menu.ownerDocument;
  const findItems = () => [
    ...menu.querySelectorAll<HTMLElement>('[role="menuitem"]:not(:disabled)'),
  ];

  function onKeyDown(event: KeyboardEvent): void {
    // A text field needs these keys itself.
    if (event.defaultPrevented || (event.target as Element).matches('input')) return;
    const items = findItems();
    const current = items.indexOf(page.activeElement as HTMLElement);
    const next = {
      ArrowDown: current + 1,
      ArrowUp: current < 0 ? -1 : current - 1,
      Home: 0,
      End: -1,
    }[event.key];
    if (next === undefined || items.length === 0) return;
    event.preventDefault();
    items.at(next % items.length)?.focus();
  }

  page.addEventListener('keydown', onKeyDown);
  return () => page.removeEventListener('keydown', onKeyDown);
}
