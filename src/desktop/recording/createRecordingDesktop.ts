import type {
  Desktop,
  DesktopApp,
  DesktopPage,
  DesktopWindow,
  DesktopWindows,
  FileDialogOptions,
  MenuEntry,
  OperatingSystem,
  WindowLevel,
  WindowOptions,
} from '../desktop';
import { sharedArea } from '../displayAt';
import { createListeners } from '../listeners';
import type { NativeModule } from '../nativeModule';
import {
  createRecordedDisplays,
  type DisplayOptions,
  type RecordedDisplays,
} from './recordedDisplays';
import { createRecordedInput, type RecordedInput } from './recordedInput';
import { createRecordedMessages } from './recordedPage';
import { RecordedWindow, type WindowContext } from './recordedWindow';
import { createVirtualClock, type VirtualClock } from './virtualClock';

/**
 * A desktop for tests: every part of `Desktop`, with the user and the window system in the test's
 * hands.
 *
 *     const native = { isPenTipDown: vi.fn(() => false) };
 *     const system = createRecordingDesktop({ os: 'win32', nativeModule: native });
 *     installDesktop(system);
 *
 *     const picker = system.windows.create({ width: 200, height: 300, show: false });
 *     picker.page.load({ page: 'picker' });
 *     const [payload] = await picker.page.next('ColorPickConfigChanged');
 *     picker.page.sendOneWay('ColorPickConfigApplied', 1);
 *
 *     const drag = picker.grab();
 *     drag.moveTo({ x: 300, y: 200 });
 *     drag.drop();
 *     await system.clock.advance(200); // the window's events arrive now
 *     await system.closeWindows(); // in afterEach
 *
 * Calls take effect at once. Input and page messages arrive at once as well; the events of windows,
 * pages and displays arrive `eventDelayMs` later, when a window may already stand somewhere else.
 *
 * When displays change, windows keep their logical bounds. After `rescueDelayMs` the window system
 * looks after the visible windows that no display shows any more: each goes to the nearest work
 * area, just inside. Hidden windows stay where they are.
 */
export interface RecordingDesktop extends Desktop {
  app: RecordedApp;
  windows: RecordedWindows;
  displays: RecordedDisplays;
  dialogs: Desktop['dialogs'] & {
    /** Dialogs that wait for the user, oldest first. */
    open: FileDialog[];
    openedFolders: string[];
    /** Whether the file manager opens folders. */
    fileManagerWorks: boolean;
  };
  clipboard: Desktop['clipboard'] & { image: Uint8Array | undefined };
  input: RecordedInput;
  clock: VirtualClock;
  /** For `afterEach`: closes every window, so that no module remembers it in the next test. */
  closeWindows(): Promise<void>;
}

interface RecordedApp extends DesktopApp {
  hasQuit: boolean;
  menu: MenuEntry[];
  userDataFolder: string | undefined;
  engineSwitches: Record<string, string | undefined>;
  activationPolicy: string | undefined;
  timesBroughtToFront: number;
}

interface RecordedWindows extends DesktopWindows {
  create(options: WindowOptions): RecordedWindow;
  all(): RecordedWindow[];
  byId(id: number): RecordedWindow | undefined;
  ofPage(page: DesktopPage): RecordedWindow | undefined;
  focused(): RecordedWindow | undefined;
  /** Visible windows as they cover each other. */
  fromTop(): RecordedWindow[];
}

interface FileDialog {
  kind: 'saveFile' | 'openFiles' | 'chooseFolder';
  parent: DesktopWindow | undefined;
  options: FileDialogOptions & { multiple?: boolean };
  /** A path for `saveFile` and `chooseFolder`, a list for `openFiles`, nothing to cancel. */
  answer(paths?: string | string[]): void;
}

export interface RecordingDesktopOptions {
  os?: OperatingSystem;
  /** Default: one display of 1920 × 1080 with a task bar of 40 pixels below. */
  displays?: DisplayOptions[];
  /** Default: none, as where the system has no such module. */
  nativeModule?: NativeModule;
  app?: Partial<Pick<DesktopApp, 'isPackaged' | 'version' | 'systemVersion' | 'folders'>> & {
    locale?: string;
  };
  eventDelayMs?: number;
  pageLoadMs?: number;
  rescueDelayMs?: number;
}

const DEFAULT_DISPLAY: DisplayOptions = {
  bounds: { x: 0, y: 0, width: 1920, height: 1080 },
  workArea: { x: 0, y: 0, width: 1920, height: 1040 },
};

const LEVELS: WindowLevel[] = ['normal', 'floating', 'modal-panel', 'pop-up-menu', 'screen-saver'];

