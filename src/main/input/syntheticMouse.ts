import { desktop } from '../../desktop/current';

let unavailable = false;

/** One pixel there and back, so that the window system looks again at what lies under the cursor. */
export function nudgeMouseHoverAtCursor(): boolean {
  if (unavailable) return false;
  const { displays, input } = desktop;
  const { x, y } = displays.logicalToPhysical(displays.cursor());
  unavailable = !(input.moveCursor({ x: x + 1, y }) && input.moveCursor({ x, y }));
  return !unavailable;
}
