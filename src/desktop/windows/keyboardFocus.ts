import { getForegroundWindow, type Handle, setForegroundWindow } from './systemLibraries';

/**
 * A window that never has the focus borrows it from the application in front, and gives it back.
 * Windows allows that to whoever got the user's last click.
 */
export function createFocusLoan() {
  let borrower: Handle = 0n;
  let lender: Handle = 0n;
  return {
    /**
     * Before the window may have the focus and takes it: Chromium takes no notice of one that comes to the front
     * too early, and the system may not know who is in front while that changes. Answers whether the window
     * has the focus already.
     */
    begin(window: Handle): boolean {
      const foreground = getForegroundWindow();
      // Between two fields of one window, or of two, the application in front stays the lender.
      if (foreground !== borrower && foreground !== window) lender = foreground;
      borrower = window;
      return foreground === window;
    },
    /** Not when the user has gone on to another application meanwhile. */
    giveBack(): void {
      if (borrower && lender && getForegroundWindow() === borrower) setForegroundWindow(lender);
    },
    end(): void {
      borrower = 0n;
      lender = 0n;
    },
    isOpen: () => borrower !== 0n,
  };
}