export function createRecordingDesktop({
  os = 'win32',
  displays: displayOptions = [DEFAULT_DISPLAY],
  nativeModule,
  app: appOptions = {},
  eventDelayMs = 8,
  pageLoadMs = 20,
  rescueDelayMs = 100,
}: RecordingDesktopOptions = {}): RecordingDesktop {
  const clock = createVirtualClock();
  const late = (action: () => void) => void clock.setTimeout(action, eventDelayMs);
  const messages = createRecordedMessages();

  const displays = createRecordedDisplays(
    { os, late, rearranged: () => void clock.setTimeout(rescueWindows, rescueDelayMs) },
    displayOptions,
  );
  const input = createRecordedInput(displays);

  const context: WindowContext = {
    os,
    clock,
    late,
    messages,
    pageLoadMs,
    displays,
    input,
    windows: [],
    stack: [],
    focus: { window: undefined },
    createWindow: options => new RecordedWindow(context, options),
  };

  function rescueWindows(): void {
    for (const window of context.windows) {
      const bounds = window.getBounds();
      const seen = displays.all().some(display => sharedArea(bounds, display.bounds) > 0);
      if (seen || !window.isVisible()) continue;
      const { workArea } = displays.matching(bounds);
      window.moveBySystem({
        x: Math.max(workArea.x, Math.min(bounds.x, workArea.x + workArea.width - bounds.width)),
        y: Math.max(workArea.y, Math.min(bounds.y, workArea.y + workArea.height - bounds.height)),
      });
    }
  }

  /** Windows knows only two layers. */
  const layer = ({ state }: RecordedWindow): number =>
    os === 'win32'
      ? Number(state.level !== 'normal')
      : LEVELS.indexOf(state.level) * 100 + state.relativeLevel;

  return {
    os,
    app: createApp(appOptions),
    windows: {
      areCut: os === 'linux',
      create: context.createWindow,
      all: () => [...context.windows],
      byId: id => context.windows.find(window => window.id === id),
      ofPage: page => context.windows.find(window => window.page === page),
      focused: () => context.focus.window,
      fromTop: () =>
        context.stack
          .filter(window => window.state.visible)
          .reverse()
          .sort((a, b) => layer(b) - layer(a)),
    },
    messages,
    displays,
    dialogs: createDialogs(),
    clipboard: {
      image: undefined,
      async readImage() {
        return this.image;
      },
    },
    input,
    clock,
    loadNativeModule: () => nativeModule,
    async closeWindows() {
      for (const window of [...context.windows]) window.destroy();
      await clock.advance(eventDelayMs);
    },
  };
}

function createApp({
  locale = 'en-US',
  ...options
}: NonNullable<RecordingDesktopOptions['app']>): RecordedApp {
  const { on, emit } = createListeners<{ beforeQuit: () => void }>();
  const app: RecordedApp = {
    isPackaged: true,
    version: '1.0.0',
    processId: 4242,
    systemVersion: '10.0.22631',
    folders: { perUser: '/user', applicationData: '/application-data', resources: '/resources' },
    ...options,
    whenReady: async () => {},
    getLocale: () => locale,
    setUserDataFolder: path => {
      app.userDataFolder = path;
    },
    appendEngineSwitch: (name, value) => {
      app.engineSwitches[name] = value;
    },
    setActivationPolicy: policy => {
      app.activationPolicy = policy;
    },
    setMenu: menu => {
      app.menu = menu;
    },
    bringToFront: () => {
      app.timesBroughtToFront += 1;
    },
    quit() {
      emit('beforeQuit');
      app.hasQuit = true;
    },
    on,
    hasQuit: false,
    menu: [],
    userDataFolder: undefined,
    engineSwitches: {},
    activationPolicy: undefined,
    timesBroughtToFront: 0,
  };
  return app;
}

function createDialogs(): RecordingDesktop['dialogs'] {
  const ask =
    <Answer extends string | string[]>(kind: FileDialog['kind']) =>
    (parent: DesktopWindow | undefined, options: FileDialog['options']) =>
      new Promise<Answer | undefined>(resolve => {
        const dialog: FileDialog = {
          kind,
          parent,
          options,
          answer(paths) {
            dialogs.open.splice(dialogs.open.indexOf(dialog), 1);
            resolve(paths as Answer | undefined);
          },
        };
        dialogs.open.push(dialog);
      });
  const dialogs: RecordingDesktop['dialogs'] = {
    open: [],
    openedFolders: [],
    fileManagerWorks: true,
    areMissing: () => false,
    saveFile: ask<string>('saveFile'),
    openFiles: ask<string[]>('openFiles'),
    chooseFolder: ask<string>('chooseFolder'),
    async openFolder(path) {
      if (dialogs.fileManagerWorks) dialogs.openedFolders.push(path);
      return dialogs.fileManagerWorks;
    },
  };
  return dialogs;
}
