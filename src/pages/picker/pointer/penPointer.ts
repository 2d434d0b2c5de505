type PointerState = Pick<PointerEvent, 'pointerType' | 'buttons' | 'pressure'>;

const PEN_ACTIVITY_MS = 2000;
/** For a notice of the main process, which does not follow every move. */
export const PEN_ACTIVITY_NOTICE_MS = 4000;

export function isPenPointer({ pointerType }: Pick<PointerState, 'pointerType'>): boolean {
  return pointerType === 'pen';
}

/** On the tablet, not just above it. */
export function isPenInContact(pointer: PointerState): boolean {
  return isPenPointer(pointer) && ((pointer.buttons & 1) === 1 || pointer.pressure > 0);
}

let penActiveUntil = 0;

/** A pen is at work: the cursor alone no longer tells whether the window may let the mouse through. */
export function notePenPointerActivity(duration = PEN_ACTIVITY_MS): void {
  penActiveUntil = Math.max(penActiveUntil, Date.now() + duration);
}

export function isPenPointerActive(): boolean {
  return Date.now() < penActiveUntil;
}
