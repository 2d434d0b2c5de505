import { desktop } from '../../desktop/current';
import type { DesktopWindow } from '../../desktop/desktop';
import { keyIntercept } from './keyInterceptModules';
import { callNative, nativeHandles } from './nativeModules';
import { registerColorPickNumericKeyMessageWindow } from './numericKeys';
import { setColorPickSpacePanActive } from './spacePan';

// Windows: the native module takes the Space key from the application in front while a picker is
// visible, and posts it to the picker window as a message.

const WM_SPACE_PAN = 0x8001;

/** The registered picker windows that are visible. */
const interceptWindows = new Set<DesktopWindow>();
/** In a text field Space is just a space. */
const inputFocusedWindowIds = new Set<number>();
let updateScheduled = false;

/** The window gets Space and numeric keys while it is visible. */
export function registerColorPickSpaceInterceptWindow(window: DesktopWindow): void {
  if (desktop.os === 'win32') {
    window.onWindowMessage(WM_SPACE_PAN, (wParam, lParam) =>
      setColorPickSpacePanActive(wParam === 1n || lParam === 1n),
    );
  }
  registerColorPickNumericKeyMessageWindow(window, window.id);

  const updateMembership = () => {
    if (!window.isDestroyed() && window.isVisible()) interceptWindows.add(window);
    else interceptWindows.delete(window);
    syncInterceptWindows();
  };
  updateMembership();
  window.on('show', updateMembership);
  window.on('hide', updateMembership);
  window.on('closed', updateMembership);
}

export function setColorPickWindowInputFocused(windowId: number, focused: boolean): void {
  if (focused) inputFocusedWindowIds.add(windowId);
  else inputFocusedWindowIds.delete(windowId);
  syncInterceptWindows();
}

function syncInterceptWindows(): void {
  if (updateScheduled) return;
  updateScheduled = true;
  desktop.clock.nextTurn(() => {
    updateScheduled = false;
    const windows = [...interceptWindows].filter(
      window =>
        !window.isDestroyed() && window.isVisible() && !inputFocusedWindowIds.has(window.id),
    );
    const handles = nativeHandles(windows);
    callNative('[color-pick-key-intercept] start space intercept failed', undefined, () => {
      if (handles.length > 0) keyIntercept()?.startSpaceIntercept?.(handles);
      else keyIntercept()?.stopSpaceIntercept?.();
    });
  });
}
