import { desktop, perDesktop } from '../../../desktop/current';

/** Where synthetic input has failed once, it is not tried again. */
function untilItFails(action: () => boolean): () => boolean {
  const past = perDesktop(() => ({ hasFailed: false }));
  return () => {
    past.hasFailed ||= !action();
    return !past.hasFailed;
  };
}

export const nudgeMouseHoverAtCursor = untilItFails(() => desktop.input.nudgeCursor());

/** Lets go of the button for the user. */
export const releaseLeftMouseButton = untilItFails(() => desktop.input.releasePrimaryButton());
