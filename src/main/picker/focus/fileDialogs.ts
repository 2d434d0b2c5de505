import { desktop, perDesktop } from '../../../desktop/current';
import type { DesktopWindow, FileDialogOptions, Timer } from '../../../desktop/desktop';
import type { NativeModule } from '../../../desktop/nativeModule';
import { callNative, loadNativeModules, nativeHandle } from '../../input/native/nativeModules';

// On Windows a file dialog takes the focus that its picker never has, and the picker would go to the
// back. The native module hosts the dialog, and says when the picker must stay or has lost its place.
// A module that fails costs only that help, never the dialog.

const AREA = 'file-dialog';

const host = perDesktop(() => ({ restoreTimer: undefined as Timer }));

function getNativeDialog(): NativeModule | undefined {
  return desktop.os === 'win32' ? loadNativeModules(AREA) : undefined;
}

/** Runs `runDialog` with the window as its host; `onHostLost` when the window has lost its place. */
async function runFileDialog<Result>(
  window: DesktopWindow,
  runDialog: () => Promise<Result>,
  onHostLost?: () => void,
): Promise<Result> {
  const isHosted = beginWin32FileDialog(window);
  try {
    return await runDialog();
  } finally {
    if (isHosted && endWin32FileDialog() && !window.isDestroyed()) onHostLost?.();
  }
}

/** The chosen files, or nothing when the user cancels. */
export function showOpenDialog(
  window: DesktopWindow,
  options: FileDialogOptions & { multiple?: boolean },
  onHostLost: () => void,
): Promise<string[] | undefined> {
  return runFileDialog(window, () => desktop.dialogs.openFiles(window, options), onHostLost);
}

function beginWin32FileDialog(window: DesktopWindow): boolean {
  cancelFileDialogHostRestore();
  const module = getNativeDialog();
  const handle = module && nativeHandle(window, AREA);
  if (!handle) return false;
  return callNative('[file-dialog] begin hosting failed', false, () =>
    module.beginFileDialogHosting?.(handle),
  );
}

/** Answers whether the host has lost its place. */
function endWin32FileDialog(): boolean {
  const module = getNativeDialog();
  return callNative('[file-dialog] end hosting failed', false, () => {
    module?.endFileDialogHosting?.();
    const isHostLost = module?.isFileDialogHostLost?.();
    scheduleFileDialogHostRestore();
    return isHostLost;
  });
}

function scheduleFileDialogHostRestore(): void {
  cancelFileDialogHostRestore();
  const module = getNativeDialog();
  if (!module) return;
  host.restoreTimer = desktop.clock.setTimeout(() => {
    callNative('[file-dialog] restore host failed', undefined, () => {
      module.restoreFileDialogHost?.();
      module.finishFileDialogHost?.();
      return undefined;
    });
  }, 0);
}

function cancelFileDialogHostRestore(): void {
  desktop.clock.clearTimeout(host.restoreTimer);
}

/** Closes a dialog that belongs to the window, before the window goes. */
export function cancelFileDialog(window: DesktopWindow): void {
  const module = getNativeDialog();
  const handle = module && nativeHandle(window, AREA);
  if (!handle) return;
  callNative('[file-dialog] cancel failed', undefined, () => {
    module.cancelFileDialog?.(handle);
    return undefined;
  });
}

export function shouldKeepOwnerVisibleForFileDialog(): boolean {
  return callNative('[file-dialog] keep-visible check failed', false, () =>
    getNativeDialog()?.fileDialogShouldKeepOwnerVisible?.(),
  );
}
