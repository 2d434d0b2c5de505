import { EventEmitter } from 'node:events';
import type { BrowserWindowConstructorOptions, HandlerDetails, InputEvent } from 'electron';
import { isSamePoint, isSameSize, type Point, type Rectangle } from '../../common/geometry';
import type { PageAddress } from '../desktop';
import { EVENT, ONE_WAY, REQUEST, SYNC } from '../electron/transportChannels';
import type { Outcome } from '../messageHandlers';
import { formatPageAddress, parsePageAddress } from '../pageFiles';
import type { RecordingDesktop } from './createRecordingDesktop';
import type { RecordedWindow } from './recordedWindow';

/**
 * Stands for the package "electron" in tests, with the windows and pages of a recording desktop:
 *
 *     vi.mock('electron', () => import('…/recording/electronStandIn'));
 *     playElectron(createRecordingDesktop());
 *
 * Like Electron it reports what a call changes before that call returns.
 */
let system: RecordingDesktop;

export function playElectron(desktop: RecordingDesktop): void {
  system = desktop;
  ipcMain.removeAllListeners();
  invocations.clear();
}

const BASE = 'morvane://pages/';

class WebContents extends EventEmitter {
  readonly #page: RecordedWindow['page'];
  readonly inputEvents: InputEvent[] = [];

  constructor(page: RecordedWindow['page']) {
    super();
    this.#page = page;
    page.on('loadingStarted', () =>
      this.#startNavigation(formatPageAddress(BASE, page.address as PageAddress)),
    );
    page.on('loaded', () => this.emit('did-finish-load'));
    page.on('lost', reason => this.emit('render-process-gone', {}, { reason }));
  }
  #startNavigation(url: string): void {
    this.emit('did-start-navigation', { url, isMainFrame: true, isSameDocument: false });
  }
  /** The user clicks a link to an address that the program refuses. */
  followForeignLink(url: string): void {
    this.#startNavigation(url);
    this.emit('will-frame-navigate', { url, preventDefault() {} });
  }
  get id(): number {
    return this.#page.id;
  }
  isDestroyed = () => this.#page.isDestroyed();
  async loadURL(address: string): Promise<void> {
    this.#page.load(parsePageAddress(BASE, address) as PageAddress);
  }
  reload = () => this.#page.reload();
  send(channel: string, event: string, args: unknown[]): void {
    if (channel === EVENT) this.#page.send(event, ...args);
  }
  focus(): void {}
  sendInputEvent = (event: InputEvent) => void this.inputEvents.push(event);
  setWindowOpenHandler(
    handler: (details: Partial<HandlerDetails>) => Electron.WindowOpenHandlerResponse,
  ): void {
    this.#page.setWindowOpenHandler(({ address, ...details }) => {
      const url = address ? formatPageAddress(BASE, address) : 'https://elsewhere.example/';
      const { action, createWindow, overrideBrowserWindowOptions } = handler({ ...details, url });
      if (action === 'allow') void createWindow?.(overrideBrowserWindowOptions ?? {}).loadURL(url);
      // The window exists already.
      return undefined;
    });
  }
}

const openWindows = new Set<BrowserWindow>();

export class BrowserWindow extends EventEmitter {
  readonly webContents: WebContents;
  readonly recorded: RecordedWindow;
  /** Changes that were told already, and come from the recording desktop once more. */
  readonly #told = { move: 0, resize: 0 };

