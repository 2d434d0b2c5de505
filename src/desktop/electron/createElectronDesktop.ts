/*
 * Assembles the desktop from the modules that wrap Electron, giving each the platform facts and
 * system functions it needs. The page scheme is registered at once, while serving pages waits in
 * the callback given to `createElectronApp`. Page messages find their senders through the same
 * `windows` object that creates the windows.
 */
import { join } from 'node:path';
import type { Desktop, OperatingSystem } from '../desktop';
import { findProjectFolder } from '../projectFolder';
import { systemClock } from '../systemClock';
import type { SystemInput } from '../systemInput';
import { createElectronApp } from './electronApp';
import { electronClipboard } from './electronClipboard';
import { createElectronDialogs } from './electronDialogs';
import { createElectronDisplays } from './electronDisplays';
import { createElectronInput } from './electronInput';
import { createElectronWindows } from './electronWindows';
import { createPageMessages } from './pageMessages';
import { refuseBrowserPowers, registerPageScheme, servePages } from './pageScheme';

interface ElectronDesktopOptions {
  os: OperatingSystem;
  system: SystemInput;
  log(level: 'warn' | 'error', text: string, error?: unknown): void;
}

/** The desktop of Windows and macOS. Only before Electron is ready. */
export function createElectronDesktop({ os, system, log }: ElectronDesktopOptions): Desktop {
  // The preload script and the pages both come from the built output, so a build must exist.
  const builtFolder = join(findProjectFolder(), 'dist');
  registerPageScheme();
  const windows = createElectronWindows({
    isMac: os === 'darwin',
    preload: join(builtFolder, 'main', 'preload.cjs'),
    isCoveredAtCursor: system.isCoveredAtCursor,
    keepOthersInFront: system.keepOthersInFront,
    log,
  });
  return {
    os,
    app: createElectronApp(() => {
      // Runs when the app's `whenReady()` is called and Electron is ready; without that call no
      // page is served.
      refuseBrowserPowers();
      servePages(join(builtFolder, 'pages'));
    }),
    windows,
    messages: createPageMessages({ findPage: windows.findPage, log }),
    displays: createElectronDisplays(os === 'win32'),
    dialogs: createElectronDialogs(),
    clipboard: electronClipboard,
    input: createElectronInput(os, system),
    clock: systemClock,
    loadNativeModule: () => system.nativeModule,
  };
}
