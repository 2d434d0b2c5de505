import { createDeadline } from '../../../kit/createDeadline';
import { setColorPickerKnobEchoGuard } from '../../state/colors/echoGuard';

/** After the last step of the controller, its colours still come back from the host application. */
export const MORVANE_KNOB_ECHO_GUARD_IDLE_MS = 500;

const idleDeadline = createDeadline(() => setColorPickerKnobEchoGuard(false));

/** Each step of the controller keeps the guard up for a while longer. */
export function acquireMorvaneKnobEchoGuard(): void {
  idleDeadline.putOff(MORVANE_KNOB_ECHO_GUARD_IDLE_MS);
  setColorPickerKnobEchoGuard(true);
}

export function releaseMorvaneKnobEchoGuard(): void {
  idleDeadline.cancel();
  setColorPickerKnobEchoGuard(false);
}