  constructor(options: BrowserWindowConstructorOptions) {
    super();
    const { width = 800, height = 600, show, focusable, alwaysOnTop, skipTaskbar, x, y } = options;
    const place = x === undefined || y === undefined ? {} : { x, y };
    const recorded = system.windows.create({
      ...{ ...place, width, height, show, focusable, alwaysOnTop, skipTaskbar },
    });
    this.recorded = recorded;
    this.webContents = new WebContents(recorded.page);
    for (const event of ['move', 'resize'] as const) {
      recorded.on(event, () => {
        if (this.#told[event] > 0) this.#told[event] -= 1;
        else this.emit(event);
      });
    }
    recorded.takeDragStep = bounds => {
      this.emit('will-move', {}, bounds);
      // Windows leaves one that cannot have the focus where it is until the hand lets go.
      return system.os !== 'win32' || recorded.state.focusable;
    };
    recorded.on('moveEnded', () => this.emit('moved'));
    recorded.on('focus', () => this.emit('focus'));
    recorded.on('blur', () => this.emit('blur'));
    // As when the test or a parent closes it.
    recorded.on('closed', () => this.#close());
    openWindows.add(this);
    app.emit('browser-window-created', {}, this);
  }

  get id(): number {
    return this.recorded.id;
  }
  isDestroyed = () => this.recorded.isDestroyed();
  isVisible = () => this.recorded.isVisible();
  isFocused = () => this.recorded.isFocused();
  isMaximized = () => this.recorded.isMaximized();
  isMinimized = () => this.recorded.state.shape === 'minimized';
  getNativeWindowHandle = () => Buffer.from(this.recorded.getNativeHandle());

  getBounds = () => this.recorded.getBounds();
  setBounds(bounds: Rectangle): void {
    if (Object.values(bounds).some(value => !Number.isInteger(value))) {
      throw new TypeError('Error processing argument at index 0, conversion failure');
    }
    const before = this.getBounds();
    this.recorded.setBounds(bounds);
    const after = this.getBounds();
    if (!isSamePoint(before, after)) this.#tell('move');
    if (!isSameSize(before, after)) this.#tell('resize');
  }
  #tell(event: 'move' | 'resize'): void {
    this.#told[event] += 1;
    this.emit(event);
  }
  setMinimumSize = (width: number, height: number) =>
    this.recorded.setMinimumSize({ width, height });
  setMaximumSize = (width: number, height: number) =>
    this.recorded.setMaximumSize({ width, height });
  getMinimumSize = () => Object.values(this.recorded.getMinimumSize());
  getMaximumSize = () => Object.values(this.recorded.getMaximumSize());
  setMovable = (movable: boolean) => this.recorded.setMovable(movable);
  isMovable = () => this.recorded.isMovable();
  getOpacity = () => this.recorded.getOpacity();
  setOpacity = (opacity: number) => this.recorded.setOpacity(opacity);

  show(): void {
    this.recorded.show();
    this.emit('show');
  }
  showInactive(): void {
    this.recorded.showInactive();
    this.emit('show');
  }
  hide(): void {
    this.recorded.hide();
    this.emit('hide');
  }
  /** The user closes it. */
  close(): void {
    let isPrevented = false;
    this.emit('close', {
      preventDefault: () => {
        isPrevented = true;
      },
    });
    if (!isPrevented) this.destroy();
  }
  destroy(): void {
    this.recorded.destroy();
    this.#close();
  }
  #isClosed = false;
  #close(): void {
    if (this.#isClosed) return;
    this.#isClosed = true;
    openWindows.delete(this);
    this.emit('closed');
  }
  minimize = () => this.recorded.minimize();
  maximize = () => this.recorded.maximize();
  restore = () => this.recorded.restore();
  unmaximize = () => this.recorded.restore();
  focus = () => this.recorded.focus();
  blur = () => this.recorded.loseFocus();

  setAlwaysOnTop: RecordedWindow['setAlwaysOnTop'] = (...args) =>
    this.recorded.setAlwaysOnTop(...args);
  isAlwaysOnTop = () => this.recorded.isAlwaysOnTop();
  moveTop = () => this.recorded.moveToTop();
  setVisibleOnAllWorkspaces = (onAll: boolean) => this.recorded.setOnAllDesktops(onAll);
  setParentWindow = (parent: BrowserWindow | null) => this.recorded.setParent(parent?.recorded);
  setFocusable(focusable: boolean): void {
    if (system.os === 'win32') this.#leaveFront();
    this.recorded.setFocusable(focusable);
  }
  /** Windows: the next visible window comes to the front, whoever had the focus. */
  #leaveFront(): void {
    if (!this.isVisible()) return;
    const windows = system.windows.fromTop();
    const next = windows[windows.indexOf(this.recorded) + 1];
    if (next) next.comeToFront();
    else system.windows.focused()?.loseFocus();
  }
  setSkipTaskbar = (skip: boolean) => this.recorded.setSkipTaskbar(skip);
  setIgnoreMouseEvents: RecordedWindow['setIgnoreMouseEvents'] = (...args) =>
    this.recorded.setIgnoreMouseEvents(...args);

