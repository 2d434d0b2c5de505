import { isSamePoint } from '../../../common/geometry';
import { desktop, perDesktop } from '../../../desktop/current';

/** Where synthetic input has failed once, it is not tried again. */
function untilItFails(action: () => boolean): () => boolean {
  const past = perDesktop(() => ({ hasFailed: false }));
  return () => {
    past.hasFailed ||= !action();
    return !past.hasFailed;
  };
}

/** One pixel there and back, so that the window system looks again at what lies under the cursor. */
export const nudgeMouseHoverAtCursor = untilItFails(() => {
  const { displays, input } = desktop;
  const { x, y } = displays.logicalToPhysical(displays.cursor());
  return input.moveCursor({ x: x + 1, y }) && input.moveCursor({ x, y });
});

/** Lets go of the button for the user, with the cursor staying where it is. */
export const releaseLeftMouseButton = untilItFails(() => {
  const { displays, input } = desktop;
  const before = displays.cursor();
  const isReleased = input.releasePrimaryButton();
  if (isReleased && !isSamePoint(before, displays.cursor())) {
    input.moveCursor(displays.logicalToPhysical(before));
  }
  return isReleased;
});
