import { desktop } from '../../desktop/current';
import type { DesktopWindow } from '../../desktop/desktop';
import { keyIntercept } from './keyInterceptModules';
import { callNative, nativeHandles } from './nativeModules';
import { registerColorPickNumericKeyMessageWindow } from './numericKeys';
import { oncePerTurn } from './oncePerTurn';
import { setColorPickSpacePanActive } from './spacePan';
import { createVisibleWindows } from './visibleWindows';

// Windows: the native module takes the Space key from the application in front while a picker is
// visible, and posts it to the picker window as a message.

const WM_SPACE_PAN = 0x8001;

/** In a text field Space is just a space. */
const inputFocusedWindowIds = new Set<number>();

const syncInterceptWindows = oncePerTurn(() => {
  const windows = interceptWindows.get().filter(({ id }) => !inputFocusedWindowIds.has(id));
  const handles = nativeHandles(windows);
  callNative('[color-pick-key-intercept] start space intercept failed', undefined, () => {
    if (handles.length > 0) keyIntercept()?.startSpaceIntercept?.(handles);
    else keyIntercept()?.stopSpaceIntercept?.();
  });
});

const interceptWindows = createVisibleWindows(syncInterceptWindows);

/** The window gets Space and numeric keys while it is visible. */
export function registerColorPickSpaceInterceptWindow(window: DesktopWindow): void {
  if (desktop.os === 'win32') {
    window.onWindowMessage(WM_SPACE_PAN, (wParam, lParam) =>
      setColorPickSpacePanActive(wParam === 1n || lParam === 1n),
    );
  }
  registerColorPickNumericKeyMessageWindow(window, window.id);
  window.on('closed', () => inputFocusedWindowIds.delete(window.id));
  interceptWindows.register(window);
}

export function setColorPickWindowInputFocused(windowId: number, focused: boolean): void {
  if (focused) inputFocusedWindowIds.add(windowId);
  else inputFocusedWindowIds.delete(windowId);
  syncInterceptWindows();
}
