import {
  getDialogOf,
  getExtendedStyle,
  getForegroundWindow,
  getProcessId,
  type Handle,
  isWindowVisible,
  postMessage,
  setForegroundWindow,
  showOnTop,
  WS_EX_TOPMOST,
} from './systemLibraries';

const WM_CLOSE = 0x10;

/**
 * A file dialog takes the focus, which its window never has. When it ends, Windows would hand the focus to
 * a window of ours, or let the host sink below the application in front.
 */
export function createFileDialogHost() {
  let host: Handle = 0n;
  let lender: Handle = 0n;
  return {
    begin(window: Handle): void {
      host = window;
      lender = getForegroundWindow();
    },
    /** Not when the user has gone on to another application meanwhile. */
    giveFocusBack(): void {
      const foreground = getForegroundWindow();
      const isOurs = !foreground || getProcessId(foreground) === process.pid;
      if (lender && isOurs) setForegroundWindow(lender);
    },
    isLost: () => host !== 0n && !(isWindowVisible(host) && getExtendedStyle(host) & WS_EX_TOPMOST),
    restore(): void {
      if (host) showOnTop(host);
    },
    end(): void {
      host = 0n;
      lender = 0n;
    },
    isOpen: () => host !== 0n,
    cancel(window: Handle): void {
      const dialog = window === host && getDialogOf(window);
      if (dialog) postMessage(dialog, WM_CLOSE, 0n, 0n);
    },
  };
}
