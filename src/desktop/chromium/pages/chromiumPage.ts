import { isSamePoint, isSameRectangle, type Point, type Rectangle } from '../../../common/geometry';
import type {
  DesktopPage,
  DesktopWindow,
  InputModifiers,
  KeyPress,
  PageAddress,
  PageEvents,
  WindowOpenRequest,
  WindowOptions,
} from '../../desktop';
import { createListeners } from '../../listeners';
import type { Engine, EngineWindow } from '../engine/engine';
import type { ProtocolSession } from '../engine/protocolConnection';
import type { PageScriptSettings } from './installPageTransport';
import type { PageMessageHub } from './pageMessages';
import { pageScript } from './pageScript';
import { PAGE_HEADER, type PageServer } from './pageServer';

export interface PageContext {
  server(): PageServer;
  messages: PageMessageHub;
  engine: Engine;
  platform: string;
  systemVersion: string;
  log(level: 'warn' | 'error', text: string, error?: unknown): void;
}

/** On a screen, a transparent page shows white, since Chromium's windows are opaque there. */
type PageLook = Pick<PageScriptSettings, 'isTransparent' | 'isOnScreen' | 'hasEdges'>;

let nextPageId = 1;

export class ChromiumPage implements DesktopPage {
  readonly id = nextPageId++;

  readonly #context: PageContext;
  readonly #look: PageLook;
  readonly #listeners = createListeners<PageEvents>();
  readonly on = this.#listeners.on;
  /** What was asked of the page before Chromium had a window for it. */
  #waiting: ((window: EngineWindow) => void)[] = [];
  #window: EngineWindow | undefined;
  /** Unknown of a page that another one opened. */
  #address: PageAddress | undefined;
  /** With which Chromium has opened the window. */
  #startAddress: PageAddress | undefined;
  #state: 'empty' | 'loading' | 'loaded' | 'lost' | 'destroyed' = 'empty';
  #documentId = '';
  #place: Point = { x: 0, y: 0 };
  /** What system bars leave of the display on which the window stands. */
  #freeArea: Rectangle = { x: 0, y: 0, width: 0, height: 0 };
  #devTools: string | undefined;
  #openHandler: (request: WindowOpenRequest) => WindowOptions | undefined = () => undefined;
  #keyFilter: ((key: KeyPress) => boolean) | undefined;

  constructor(context: PageContext, look: PageLook) {
    this.#context = context;
    this.#look = look;
  }

  isDestroyed = () => this.#state === 'destroyed';
  isLoading = () => this.#state === 'loading';

