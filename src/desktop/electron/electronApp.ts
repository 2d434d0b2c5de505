import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { app, Menu } from 'electron';
import type { DesktopApp, MenuEntry } from '../desktop';
import { createListeners } from '../listeners';
import { findProjectFolder, readProgramVersion } from '../projectFolder';

export function createElectronApp(ready: () => void): DesktopApp {
  const { on, emit } = createListeners<{ beforeQuit: () => void }>();
  let isQuitting = false;
  const isPackaged = process.env.MORVANE_DEVELOPMENT !== '1';

  // Electron would end the program with its last window.
  app.on('window-all-closed', () => {});
  // It also takes the system's signals for itself. All that asks us to end shall go one way.
  const end = () => void process.emit('SIGTERM', 'SIGTERM');
  app.on('before-quit', event => {
    event.preventDefault();
    end();
  });
  // Windows tells only windows that its user logs off.
  app.on('browser-window-created', (_event, window) => window.on('session-end', end));

  return {
    whenReady: () => app.whenReady().then(ready),
    isPackaged,
    version: readProgramVersion(),
    processId: process.pid,
    systemVersion: process.getSystemVersion(),
    getLocale: () => app.getLocale(),
    folders: {
      perUser: app.getPath('appData'),
      applicationData: app.getPath('appData'),
      resources: join(findProjectFolder(), 'resources'),
    },
    setUserDataFolder(path) {
      mkdirSync(path, { recursive: true });
      app.setPath('userData', path);
      app.setPath('sessionData', path);
    },
    appendEngineSwitch: (name, value) => app.commandLine.appendSwitch(name, value),
    setActivationPolicy(policy) {
      if (process.platform === 'darwin') app.setActivationPolicy(policy);
    },
    /**
     * Most shortcuts of the menu are a developer's, and a user can give each of them to a key of the
     * controller. On macOS the keys for editing texts come from the menu, too.
     */
    setMenu(menu) {
      const isForUsers = ({ role }: MenuEntry) => role === 'appMenu' || role === 'editMenu';
      Menu.setApplicationMenu(Menu.buildFromTemplate(isPackaged ? menu.filter(isForUsers) : menu));
    },
    bringToFront: () => app.focus({ steal: true }),
    quit() {
      if (isQuitting) return;
      isQuitting = true;
      emit('beforeQuit');
      app.exit();
    },
    on,
  };
}
