import type { DesktopWindow } from '../../../desktop/desktop';
import { keyIntercept } from '../native/keyInterceptModules';
import { callNative, nativeHandle } from '../native/nativeModules';

// Windows: lets a picker window receive typed text although it is never activated.

const AREA = '[color-pick-key-intercept]';

/** Answers whether typed text now goes to the window. */
export function beginColorPickOverlayTextFocus(window: DesktopWindow): boolean {
  const handle = nativeHandle(window);
  if (!handle) return false;
  return callNative(
    `${AREA} beginOverlayTextFocus failed`,
    false,
    () => keyIntercept()?.beginOverlayTextFocus?.(handle) === true,
  );
}

export function endColorPickOverlayTextFocus(): void {
  callNative(`${AREA} endOverlayTextFocus failed`, undefined, () =>
    keyIntercept()?.endOverlayTextFocus?.(),
  );
}

export function finishColorPickOverlayTextFocus(): void {
  callNative(`${AREA} finishOverlayTextFocus failed`, undefined, () =>
    keyIntercept()?.finishOverlayTextFocus?.(),
  );
}

/** While a text is being edited, pickers must not hide. */
export function shouldKeepColorPickVisibleForTextEdit(): boolean {
  return callNative(
    `${AREA} overlayTextShouldKeepOwnerVisible failed`,
    false,
    () => keyIntercept()?.overlayTextShouldKeepOwnerVisible?.() === true,
  );
}
