import { computed, signal } from '@preact/signals-react';
import { createDeadline } from '../../../kit/createDeadline';

/** The last colours of a drag still come back from the host application for this long. */
const COLOR_PICKER_POINTER_DRAG_ECHO_GRACE_MS = 150;

/** A pointer drags on a wheel, plane or slider, or did so a moment ago. */
export const pointerDragActiveSignal = signal(false);
const knobEchoGuardActiveSignal = signal(false);

/** While true, colours that arrive from outside are echoes of the user's own edit. */
export const colorPickerLocalDrag = computed(
  () => pointerDragActiveSignal.value || knobEchoGuardActiveSignal.value,
);

/** How late a painting application may report the colours that are chosen in a picker. */
const HOST_ECHO_WAIT_MS = 500;

const hostEchoAwaitedSignal = signal(false);
const hostEchoDeadline = createDeadline(() => {
  hostEchoAwaitedSignal.value = false;
});

/** While true, what the painting application reports may be older than what the pickers show. */
export const hostReportsWait = computed(
  () => colorPickerLocalDrag.value || hostEchoAwaitedSignal.value,
);

/** For each colour that is chosen here or in another picker. */
export function awaitHostEcho(waitMs = HOST_ECHO_WAIT_MS): void {
  hostEchoAwaitedSignal.value = true;
  hostEchoDeadline.putOff(waitMs);
}

/** A report that comes now may be a colour from here, as the painting application shows it. */
export const isHostEchoAwaited = () => hostEchoAwaitedSignal.peek();

let readHostLead = (_isSure: boolean) => false;

/** Set by who hears the reports. */
export function setHostLeadReader(read: (isSure: boolean) => boolean): void {
  readHostLead = read;
}

/**
 * The painting application has reported a colour of its own since the last choice here. It shows once the
 * user lets go, who chooses nothing by that.
 */
export const isHostAhead = () => readHostLead(false);

/** Not with an application that only shows the colours from here in its own way. */
export const isHostSurelyAhead = () => readHostLead(true);

/** Another painting application knows nothing of those colours. */
export function forgetHostEcho(): void {
  hostEchoDeadline.cancel();
  hostEchoAwaitedSignal.value = false;
}

let pointerDragEchoGraceTimer: ReturnType<typeof setTimeout> | undefined;

function clearPointerDragEchoGraceTimer(): void {
  clearTimeout(pointerDragEchoGraceTimer);
  pointerDragEchoGraceTimer = undefined;
}

/** A drag that starts within the grace time of the last one keeps the guard up without a gap. */
export function setColorPickerPointerDrag(active: boolean): void {
  clearPointerDragEchoGraceTimer();
  if (active) {
    pointerDragActiveSignal.value = true;
  } else if (pointerDragActiveSignal.peek()) {
    pointerDragEchoGraceTimer = setTimeout(() => {
      pointerDragEchoGraceTimer = undefined;
      pointerDragActiveSignal.value = false;
    }, COLOR_PICKER_POINTER_DRAG_ECHO_GRACE_MS);
  }
}

export function setColorPickerKnobEchoGuard(active: boolean): void {
  knobEchoGuardActiveSignal.value = active;
}
