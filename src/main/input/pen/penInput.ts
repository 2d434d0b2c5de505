import type { ColorPickPointerDevice } from '../../../common/picker/windowRecords';
import { desktop, perDesktop } from '../../../desktop/current';
import type { DesktopWindow } from '../../../desktop/desktop';
import type { LegacyPenSample, NativeModule, PenEvent } from '../../../desktop/nativeModule';
import { logger } from '../../shell/logger';
import {
  callNative,
  loadNativeModules,
  nativeHandle,
  startNativeArea,
} from '../native/nativeModules';

// Windows: the pen as the native module sees it, whether or not a page does. Points are physical pixels.

const AREA = 'color-pick-pen-input';
const LAST_POINTER_DEVICE_VALID_MS = 1000;

function penActivity(): NativeModule | undefined {
  return desktop.os === 'win32' ? loadNativeModules(AREA) : undefined;
}

export function setupColorPickPenInput(): void {
  if (desktop.os !== 'win32') return;
  startNativeArea(AREA, module => {
    module.setupPenActivityDetector?.();
    module.setupMouseLlPenProbe?.();
  });
}

export function isPenTipDown(): boolean {
  return callNative(
    `[${AREA}] pen tip query failed`,
    false,
    () => penActivity()?.isPenTipDown?.() === true,
  );
}

/** The pen has been used lately. */
export function isPenActivityActive(): boolean {
  return callNative(
    `[${AREA}] pen activity query failed`,
    false,
    () => penActivity()?.isPenActivityActive?.() === true,
  );
}

export function getColorPickLastPointerDevice(): ColorPickPointerDevice {
  return callNative(`[${AREA}] last pointer query failed`, 'unknown', () => {
    const last = penActivity()?.getLastPointerEvent?.();
    if (!last || last.ageMs < 0 || last.ageMs > LAST_POINTER_DEVICE_VALID_MS) return 'unknown';
    return last.isPen ? 'pen' : 'mouse';
  });
}

export function isColorPickLegacyPenTipDown(): boolean {
  return callNative(
    `[${AREA}] pen tip query failed`,
    false,
    () => penActivity()?.isLegacyPenTipDown?.() === true,
  );
}

export function getColorPickLegacyPenResizeSample(): LegacyPenSample | null {
  return callNative<LegacyPenSample | null>(`[${AREA}] pen sample failed`, null, () => {
    const sample = penActivity()?.getLegacyPenSample?.();
    return sample && sample.ageMs >= 0 ? sample : null;
  });
}

// Two ways to be told every pen position. Both fill the queue that the drain empties.

/** Answers whether the window's pen messages are captured now. */
export function beginColorPickWindowPenResizeCapture(window: DesktopWindow): boolean {
  const handle = nativeHandle(window);
  if (!handle) return false;
  try {
    return penActivity()?.beginWindowPenCapture?.(handle) === true;
  } catch (error) {
    logger.warn(`[${AREA}] failed to attach window WM_POINTER capture`, error);
    return false;
  }
}

export function endColorPickWindowPenResizeCapture(): void {
  callNative(`[${AREA}] failed to detach window WM_POINTER capture`, undefined, () =>
    penActivity()?.endWindowPenCapture?.(),
  );
}

const inkError = perDesktop(() => ({ isLogged: false }));

/** Answers whether Windows Ink reports the pen now. */
export function beginColorPickWindowsInkResizeCapture(): boolean {
  const module = penActivity();
  if (!module?.beginWindowsInkPenCapture) return false;
  let failure: unknown;
  try {
    const { active, errorCode } = module.beginWindowsInkPenCapture();
    if (active) {
      inkError.isLogged = false;
      return true;
    }
    failure = `(HRESULT=0x${(errorCode >>> 0).toString(16).padStart(8, '0')})`;
  } catch (error) {
    failure = error;
  }
  // Every drag tries anew; one line until it has worked again is enough.
  if (!inkError.isLogged) {
    inkError.isLogged = true;
    logger.warn(`[${AREA}] Windows Ink resize backend unavailable`, failure);
  }
  return false;
}

export function endColorPickWindowsInkResizeCapture(): void {
  callNative(`[${AREA}] failed to stop Windows Ink resize backend`, undefined, () =>
    penActivity()?.endWindowsInkPenCapture?.(),
  );
}

/** Ends whatever the pen was doing. */
const CANCEL_EVENT: PenEvent = {
  eventType: 'cancel',
  pointerId: 0,
  x: 0,
  y: 0,
  pressure: 0,
  rotation: 0,
  tiltX: 0,
  tiltY: 0,
  penFlags: 0,
  timestamp: 0,
};

/** The captured events since the last call, oldest first. */
export function drainColorPickWindowsInkResizeEvents(): PenEvent[] {
  try {
    return penActivity()?.drainWindowsInkPenEvents?.() ?? [];
  } catch (error) {
    logger.error(`[${AREA}] failed to read pen events`, error);
    return [CANCEL_EVENT];
  }
}
