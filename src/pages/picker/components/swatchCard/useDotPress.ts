import { type PointerEvent, useEffect, useRef, useState } from 'react';
import type { PointerInput } from '../../drag/dragSession';
import {
  SWATCH_CARD_DOT_PRESS_CANCEL_DISTANCE,
  scheduleSwatchCardLongPress,
} from './swatchCardPress';

type Press = PointerEvent<HTMLElement>;

interface PendingPress {
  event: Press;
  /** Where the hand is by now: held still, it trembles. */
  at: PointerInput;
  timer: ReturnType<typeof setTimeout>;
}

/**
 * A press that ends where it began is a tap. One that is held still opens the menu and may then become
 * a drag; one that strays may become a drag at once. `onDragReady` gets the press itself, and the place from
 * which the way of the drag counts.
 */
export function useDotPress({
  onTap,
  onHold,
  onDragReady,
}: {
  onTap: () => void;
  onHold: () => void;
  onDragReady: (press: Press, from: PointerInput, isHeld: boolean) => void;
}) {
  const pending = useRef<PendingPress>(null);
  const [isArmed, setArmed] = useState(false);

  function forget(): PendingPress | null {
    const press = pending.current;
    pending.current = null;
    clearTimeout(press?.timer);
    setArmed(false);
    return press;
  }
  useEffect(() => () => clearTimeout(pending.current?.timer), []);

  return {
    isArmed,
    forgetPress: forget,
    pressListeners: {
      onPointerDown(event: Press) {
        forget();
        if (event.button !== 0) return;
        event.preventDefault();
        capturePointer(event);
        const timer = scheduleSwatchCardLongPress({
          schedule: setTimeout,
          onOpenMenu: onHold,
          onArmDrag() {
            const { at = event } = pending.current ?? {};
            pending.current = null;
            setArmed(true);
            onDragReady(event, at, true);
          },
        });
        pending.current = { event, at: event, timer };
      },
      onPointerMove({ clientX, clientY }: Press) {
        if (!pending.current) return;
        pending.current.at = { clientX, clientY };
        const { event: start } = pending.current;
        const distance = Math.hypot(clientX - start.clientX, clientY - start.clientY);
        if (distance <= SWATCH_CARD_DOT_PRESS_CANCEL_DISTANCE) return;
        forget();
        onDragReady(start, start, false);
      },
      onPointerUp() {
        if (forget()) onTap();
      },
      onPointerCancel: forget,
      // A drag takes the pen for itself.
      onLostPointerCapture: forget,
    },
  };
}

/** So that a press that leaves the dot is still followed. */
function capturePointer({ currentTarget, pointerId }: Press): void {
  try {
    currentTarget.setPointerCapture(pointerId);
  } catch {
    // The pen has left already, or the press was made by the page.
  }
}
