import type { Point } from '../../common/geometry';
import { desktop } from '../../desktop/current';
import type { Unsubscribe } from '../../desktop/desktop';
import { createListeners } from '../../desktop/listeners';
import { colorPickWindows } from '../picker/window/registry';
import { isCursorInColorPickParentInteractionBlockingPortal } from './cursorAreas';
import { safeInputHookOn } from './inputHook';

// What the input hook has last seen of the pointer, wherever it was.

const LEFT_MOUSE_BUTTON = 1;

let colorPickPrimaryButtonDown = false;
let lastPointerPoint: Point | null = null;
const listeners = createListeners<{ leftMouseUp: () => void }>();

export function isColorPickPrimaryButtonDown(): boolean {
  return colorPickPrimaryButtonDown;
}

/** Nothing before the first press or move. */
export function getColorPickLastPointerPoint(): Point | null {
  return lastPointerPoint && { ...lastPointerPoint };
}

export function onColorPickGlobalLeftMouseUp(listener: () => void): Unsubscribe {
  return listeners.on('leftMouseUp', listener);
}

export function watchPointer(): void {
  const { displays } = desktop;
  safeInputHookOn('mousePress', input => {
    if (input.button !== LEFT_MOUSE_BUTTON) return;
    lastPointerPoint = displays.physicalToLogical(input);
    // A press in a dialog or a keyboard is no business of the picker below.
    colorPickPrimaryButtonDown = !isCursorInColorPickParentInteractionBlockingPortal(
      lastPointerPoint,
      [...colorPickWindows.keys()],
    );
  });
  safeInputHookOn('mouseRelease', input => {
    if (input.button !== LEFT_MOUSE_BUTTON) return;
    colorPickPrimaryButtonDown = false;
    listeners.emit('leftMouseUp');
  });
  safeInputHookOn('mouseMove', input => {
    lastPointerPoint = displays.physicalToLogical(input);
  });
}