  readonly #hooked = new Map<number, (wParam: Buffer, lParam: Buffer) => void>();
  isWindowMessageHooked = (message: number) => this.#hooked.has(message);
  hookWindowMessage(message: number, listener: (wParam: Buffer, lParam: Buffer) => void): void {
    this.#hooked.set(message, listener);
  }
  receiveMessage(message: number, wParam: Buffer, lParam: Buffer): void {
    this.#hooked.get(message)?.(wParam, lParam);
  }
}

// Messages of pages

const invocations = new Map<string, (...args: never[]) => Promise<Outcome>>();

export const ipcMain = Object.assign(new EventEmitter(), {
  handle: (channel: string, handler: (...args: never[]) => Promise<Outcome>) =>
    void invocations.set(channel, handler),
});

function unpack({ answer, error }: Outcome): unknown {
  if (error !== undefined) throw new Error(error);
  return answer;
}

type Send<Answer> = (sender: { id: number }, channel: string, args: unknown[]) => Answer;

/** What the preload script does with the messages of its page. */
export const sendFromPage: {
  request: Send<Promise<unknown>>;
  oneWay: Send<void>;
  sync: Send<unknown>;
} = {
  async request(sender, channel, args) {
    const handler = invocations.get(REQUEST) as (...args: unknown[]) => Promise<Outcome>;
    return unpack(await handler({ sender }, channel, args));
  },
  oneWay: (sender, channel, args) => void ipcMain.emit(ONE_WAY, { sender }, channel, args),
  sync(sender, channel, args) {
    const event: { sender: object; returnValue?: Outcome } = { sender };
    ipcMain.emit(SYNC, event, channel, args);
    // Electron would let the page wait for ever.
    if (!event.returnValue) throw new Error(`${channel} got no answer`);
    return unpack(event.returnValue);
  },
};

// The application

type ServePage = (request: { url: string }) => Promise<Response>;

export const app = Object.assign(new EventEmitter(), {
  /** By name; the test decides about "appData". */
  paths: new Map<string, string>(),
  switches: new Map<string, string | undefined>(),
  hasExited: false,
  whenReady: async () => {},
  getPath: (name: string) => app.paths.get(name),
  setPath: (name: string, path: string) => void app.paths.set(name, path),
  getLocale: () => 'en-US',
  commandLine: {
    appendSwitch: (name: string, value?: string) => void app.switches.set(name, value),
  },
  exit() {
    app.hasExited = true;
  },
  /** The user of Windows logs off: what is not done when this returns is never done. */
  endSession() {
    for (const event of ['query-session-end', 'session-end']) {
      for (const window of openWindows) window.emit(event, { preventDefault() {} });
    }
  },
});

export const Menu = {
  shown: [] as object[],
  buildFromTemplate: (template: object[]) => template,
  setApplicationMenu(menu: object[]) {
    Menu.shown = menu;
  },
};

export const protocol = {
  serve: undefined as ServePage | undefined,
  registerSchemesAsPrivileged() {},
  handle(_scheme: string, serve: ServePage) {
    protocol.serve = serve;
  },
};

export const session = {
  defaultSession: Object.assign(new EventEmitter(), {
    setPermissionRequestHandler() {},
    setPermissionCheckHandler() {},
    setDevicePermissionHandler() {},
  }),
};

export const screen = Object.assign(new EventEmitter(), {
  getAllDisplays: () => system.displays.all(),
  getPrimaryDisplay: () => system.displays.primary(),
  getDisplayNearestPoint: (point: Point) => system.displays.nearestTo(point),
  getDisplayMatching: (rectangle: Rectangle) => system.displays.matching(rectangle),
  getCursorScreenPoint: () => system.displays.cursor(),
  screenToDipPoint: (point: Point) => system.displays.physicalToLogical(point),
});

export const globalShortcut = { register: () => true, unregister() {} };
export const systemPreferences = { isTrustedAccessibilityClient: () => true };
export const dialog = {};
export const shell = {};
export const clipboard = {};
