import type { NativeHandle, NativeModule } from '../nativeModule';
import { takeClicks } from './clickThrough';
import { createFileDialogHost } from './fileDialogHost';
import { startInputHooks } from './inputHooks';
import { createFocusLoan } from './keyboardFocus';
import { readHandle } from './readHandle';
import type { Handle } from './systemLibraries';

/** What Windows has to be asked beside Electron. It does not follow pens: its callers do without. */
export function createWindowsModule(): NativeModule {
  const logLines: string[] = [];
  const { state, order } = startInputHooks(line => logLines.push(line));
  const textFocus = createFocusLoan();
  const dialog = createFileDialogHost();
  let passWindows: Handle[] = [];
  /** Windows that let clicks through anyway. */
  const ignoringWindows = new Set<Handle>();
  const readHandles = (windows: NativeHandle[]) => windows.map(readHandle);

  return {
    startMorvaneMousePass: () => true,
    setMorvaneMousePassWindows(windows) {
      passWindows = readHandles(windows);
      order({ passWindows });
    },
    setMorvaneMousePassDesiredIgnore(window, ignore) {
      if (ignore) ignoringWindows.add(readHandle(window));
      else ignoringWindows.delete(readHandle(window));
    },
    isMorvaneMousePassForced: () => state.isPassForced === 1,
    getMorvaneMousePassLastMs: () => state.controllerInputAt,
    restoreMorvaneMousePassForced() {
      state.isPassForced = 0;
      for (const window of passWindows) if (!ignoringWindows.has(window)) takeClicks(window);
    },
    drainMorvaneMousePassLogs: () => logLines.splice(0),

    startSpaceIntercept(windows) {
      order({ spaceWindows: readHandles(windows as NativeHandle[]) });
      return true;
    },
    stopSpaceIntercept: () => order({ spaceWindows: [] }),
    setNumericEditWindows: windows => order({ numericWindows: readHandles(windows) }),

    beginOverlayTextFocus: window => textFocus.begin(readHandle(window)),
    endOverlayTextFocus: textFocus.giveBack,
    finishOverlayTextFocus: textFocus.end,
    overlayTextShouldKeepOwnerVisible: textFocus.isOpen,

    beginFileDialogHosting(window) {
      dialog.begin(readHandle(window));
      return true;
    },
    endFileDialogHosting: dialog.giveFocusBack,
    isFileDialogHostLost: dialog.isLost,
    restoreFileDialogHost: dialog.restore,
    finishFileDialogHost: dialog.end,
    fileDialogShouldKeepOwnerVisible: dialog.isOpen,
    cancelFileDialog: window => dialog.cancel(readHandle(window)),
  };
}
