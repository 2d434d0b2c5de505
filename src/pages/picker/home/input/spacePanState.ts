import { type ReadonlySignal, signal } from '@preact/signals-react';

const active = signal(false);
const dragging = signal(false);

/** Space is held, so a drag moves the workspace or the window instead of what is under the pointer. */
export const spacePanActive: ReadonlySignal<boolean> = active;
export const spacePanDragging: ReadonlySignal<boolean> = dragging;

export function setSpacePanActive(value: boolean): void {
  active.value = value;
}

export function setSpacePanDragging(value: boolean): void {
  dragging.value = value;
}
