import { homedir, release } from 'node:os';
import { join } from 'node:path';
import type { DesktopApp, MenuEntry, MenuRole } from '../desktop';
import { createListeners } from '../listeners';
import { readProgramVersion } from '../projectFolder';
import { readLocale } from './readLocale';

interface AppOptions {
  projectFolder: string;
  ready(): Promise<void>;
  bringToFront(): void;
  /** Ends what this process has started. */
  stop(): Promise<void>;
}

interface ChromiumApp extends DesktopApp {
  readonly userDataFolder: string;
  readonly engineSwitches: ReadonlyMap<string, string | undefined>;
  hasMenuRole(role: MenuRole): boolean;
}

export function createChromiumApp(options: AppOptions): ChromiumApp {
  const { projectFolder } = options;
  const { on, emit } = createListeners<{ beforeQuit: () => void }>();
  const perUser = process.env.XDG_DATA_HOME || join(homedir(), '.local', 'share');
  const engineSwitches = new Map<string, string | undefined>();
  let userDataFolder = join(perUser, 'morvane-console');
  let menu: MenuEntry[] = [];
  let ready: Promise<void> | undefined;
  let isQuitting = false;
  // A development run says so; everything else is a program at its job.
  const isDevelopment = process.env.MORVANE_DEVELOPMENT === '1';

  const hasRole = (entries: MenuEntry[], role: MenuRole): boolean =>
    entries.some(entry => entry.role === role || hasRole(entry.submenu ?? [], role));

  return {
    whenReady() {
      ready ??= options.ready();
      return ready;
    },
    isPackaged: !isDevelopment,
    version: readProgramVersion(),
    processId: process.pid,
    systemVersion: release(),
    getLocale: () => readLocale(process.env),
    folders: {
      perUser,
      applicationData: process.env.XDG_CONFIG_HOME || join(homedir(), '.config'),
      resources: join(projectFolder, 'resources'),
    },
    setUserDataFolder(path) {
      userDataFolder = path;
    },
    appendEngineSwitch: (name, value) => void engineSwitches.set(name, value),
    setActivationPolicy() {},
    /**
     * Frameless windows show no menu: of its entries only the shortcuts work. They are a developer's, and
     * a user can give each of them to a key of the controller.
     */
    setMenu(entries) {
      if (isDevelopment) menu = entries;
    },
    bringToFront: options.bringToFront,
    quit() {
      if (isQuitting) return;
      isQuitting = true;
      emit('beforeQuit');
      void options.stop().finally(() => process.exit());
    },
    on,
    get userDataFolder() {
      return userDataFolder;
    },
    engineSwitches,
    hasMenuRole: role => hasRole(menu, role),
  };
}
