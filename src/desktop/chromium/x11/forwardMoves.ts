import { isSamePoint, type Point, type Rectangle } from '../../../common/geometry';
import type { Unsubscribe } from '../../desktop';
import type { ProtocolSession } from '../engine/protocolConnection';

/**
 * Tells a page how the cursor moves over its window. The X server does not, while the window lets
 * clicks through.
 */
export function forwardMoves(
  session: ProtocolSession,
  getBounds: () => Rectangle,
  cursor: () => Point,
  onPointer: (listener: () => void) => Unsubscribe,
): Unsubscribe {
  let last = cursor();
  let wasInside = false;
  return onPointer(() => {
    const now = cursor();
    if (isSamePoint(last, now)) return;
    last = now;
    const bounds = getBounds();
    const x = now.x - bounds.x;
    const y = now.y - bounds.y;
    const isInside = x >= 0 && y >= 0 && x < bounds.width && y < bounds.height;
    // Once more from outside, so that the page knows that the cursor has left.
    if (isInside || wasInside) {
      session.tell('Input.dispatchMouseEvent', { type: 'mouseMoved', x, y });
    }
    wasInside = isInside;
  });
}
