import { mkdtempSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import {
  type ChromiumDesktopOptions,
  createChromiumDesktop,
} from '../../src/desktop/chromium/createChromiumDesktop';
import type { Desktop, DesktopPage, DesktopWindow, WindowOptions } from '../../src/desktop/desktop';
import { removeFolder } from './removeFolder';

export interface TestDesktop extends Desktop {
  logged: string[];
  userDataFolder: string;
  /** A window whose page has loaded. */
  openPicker(options?: Partial<WindowOptions>): Promise<DesktopWindow>;
  /** What the code, run in the page, comes to. */
  run(page: DesktopPage, code: string): Promise<unknown>;
  end(): Promise<void>;
}

/** The desktop that runs, with pages that do what a test says. */
export async function startTestDesktop(options: ChromiumDesktopOptions = {}): Promise<TestDesktop> {
  const logged: string[] = [];
  const desktop = createChromiumDesktop({
    log: (level, text, error) => logged.push(`${level} ${text} ${error ?? ''}`),
    pagesFolder: fileURLToPath(new URL('pages', import.meta.url)),
    ...options,
  });
  const userDataFolder = mkdtempSync(join(tmpdir(), 'morvane-desktop-'));
  desktop.app.setUserDataFolder(userDataFolder);
  await desktop.app.whenReady();

  const waiting = new Map<unknown, { resolve(value: unknown): void; reject(error: Error): void }>();
  desktop.messages.onOneWay('Ran', (_page, number, value, error) => {
    if (error === undefined) waiting.get(number)?.resolve(value);
    else waiting.get(number)?.reject(new Error(String(error)));
  });
  let count = 0;

  return {
    ...desktop,
    logged,
    userDataFolder,
    async openPicker(windowOptions) {
      const window = desktop.windows.create({
        width: 300,
        height: 200,
        frame: false,
        show: false,
        ...windowOptions,
      });
      window.page.load({ page: 'picker' });
      await new Promise<void>(resolve => window.page.on('loaded', resolve));
      return window;
    },
    run(page, code) {
      count += 1;
      page.send('Run', count, code);
      return new Promise((resolve, reject) => waiting.set(count, { resolve, reject }));
    },
    async end() {
      await desktop.stop();
      await removeFolder(userDataFolder);
    },
  };
}
