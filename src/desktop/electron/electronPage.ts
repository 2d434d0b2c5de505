import { BrowserWindow, type BrowserWindowConstructorOptions, type WebContents } from 'electron';
import type { Point } from '../../common/geometry';
import type {
  DesktopPage,
  DesktopWindow,
  InputModifiers,
  KeyPress,
  PageAddress,
  PageEvents,
  WindowOpenRequest,
  WindowOptions,
} from '../desktop';
import { createListeners } from '../listeners';
import { formatPageAddress, parsePageAddress } from '../pageFiles';
import { PAGES_ADDRESS } from './pageScheme';
import { EVENT } from './transportChannels';

export interface PageContext {
  toNativeOptions(options: WindowOptions): BrowserWindowConstructorOptions;
  /** Makes a window of ours from one that Electron has opened for a page. */
  adopt(native: BrowserWindow, options: WindowOptions): DesktopWindow;
  log(level: 'warn' | 'error', text: string, error?: unknown): void;
}

/** How Chromium reports a navigation that gave way to another, or to the end of its window. */
const ABORTED = 'ERR_ABORTED';

export class ElectronPage implements DesktopPage {
  readonly id: number;

  readonly #native: WebContents;
  readonly #context: PageContext;
  readonly #listeners = createListeners<PageEvents>();
  readonly on = this.#listeners.on;
  /** Unknown of a page that another one opened. */
  #address: PageAddress | undefined;
  #state: 'empty' | 'loading' | 'loaded' | 'lost' = 'empty';
  #openHandler: (request: WindowOpenRequest) => WindowOptions | undefined = () => undefined;
  #keyFilter: (key: KeyPress) => boolean = () => false;

  constructor(native: WebContents, context: PageContext) {
    this.id = native.id;
    this.#native = native;
    this.#context = context;

    native.on('did-start-navigation', ({ isMainFrame, isSameDocument, url }) => {
      // Told also of addresses that are refused only after it; nothing ends such a start.
      if (!isMainFrame || isSameDocument || !parsePageAddress(PAGES_ADDRESS, url)) return;
      this.#state = 'loading';
      this.#emit('loadingStarted');
    });
    native.on('did-finish-load', () => {
      if (this.#state === 'lost') return;
      this.#state = 'loaded';
      this.#emit('loaded');
    });
    native.on('render-process-gone', (_event, { reason }) => {
      if (this.isDestroyed()) return;
      this.#state = 'lost';
      this.#emit('lost', reason);
    });
    native.on('before-input-event', (event, { type, key, code, control, shift, alt, meta }) => {
      const press = { type: type as KeyPress['type'], key, code, control, shift, alt, meta };
      if (this.#keyFilter(press)) event.preventDefault();
    });
    this.#guardAddresses();
    this.#guardWindows();
  }

  isDestroyed = () => this.#native.isDestroyed();
  isLoading = () => this.#state === 'loading';

  load(address: PageAddress): void {
    this.#address = address;
    this.#state = 'loading';
    this.#native.loadURL(formatPageAddress(PAGES_ADDRESS, address)).catch(error => {
      if (error.code === ABORTED || this.isDestroyed()) return;
      this.#context.log('error', `[desktop] page ${this.id} cannot be loaded:`, error);
    });
  }
  reload(): void {
    if (this.#state === 'lost' && this.#address) {
      // Perhaps before it had come as far as its address.
      this.load(this.#address);
      return;
    }
    this.#state = 'loading';
    this.#native.reload();
  }

  send(channel: string, ...args: unknown[]): void {
    if (this.isDestroyed() || this.#state === 'lost') return;
    this.#native.send(EVENT, channel, args);
  }

  setWindowOpenHandler(handler: (request: WindowOpenRequest) => WindowOptions | undefined): void {
    this.#openHandler = handler;
  }
  setKeyFilter(filter: (key: KeyPress) => boolean): void {
    this.#keyFilter = filter;
  }
  sendWheel({ x, y }: Point, deltaX: number, deltaY: number, modifiers: InputModifiers): void {
    const held = (['shift', 'control', 'alt', 'meta'] as const).filter(name => modifiers[name]);
    this.#native.sendInputEvent({
      type: 'mouseWheel',
      x,
      y,
      // Here, unlike in the page's own events, positive means up and to the left.
      deltaX: -deltaX,
      deltaY: -deltaY,
      canScroll: true,
      modifiers: held,
    });
  }

  openDevTools = () => this.#native.openDevTools({ mode: 'detach' });
  closeDevTools = () => this.#native.closeDevTools();
  isDevToolsOpen = () => !this.isDestroyed() && this.#native.isDevToolsOpened();

  async capture(): Promise<Uint8Array> {
    const picture = await this.#native.capturePage();
    return picture.toPNG();
  }

  /** For the page's window, once that is gone. */
  emitDestroyed = () => this.#listeners.emit('destroyed');

  /** Pages stay among themselves, whatever link, form or dropped file leads elsewhere. */
  #guardAddresses(): void {
    this.#native.on('will-frame-navigate', event => {
      if (parsePageAddress(PAGES_ADDRESS, event.url)) return;
      event.preventDefault();
      this.#context.log('warn', `[desktop] page ${this.id} may not go to ${event.url}`);
    });
  }

  #guardWindows(): void {
    const { toNativeOptions, adopt, log } = this.#context;
    this.#native.setWindowOpenHandler(({ frameName, features, url }) => {
      const address = parsePageAddress(PAGES_ADDRESS, url);
      const options = this.#openHandler({ frameName, features, address });
      if (!options) {
        log('warn', `[desktop] page ${this.id} may not open "${frameName}"`);
        return { action: 'deny' };
      }
      return {
        action: 'allow',
        overrideBrowserWindowOptions: toNativeOptions(options),
        createWindow: nativeOptions => {
          const native = new BrowserWindow(nativeOptions);
          // Told before the page goes on, so that no message about the window comes earlier.
          this.#listeners.emit('windowOpened', adopt(native, options), frameName);
          return native.webContents;
        },
      };
    });
  }

  /** Late, as all events; Electron itself does not bear that a lost page is loaded at once. */
  #emit<E extends keyof PageEvents>(event: E, ...args: Parameters<PageEvents[E]>): void {
    setImmediate(() => {
      if (!this.isDestroyed()) this.#listeners.emit(event, ...args);
    });
  }
}
