import { setColorPickerKnobEchoGuard } from '../../state/colors/echoGuard';

/** After the last step of the controller, its colours still come back from the host application. */
export const MORVANE_KNOB_ECHO_GUARD_IDLE_MS = 500;

let idleTimer: ReturnType<typeof setTimeout> | undefined;

/** Each step of the controller keeps the guard up for a while longer. */
export function acquireMorvaneKnobEchoGuard(): void {
  clearTimeout(idleTimer);
  idleTimer = setTimeout(releaseMorvaneKnobEchoGuard, MORVANE_KNOB_ECHO_GUARD_IDLE_MS);
  setColorPickerKnobEchoGuard(true);
}

export function releaseMorvaneKnobEchoGuard(): void {
  clearTimeout(idleTimer);
  setColorPickerKnobEchoGuard(false);
}
