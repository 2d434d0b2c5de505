import type { Home } from '../createHome';
import { beginEdgeResize, type PanelEdge } from './edgeResize';

/** Hardly any hand clicks twice without moving. */
const CLICK_TREMBLE_PX = 3;

/** A press without a movement leaves the window alone, so that a second one finds the edge again. */
export function resizeOnceMoved(home: Home, edge: PanelEdge, press: PointerEvent): void {
  // The movements after a replayed press pass the page by, as the press did.
  if (!press.isTrusted) {
    beginEdgeResize(home, edge, press);
    return;
  }
  const listeners = new AbortController();
  const options = { capture: true, signal: listeners.signal };
  const move = ({ buttons, clientY }: PointerEvent) => {
    const isHeld = buttons !== 0;
    if (isHeld && Math.abs(clientY - press.clientY) < CLICK_TREMBLE_PX) return;
    listeners.abort();
    if (isHeld) beginEdgeResize(home, edge, press);
  };
  addEventListener('pointermove', move, options);
  for (const end of ['pointerup', 'pointercancel']) {
    addEventListener(end, () => listeners.abort(), options);
  }
}