  load(address: PageAddress): void {
    this.#address = address;
    this.#state = 'loading';
    this.#context.messages.expectDocument(this.id);
    if (this.#window) this.#navigate(this.#window);
  }
  #navigate({ session }: EngineWindow): void {
    if (!this.#address) return;
    session.tell('Page.navigate', { url: this.#context.server().addressOf(this.#address) });
  }
  reload(): void {
    if (this.#state === 'lost' && this.#address) {
      // Perhaps before it had come as far as its address.
      this.load(this.#address);
      return;
    }
    this.#state = 'loading';
    this.#context.messages.expectDocument(this.id);
    this.#use(({ session }) => session.tell('Page.reload'));
  }

  send(channel: string, ...args: unknown[]): void {
    if (this.#state === 'destroyed' || this.#state === 'lost') return;
    this.#context.messages.send(this.id, channel, args);
  }

  setWindowOpenHandler(handler: (request: WindowOpenRequest) => WindowOptions | undefined): void {
    this.#openHandler = handler;
  }
  setKeyFilter(filter: (key: KeyPress) => boolean): void {
    this.#keyFilter = filter;
    this.greetDocument();
  }
  sendWheel({ x, y }: Point, deltaX: number, deltaY: number, held: InputModifiers): void {
    const modifiers =
      Number(held.alt) |
      (Number(held.control) << 1) |
      (Number(held.meta) << 2) |
      (Number(held.shift) << 3);
    this.#use(({ session }) => {
      const event = { x, y, deltaX, deltaY, modifiers };
      session.tell('Input.dispatchMouseEvent', { type: 'mouseWheel', ...event });
    });
  }

  openDevTools(): void {
    if (this.#devTools) return;
    this.#devTools = 'opening';
    const { engine, log } = this.#context;
    this.#use(async ({ id }) => {
      try {
        const { targetId } = await engine.send('Target.openDevTools', { targetId: id });
        this.#devTools = targetId;
      } catch (error) {
        this.#devTools = undefined;
        log('warn', '[desktop] no developer tools:', error);
      }
    });
  }
  closeDevTools(): void {
    if (this.#devTools) this.#context.engine.close(this.#devTools);
    this.#devTools = undefined;
  }
  devToolsClosed(engineId: string): void {
    if (this.#devTools === engineId) this.#devTools = undefined;
  }
  isDevToolsOpen = () => this.#devTools !== undefined;

  capture(): Promise<Uint8Array> {
    return new Promise((resolve, reject) => {
      this.#use(({ session }) => {
        session
          .send('Page.captureScreenshot', { format: 'png' })
          .then(({ data }) => resolve(new Uint8Array(Buffer.from(data, 'base64'))), reject);
      });
    });
  }

  // For the window of the page

  /** Without one of its own, an empty page's under the address of all others: so the window keeps its process. */
  startAddress = (): string => {
    const server = this.#context.server();
    this.#startAddress = this.#address;
    if (!this.#address) return server.addressOf({ page: 'blank' });
    return server.addressFor(this.id, server.addressOf(this.#address));
  };

  /** The page's window exists in Chromium. */
  attach(window: EngineWindow): void {
    const { session } = window;
    this.#window = window;
    session.tell('Inspector.enable');
    if (this.#look.isTransparent) {
      const color = { r: 0, g: 0, b: 0, a: 0 };
      session.tell('Emulation.setDefaultBackgroundColorOverride', { color });
    }
    this.#guardAddresses(session);
    session.on('Inspector.targetCrashed', () => this.lose('crashed'));
    if (this.#address !== this.#startAddress) this.#navigate(window);
    for (const action of this.#waiting.splice(0)) action(window);
  }

  setPlace({ x, y }: Point, freeArea: Rectangle): void {
    const isEmpty = this.#state === 'empty';
    if (!isSamePoint(this.#place, { x, y })) {
      this.#place = { x, y };
      if (!isEmpty) this.send('desktop:place', x, y);
    }
    if (!isSameRectangle(this.#freeArea, freeArea)) {
      this.#freeArea = freeArea;
      if (!isEmpty) this.send('desktop:free-area', freeArea);
    }
  }

  /** Chromium has ended, and its window of this page with it. */
  detach(): void {
    this.#window = undefined;
    this.#devTools = undefined;
  }

  /** Whether a document of ours still runs there; answers late or never when the page's process has ended. */
  hasDocument(): Promise<boolean> {
    return new Promise(resolve => {
      this.#use(({ session }) => {
        const expression = `'desktopTransport' in globalThis`;
        session.send('Runtime.evaluate', { expression }).then(
          ({ result }) => resolve(result.value === true),
          () => resolve(false),
        );
      });
    });
  }

  lose(reason: string, isWished = false): void {
    if (this.#state === 'destroyed') return;
    this.#state = 'lost';
    this.#listeners.emit('lost', reason, isWished);
  }

  destroy(): void {
    this.#state = 'destroyed';
    this.#waiting = [];
    this.closeDevTools();
    this.#context.messages.forget(this.id);
  }
  emitDestroyed(): void {
    this.#listeners.emit('destroyed');
  }

  /** A new document of the page is about to load; what this answers runs before its own scripts. */
  beginDocument(): string {
    const { server, messages, platform, systemVersion } = this.#context;
    this.#documentId = messages.expectDocument(this.id);
    this.#state = 'loading';
    this.#listeners.emit('loadingStarted');
    return pageScript({
      baseAddress: server().baseAddress,
      pageId: this.id,
      documentId: this.#documentId,
      platform,
      systemVersion,
      place: this.#place,
      freeArea: this.#freeArea,
      ...this.#look,
    });
  }

  finishDocument(documentId: string): void {
    if (this.#state !== 'loading' || documentId !== this.#documentId) return;
    this.#state = 'loaded';
    this.#listeners.emit('loaded');
  }

  /** Called when a new document has connected. */
  greetDocument(): void {
    if (this.#keyFilter) this.send('desktop:filterKeys');
  }

  // What the page's own script asks

  allowWindow(request: WindowOpenRequest): WindowOptions | undefined {
    return this.#openHandler(request);
  }
  keepsKey(key: KeyPress): boolean {
    return this.#keyFilter?.(key) ?? false;
  }
  emitWindowOpened(window: DesktopWindow, frameName: string): void {
    this.#listeners.emit('windowOpened', window, frameName);
  }

  /**
   * Pages stay among themselves, whatever link, form or dropped file leads elsewhere. Our own server
   * learns which page it is talking to.
   */
  #guardAddresses(session: ProtocolSession): void {
    const { server, log } = this.#context;
    session.on('Fetch.requestPaused', ({ requestId, request: { url, headers } }) => {
      if (url.startsWith(server().baseAddress)) {
        const own = { ...headers, [PAGE_HEADER]: String(this.id) };
        session.tell('Fetch.continueRequest', {
          requestId,
          headers: Object.entries(own).map(([name, value]) => ({ name, value })),
        });
        return;
      }
      session.tell('Fetch.failRequest', { requestId, errorReason: 'Aborted' });
      log('warn', `[desktop] page ${this.id} may not go to ${url}`);
    });
    session.tell('Fetch.enable', { patterns: [{ resourceType: 'Document' }] });
  }

  #use(action: (window: EngineWindow) => void): void {
    if (this.#window) action(this.#window);
    else this.#waiting.push(action);
  }
}
