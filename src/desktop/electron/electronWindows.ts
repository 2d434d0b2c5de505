import { BrowserWindow, type WebContents } from 'electron';
import type { DesktopPage, DesktopWindows, WindowOptions } from '../desktop';
import { ElectronWindow, type WindowContext } from './electronWindow';
import { toBrowserWindowOptions } from './windowOptions';

interface WindowsOptions
  extends Pick<WindowContext, 'log' | 'isMac' | 'isCoveredAtCursor' | 'keepOthersInFront'> {
  /** The script that runs in every page before its own. */
  preload: string;
}

interface ElectronWindows extends DesktopWindows {
  findPage(contents: WebContents): DesktopPage | undefined;
}

export function createElectronWindows({ preload, ...options }: WindowsOptions): ElectronWindows {
  /** In the order of their creation. */
  const windows = new Set<ElectronWindow>();
  const find = (isMeant: (window: ElectronWindow) => boolean) => [...windows].find(isMeant);
  const toNativeOptions = (wanted: WindowOptions) => toBrowserWindowOptions(wanted, preload);

  function adopt(native: BrowserWindow, wanted: WindowOptions): ElectronWindow {
    const window = new ElectronWindow(native, context, wanted);
    windows.add(window);
    return window;
  }

  const context = {
    ...options,
    toNativeOptions,
    adopt,
    ofNative: (native: unknown) => find(window => window.native === native),
    left: (window: ElectronWindow) => void windows.delete(window),
  };

  return {
    areCut: false,
    create: wanted => adopt(new BrowserWindow(toNativeOptions(wanted)), wanted),
    all: () => [...windows],
    byId: id => find(window => window.id === id),
    ofPage: page => find(window => window.page === page),
    focused: () => find(window => window.isFocused()),
    findPage: contents => find(window => window.page.id === contents.id)?.page,
  };
}
