import type { ColorPickNumericKey } from '../../../common/picker/windowRecords';
import { desktop, perDesktop } from '../../../desktop/current';
import type { DesktopWindow } from '../../../desktop/desktop';
import type { OverlayRect } from '../../../desktop/nativeModule';
import { cgSpaceIntercept, keyIntercept } from '../native/keyInterceptModules';
import { callNative, nativeHandles } from '../native/nativeModules';
import { mapMacNumericKeycode, mapWindowsNumericVk } from './numericKeyTables';

// Number fields are edited in windows that never have the keyboard focus. The native module takes digit
// and editing keys from the application in front and hands them to us.

const WM_NUMERIC_KEY = 0x8002;

type NumericKeyHandler = (key: ColorPickNumericKey, windowId?: number) => void;
const keys = perDesktop(() => ({ handler: undefined as NumericKeyHandler | undefined }));

/** One handler; it also gets the picker window that the key arrived at, when that is known. */
export function setColorPickNumericKeyHandler(handler: NumericKeyHandler): void {
  keys.handler = handler;
}

/** Other keys than those of a number are nobody's. */
export function onNumericKey(key: ColorPickNumericKey | undefined, windowId?: number): void {
  if (key) keys.handler?.(key, windowId);
}

const numericKeyMessageHookedWindowIds = perDesktop(() => new Set<number>());

/**
 * Windows: keys that arrive at this window are typed into the picker that owns it. A window is hooked
 * once, for its first owner.
 */
export function registerColorPickNumericKeyMessageWindow(
  window: DesktopWindow,
  ownerWindowId: number,
): void {
  if (desktop.os !== 'win32' || window.isDestroyed()) return;
  if (numericKeyMessageHookedWindowIds.has(window.id)) return;
  numericKeyMessageHookedWindowIds.add(window.id);
  window.on('closed', () => numericKeyMessageHookedWindowIds.delete(window.id));
  window.onWindowMessage(WM_NUMERIC_KEY, virtualKey =>
    onNumericKey(mapWindowsNumericVk(Number(virtualKey)), ownerWindowId),
  );
}

/** Windows: the windows for which keys are taken. */
export function setColorPickNumericEditWindows(windows: DesktopWindow[]): void {
  callNative('[color-pick-key-intercept] setNumericEditWindows failed', undefined, () =>
    keyIntercept()?.setNumericEditWindows?.(nativeHandles(windows)),
  );
}

/** macOS: the event tap hands over what it takes; it does not know for which window. */
export function setColorPickCgNumericListener(): void {
  callNative('[color-pick-cg-space-intercept] setNumericInterceptListener failed', false, () =>
    cgSpaceIntercept()?.setNumericInterceptListener?.(keyCode =>
      onNumericKey(mapMacNumericKeycode(keyCode)),
    ),
  );
}

/** macOS: the places where keys are taken; false when the system does not let us. */
export function setColorPickCgNumericInterceptWindows(rects: OverlayRect[]): boolean {
  return callNative(
    '[color-pick-cg-space-intercept] setNumericInterceptWindows failed',
    false,
    () => cgSpaceIntercept()?.setNumericInterceptWindows?.(rects) === true,
  );
}
