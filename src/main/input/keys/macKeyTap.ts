import { desktop, perDesktop } from '../../../desktop/current';
import type { DesktopWindow } from '../../../desktop/desktop';
import { cgSpaceIntercept } from '../native/keyInterceptModules';
import { callNative, overlayRect } from '../native/nativeModules';
import { setColorPickCgNumericListener } from './numericKeys';
import { setColorPickSpacePanActive } from './spacePan';

// macOS: an event tap takes Space and numeric keys. It knows pickers by their places on the screen.

const AREA = '[color-pick-cg-space-intercept]';
const MAC_TAP_STATE_SYNC_DEBOUNCE_MS = 100;

const tap = perDesktop(() => ({
  isActive: false,
  isSyncScheduled: false,
}));

/** False where the module is missing or the user has not allowed the tap. */
export function startMacKeyTap(): boolean {
  tap.isActive = callNative(
    `${AREA} startSpaceIntercept failed`,
    false,
    () => cgSpaceIntercept()?.startSpaceIntercept?.(setColorPickSpacePanActive) === true,
  );
  if (tap.isActive) setColorPickCgNumericListener();
  return tap.isActive;
}

/** Tells the tap where the visible pickers are. */
export function syncMacTapState(windows: DesktopWindow[]): void {
  if (!tap.isActive) return;
  callNative(`${AREA} setSpaceInterceptWindows failed`, undefined, () =>
    cgSpaceIntercept()?.setSpaceInterceptWindows?.(windows.map(overlayRect)),
  );
  callNative(`${AREA} setSpaceInterceptFocused failed`, undefined, () =>
    cgSpaceIntercept()?.setSpaceInterceptFocused?.(windows.some(window => window.isFocused())),
  );
}

/** For moves and the like, which come in bursts: the first of them starts the wait. */
export function scheduleMacTapStateSync(getWindows: () => DesktopWindow[]): void {
  if (tap.isSyncScheduled) return;
  tap.isSyncScheduled = true;
  desktop.clock.setTimeout(() => {
    tap.isSyncScheduled = false;
    syncMacTapState(getWindows());
  }, MAC_TAP_STATE_SYNC_DEBOUNCE_MS);
}
