import type { PointerEvent } from 'react';

/** Items that a pen has just run, until the click that the browser sends after it is over. */
const penMenuItemPointer = new WeakMap<Element, ReturnType<typeof setTimeout>>();

function markPenMenuItemPointer(item: Element): void {
  clearTimeout(penMenuItemPointer.get(item));
  const timer = setTimeout(() => penMenuItemPointer.delete(item));
  penMenuItemPointer.set(item, timer);
}

/** Tells whether the click on the item is the one after a pen's release. */
function consumePenMenuItemPointer(item: Element): boolean {
  clearTimeout(penMenuItemPointer.get(item));
  return penMenuItemPointer.delete(item);
}

const isPenPress = (event: PointerEvent) => event.pointerType === 'pen' && event.button === 0;

/** For a menu item: a pen runs it on release, since its click may not come; all others by a click. */
export function getPickerMenuItemPointerHandlers(action: () => void) {
  return {
    onPointerDown(event: PointerEvent<HTMLElement>) {
      if (!isPenPress(event)) return;
      event.preventDefault();
      try {
        event.currentTarget.setPointerCapture(event.pointerId);
      } catch {
        // The pen has left already.
      }
    },
    onPointerUp(event: PointerEvent<HTMLElement>) {
      if (!isPenPress(event)) return;
      const { left, right, top, bottom } = event.currentTarget.getBoundingClientRect();
      const { clientX, clientY } = event;
      if (clientX < left || clientX > right || clientY < top || clientY > bottom) return;
      markPenMenuItemPointer(event.currentTarget);
      action();
    },
    onClick({ currentTarget }: { currentTarget: Element }) {
      if (!consumePenMenuItemPointer(currentTarget)) action();
    },
  };
}
