import type { Point } from '../../../common/geometry';
import { perDesktop } from '../../../desktop/current';
import type { Unsubscribe } from '../../../desktop/desktop';
import { createListeners } from '../../../desktop/listeners';

// What the input hook has last seen of the pointer, wherever it was.

/** As the input hook counts them. */
export const LEFT_MOUSE_BUTTON = 1;

const pointer = perDesktop(() => ({
  isPrimaryDown: false,
  lastPoint: null as Point | null,
}));
const listeners = perDesktop(() => createListeners<{ leftMouseUp: () => void }>());

/** A press in a dialog or a keyboard does not count: it is no business of the picker below. */
export function isColorPickPrimaryButtonDown(): boolean {
  return pointer.isPrimaryDown;
}

export function setColorPickPrimaryButtonDown(down: boolean): void {
  pointer.isPrimaryDown = down;
}

/** Nothing before the first press or move. */
export function getColorPickLastPointerPoint(): Point | null {
  return pointer.lastPoint && { ...pointer.lastPoint };
}

export function noteColorPickPointerPoint({ x, y }: Point): void {
  pointer.lastPoint = { x, y };
}

export function onColorPickGlobalLeftMouseUp(listener: () => void): Unsubscribe {
  return listeners.on('leftMouseUp', listener);
}

export function announceGlobalLeftMouseUp(): void {
  listeners.emit('leftMouseUp');
}
