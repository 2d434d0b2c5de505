import { desktop, perDesktop } from '../../../desktop/current';
import type { DesktopWindow } from '../../../desktop/desktop';
import { oncePerTurn } from '../../../desktop/oncePerTurn';
import { createVisibleWindows, type VisibleWindows } from '../../../desktop/visibleWindows';
import { keyIntercept } from '../native/keyInterceptModules';
import { callNative, nativeHandles } from '../native/nativeModules';
import { scheduleMacTapStateSync, startMacKeyTap, syncMacTapState } from './macKeyTap';
import { registerColorPickNumericKeyMessageWindow } from './numericKeys';
import { setColorPickSpacePanActive } from './spacePan';
import { holdSpaceOverPickers } from './spaceShortcut';

// While a picker is visible, the Space key is kept from the application in front. On Windows the native
// module takes it and posts it to the picker window as a message.

const WM_SPACE_PAN = 0x8001;

/** In a text field Space is just a space. */
const inputFocusedWindowIds = perDesktop(() => new Set<number>());

const syncInterceptWindows = oncePerTurn(() => {
  const windows = interceptWindows.get().filter(({ id }) => !inputFocusedWindowIds.has(id));
  const handles = nativeHandles(windows);
  callNative('[color-pick-key-intercept] start space intercept failed', undefined, () => {
    if (handles.length > 0) keyIntercept()?.startSpaceIntercept?.(handles);
    else keyIntercept()?.stopSpaceIntercept?.();
  });
});

const interceptWindows = perDesktop(() =>
  createVisibleWindows(() => {
    syncInterceptWindows();
    syncMacTapState(interceptWindows.get());
  }),
);

/** Where nothing better keeps Space from the painting application. */
const spaceShortcut = perDesktop(() => ({ pickers: undefined as VisibleWindows | undefined }));

/** Called at the end of the start-up. Windows needs nothing but the messages. */
export function setupColorPickSpaceIntercept(): void {
  if (desktop.os === 'win32') return;
  if (desktop.os === 'darwin' && startMacKeyTap()) return;
  spaceShortcut.pickers = holdSpaceOverPickers();
}

/** The window gets Space and numeric keys while it is visible. */
export function registerColorPickSpaceInterceptWindow(window: DesktopWindow): void {
  if (desktop.os === 'win32') {
    window.onWindowMessage(WM_SPACE_PAN, (wParam, lParam) =>
      setColorPickSpacePanActive(wParam === 1n || lParam === 1n),
    );
  }
  if (desktop.os === 'darwin') {
    for (const event of ['move', 'resize', 'focus', 'blur'] as const) {
      window.on(event, () => scheduleMacTapStateSync(interceptWindows.get));
    }
  }
  registerColorPickNumericKeyMessageWindow(window, window.id);
  // The field goes with its page, which can tell nobody then.
  const forgetInputFocus = () => setColorPickWindowInputFocused(window.id, false);
  window.page.on('loadingStarted', forgetInputFocus);
  window.page.on('lost', forgetInputFocus);
  window.on('closed', forgetInputFocus);
  interceptWindows.register(window);
  spaceShortcut.pickers?.register(window);
}

export function setColorPickWindowInputFocused(windowId: number, focused: boolean): void {
  if (focused) inputFocusedWindowIds.add(windowId);
  else inputFocusedWindowIds.delete(windowId);
  syncInterceptWindows();
}
