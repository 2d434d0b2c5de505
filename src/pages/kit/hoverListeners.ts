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

const isOn = ({ currentTarget }: PointerEvent, target: EventTarget | null) =>
  currentTarget.contains(target as Node | null);
