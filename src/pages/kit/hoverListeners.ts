import type { PointerEvent } from 'react';

interface HoverChanges {
  onEnter: () => void;
  onLeave: () => void;
  /** For each move and press on the element. */
  onStay?: () => void;
}

/**
 * Listeners for an element that counts as hovered while the pointer is on it. For React, menus that the element
 * has drawn into the body are a part of it, and it is never left when such a menu closes under the pointer.
 */
export function hoverListeners({ onEnter, onLeave, onStay }: HoverChanges) {
  return {
    onPointerOver(event: PointerEvent) {
      if (isOn(event, event.target) && !isOn(event, event.relatedTarget)) onEnter();
    },
    onPointerOut(event: PointerEvent) {
      if (isOn(event, event.target) && !isOn(event, event.relatedTarget)) onLeave();
    },
    ...(onStay && {
      onPointerMove(event: PointerEvent) {
        if (isOn(event, event.target)) onStay();
      },
      onPointerDown(event: PointerEvent) {
        if (isOn(event, event.target)) onStay();
      },
    }),
  };
}

/** Where the pointer was before the event that is handled now. */
let pointer: { x: number; y: number } | undefined;
globalThis.addEventListener?.(
  'pointermove',
  ({ clientX: x, clientY: y }) => {
    pointer = { x, y };
  },
  { capture: true, passive: true },
);

/** For an element that the pointer enters: false when that rests, and the element has moved below it. */
export function hasPointerCome({ currentTarget }: PointerEvent): boolean {
  if (!pointer) return true;
  const { left, right, top, bottom } = currentTarget.getBoundingClientRect();
  const { x, y } = pointer;
  return x < left || x > right || y < top || y > bottom;
}

const isOn = ({ currentTarget }: PointerEvent, target: EventTarget | null) =>
  currentTarget.contains(target as Node | null);
