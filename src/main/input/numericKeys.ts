import type { ColorPickNumericKey } from '../../common/picker/windowRecords';
import { desktop } from '../../desktop/current';
import type { DesktopWindow } from '../../desktop/desktop';
import type { OverlayRect } from '../../desktop/nativeModule';
import { cgSpaceIntercept, keyIntercept } from './keyInterceptModules';
import { callNative, nativeHandles } from './nativeModules';

// Number fields are edited in windows that never have the keyboard focus. The native module takes digit
// and editing keys from the application in front and hands them to us.

const WM_NUMERIC_KEY = 0x8002;

type NumericKeyHandler = (key: ColorPickNumericKey, windowId?: number) => void;
let numericKeyHandler: NumericKeyHandler | undefined;

/** One handler; it also gets the picker window that the key arrived at, when that is known. */
export function setColorPickNumericKeyHandler(handler: NumericKeyHandler): void {
  numericKeyHandler = handler;
}

const numericKeyMessageHookedWindowIds = new Set<number>();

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
  window.onWindowMessage(WM_NUMERIC_KEY, virtualKey => {
    const key = mapWindowsNumericVk(Number(virtualKey));
    if (key) numericKeyHandler?.(key, ownerWindowId);
  });
}

/** Windows: the windows for which keys are taken. */
export function setColorPickNumericEditWindows(windows: DesktopWindow[]): void {
  callNative('[color-pick-key-intercept] setNumericEditWindows failed', undefined, () =>
    keyIntercept()?.setNumericEditWindows?.(nativeHandles(windows)),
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

const EDITING_KEYS: Partial<Record<number, ColorPickNumericKey['action']>> = {
  8: 'backspace',
  13: 'enter',
  27: 'escape',
  38: 'up',
  40: 'down',
  108: 'enter',
  109: 'minus',
  110: 'decimal',
  189: 'minus',
  190: 'decimal',
};

/** From a Windows virtual-key code; digits come from the main row (48) and the keypad (96). */
export function mapWindowsNumericVk(virtualKey: number): ColorPickNumericKey | undefined {
  for (const zero of [48, 96]) {
    const digit = virtualKey - zero;
    if (digit >= 0 && digit <= 9) return { action: 'digit', char: String(digit) };
  }
  const action = EDITING_KEYS[virtualKey];
  return action && { action };
}
