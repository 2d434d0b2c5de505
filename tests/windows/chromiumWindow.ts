import type { BrowserWindow } from '../../src/desktop/recording/electronStandIn';
import {
  getExtendedStyle,
  isWindowVisible,
  setExtendedStyle,
  setForegroundWindow,
} from '../../src/desktop/windows/systemLibraries';
import { getWindowBelow, openWindow, WS_EX_NOACTIVATE, watchWindow } from './testWindows';

const WM_ACTIVATE = 6;

export interface RealWindow {
  /** Whether typed keys reach the page. */
  hasKeyboard: boolean;
  /** Whether another window takes the front when this one gives it away. */
  hasNext: boolean;
}

/** Gives a window of the stand-in for Electron one of Windows, and does with it what Electron does. */
export function giveRealWindow(window: BrowserWindow): RealWindow {
  const { state } = window.recorded;
  const handle = openWindow(window.getBounds(), { isPicker: true });
  const real = { hasKeyboard: false, hasNext: true };
  watchWindow(handle, (message, wParam) => {
    // Chromium takes no notice when one comes to the front that may not have the focus.
    if (message === WM_ACTIVATE) real.hasKeyboard = (wParam & 0xffffn) !== 0n && state.focusable;
  });
  const setFocusable = window.setFocusable.bind(window);
  Object.assign(window, {
    getNativeWindowHandle: () => Buffer.from(new BigUint64Array([handle]).buffer),
    focus: () => void setForegroundWindow(handle),
    setFocusable(focusable: boolean) {
      setFocusable(focusable);
      const style = getExtendedStyle(handle) & ~WS_EX_NOACTIVATE;
      setExtendedStyle(handle, focusable ? style : style | WS_EX_NOACTIVATE);
      // It gives the front away in both cases.
      let next = getWindowBelow(handle);
      while (next && !isWindowVisible(next)) next = getWindowBelow(next);
      if (next && real.hasNext) setForegroundWindow(next);
    },
  });
  return real;
}
