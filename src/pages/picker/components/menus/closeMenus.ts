import { type RefObject, useEffect, useEffectEvent } from 'react';
import { pickerWindow } from '../../sync/pickerWindow';

// Ways to close a menu beside those that the toolkit knows: a press inside the page and Escape.

const openMenus = new Set<() => void>();

/** Closes every menu of the page, when another tab comes up for example. */
export function dismissPickerMenus(): void {
  for (const close of [...openMenus]) close();
}

function subscribePickerMenuDismiss(close: () => void): () => void {
  openMenus.add(close);
  return () => {
    openMenus.delete(close);
  };
}

/** While `active`, the menu closes with all others. */
export function usePickerMenuDismiss(active: boolean, close: () => void): void {
  const onDismiss = useEffectEvent(close);
  useEffect(() => (active ? subscribePickerMenuDismiss(() => onDismiss()) : undefined), [active]);
}

/** Panel, tab rail and menus. Around them the window is clear, and presses go to what lies below. */
const SOLID_SELECTOR = 'section, nav, [role="menu"]';

/** While `active`, a press outside the picker closes the menu, too. */
export function usePickerMenuGlobalOutsideClose(active: boolean, close: () => void): void {
  usePickerMenuDismiss(active, close);
  const onPress = useEffectEvent((x: number, y: number) => {
    if (!document.elementFromPoint(x, y)?.closest(SOLID_SELECTOR)) close();
  });
  useEffect(() => {
    if (!active) return;
    return pickerWindow().onGlobalMouseDown(({ clientX, clientY }) => onPress(clientX, clientY));
  }, [active]);
}

/** Scrolling inside a menu, and the text of a field that runs along while it is typed, close nothing. */
const KEEP_OPEN_SELECTOR = '[role="menu"]';
const TEXT_FIELDS = ['INPUT', 'TEXTAREA'];

function shouldClosePickerMenuOnScroll(target: EventTarget | null): boolean {
  if (!(target instanceof Element)) return true;
  return !target.closest(KEEP_OPEN_SELECTOR) && !TEXT_FIELDS.includes(target.tagName);
}

/** While `active`, the menu closes when its anchor may have moved away from it. */
export function usePickerMenuScrollClose(
  active: boolean,
  close: () => void,
  shouldClose = shouldClosePickerMenuOnScroll,
): void {
  const onResize = useEffectEvent(close);
  const onScroll = useEffectEvent((event: Event) => {
    if (shouldClose(event.target)) close();
  });
  useEffect(() => {
    if (!active) return;
    const listening = new AbortController();
    const { signal } = listening;
    window.addEventListener('resize', () => onResize(), { signal });
    window.addEventListener('scroll', event => onScroll(event), { signal, capture: true });
    return () => listening.abort();
  }, [active]);
}

type Bounds = Pick<DOMRect, 'left' | 'right' | 'top' | 'bottom'>;
interface PressPoint {
  clientX: number;
  clientY: number;
}

/** Closes a menu on a press outside both its trigger and itself, wherever the press comes from. */
export function subscribePickerMenuOutsideClick({
  subscribe,
  getTriggerBounds,
  getMenuBounds,
  onClose,
}: {
  subscribe: (listener: (point: PressPoint) => void) => () => void;
  getTriggerBounds: () => Bounds | null | undefined;
  getMenuBounds: () => Bounds | null | undefined;
  onClose: () => void;
}): () => void {
  return subscribe(point => {
    const bounds = [getTriggerBounds(), getMenuBounds()];
    if (bounds.every(area => area && isOutside(point, area))) onClose();
  });
}

function isOutside(
  { clientX, clientY }: PressPoint,
  { left, right, top, bottom }: Bounds,
): boolean {
  return clientX < left || clientX > right || clientY < top || clientY > bottom;
}

/** While `active`, a press closes the menu wherever it is but on the menu or its trigger. */
export function usePickerMenuOutsideClick(
  active: boolean,
  close: () => void,
  trigger: RefObject<Element | null>,
  menu: RefObject<Element | null>,
): void {
  usePickerMenuDismiss(active, close);
  const onClose = useEffectEvent(close);
  useEffect(() => {
    if (!active) return;
    return subscribePickerMenuOutsideClick({
      subscribe: listener => pickerWindow().onGlobalMouseDown(listener),
      getTriggerBounds: () => trigger.current?.getBoundingClientRect(),
      getMenuBounds: () => menu.current?.getBoundingClientRect(),
      onClose: () => onClose(),
    });
  }, [active, trigger, menu]);
}

/** For a trigger that closes its menu itself by a click. */
export function isPickerMenuTriggerPointerDown(
  target: EventTarget | null,
  trigger: Element | null,
): boolean {
  return target instanceof Node && trigger !== null && trigger.contains(target);
}
