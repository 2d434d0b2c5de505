/*
 * Plays the web page of a window together with the messages between it and the main process. What
 * the page sends goes through `deliver` straight to the registered handler; what the main process
 * sends is kept in `events`, where `received` and `next` find it. Loading runs on the virtual
 * clock, and the page's state decides whether messages are kept and events still go out. Values
 * that cross between the two sides are cloned, so neither can change the other's objects.
 */
import type { Point } from '../../common/geometry';
import type {
  DesktopPage,
  DesktopWindow,
  InputModifiers,
  KeyPress,
  PageAddress,
  PageEvents,
  PageMessages,
  Timer,
  WindowOpenRequest,
  WindowOptions,
} from '../desktop';
import { createListeners } from '../listeners';
import type { VirtualClock } from './virtualClock';

type Handler = (sender: DesktopPage, ...args: unknown[]) => unknown;

/** The handlers of the main process, by channel. */
interface RecordedMessages extends PageMessages {
  /** Fails without a handler, also for one-way messages: in a test that is a mistake. */
  deliver(kind: 'request' | 'oneWay' | 'sync', sender: DesktopPage, ...args: unknown[]): unknown;
  log(sender: DesktopPage, level: string, text: string): void;
}

export function createRecordedMessages(): RecordedMessages {
  // The key joins kind and channel, so one channel may have a request handler and a one-way
  // handler, but not two of the same kind.
  const handlers = new Map<string, Handler>();
  const logListeners: Parameters<PageMessages['onLog']>[0][] = [];
  const register = (kind: string) => (channel: string, handler: Handler) => {
    if (handlers.has(`${kind} ${channel}`)) throw new Error(`${channel} has a handler already`);
    handlers.set(`${kind} ${channel}`, handler);
  };
  return {
    onRequest: register('request'),
    onOneWay: register('oneWay'),
    onSync: register('sync'),
    onLog: listener => void logListeners.push(listener),
    deliver(kind, sender, channel, ...args) {
      const handler = handlers.get(`${kind} ${channel}`);
      if (!handler) throw new Error(`No ${kind} handler for ${channel}`);
      // Cloning also makes arguments fail that could not cross between processes, such as
      // functions.
      return handler(sender, ...structuredClone(args));
    },
    log: (sender, level, text) => {
      for (const listener of logListeners) listener(sender, level, text);
    },
  };
}

export interface PageContext<Window> {
  clock: VirtualClock;
  messages: RecordedMessages;
  pageLoadMs: number;
  late(action: () => void): void;
  createWindow(options: WindowOptions): Window;
}

/**
 * Counted for the whole module, so pages of different desktops do not share an id either.
 */
let nextPageId = 1001;

/** A page played by the test. Messages reach the main process at once. */
export class RecordedPage<Window extends DesktopWindow = DesktopWindow> implements DesktopPage {
  readonly id = nextPageId++;
  address: PageAddress | undefined;
  /** What the main process sent while the page was there to listen. */
  readonly events: { channel: string; args: unknown[] }[] = [];
  readonly wheelEvents: {
    point: Point;
    deltaX: number;
    deltaY: number;
    modifiers: InputModifiers;
  }[] = [];

  readonly #context: PageContext<Window>;
  readonly #listeners = createListeners<PageEvents>();
  /**
   * Fields are initialised in order, so this has to stay below `#listeners`.
   */
  readonly on = this.#listeners.on;
  /**
   * Holds the event objects themselves, so two events with equal contents are still told apart.
   */
  readonly #taken = new Set<object>();
  #state: 'empty' | 'loading' | 'loaded' | 'lost' | 'destroyed' = 'empty';
  #loading: Timer;
  #devTools = false;
  #openHandler: (request: WindowOpenRequest) => WindowOptions | undefined = () => undefined;
  #keyFilter: (key: KeyPress) => boolean = () => false;

  constructor(context: PageContext<Window>) {
    this.#context = context;
  }

  isDestroyed = () => this.#state === 'destroyed';
  isLoading = () => this.#state === 'loading';

  /**
   * A second load before the first is done restarts the waiting time, so `loaded` is emitted once,
   * for the later address. Both loads announce `loadingStarted`.
   */
  load(address: PageAddress): void {
    const { clock, late, pageLoadMs } = this.#context;
    this.address = structuredClone(address);
    this.#state = 'loading';
    late(() => this.#emit('loadingStarted'));
    clock.clearTimeout(this.#loading);
    this.#loading = clock.setTimeout(() => {
      // A page lost while loading keeps its timer, which must not bring it back to life.
      if (this.#state !== 'loading') return;
      this.#state = 'loaded';
      this.#emit('loaded');
    }, pageLoadMs);
  }

  reload(): void {
    // Does nothing on a page that never had an address.
    if (this.address) this.load(this.address);
  }

  send(channel: string, ...args: unknown[]): void {
    // A message sent before loading is done, or after the page was lost, is dropped and does not
    // turn up later.
    if (this.#state === 'loaded') this.events.push({ channel, args: structuredClone(args) });
  }

  setWindowOpenHandler(handler: (request: WindowOpenRequest) => WindowOptions | undefined): void {
    this.#openHandler = handler;
  }
  setKeyFilter(filter: (key: KeyPress) => boolean): void {
    this.#keyFilter = filter;
  }
  sendWheel(point: Point, deltaX: number, deltaY: number, modifiers: InputModifiers): void {
    this.wheelEvents.push({ point, deltaX, deltaY, modifiers });
  }
  openDevTools(): void {
    this.#devTools = true;
  }
  closeDevTools(): void {
    this.#devTools = false;
  }
  isDevToolsOpen = () => this.#devTools;
  async capture(): Promise<Uint8Array> {
    throw new Error('A recorded page draws nothing');
  }

  // The test's side

  async request<Answer = unknown>(channel: string, ...args: unknown[]): Promise<Answer> {
    // A missing handler or one that throws rejects the promise here, while `sendOneWay` and
    // `sendSync` throw at once.
    const answer = await this.#context.messages.deliver('request', this, channel, ...args);
    return structuredClone(answer) as Answer;
  }
  sendOneWay(channel: string, ...args: unknown[]): void {
    this.#context.messages.deliver('oneWay', this, channel, ...args);
  }
  sendSync<Answer = unknown>(channel: string, ...args: unknown[]): Answer {
    return structuredClone(
      this.#context.messages.deliver('sync', this, channel, ...args),
    ) as Answer;
  }
  log(level: string, text: string): void {
    this.#context.messages.log(this, level, text);
  }

  /** The arguments of every event on the channel so far. */
  received<Args extends unknown[] = unknown[]>(channel: string): Args[] {
    return this.events.filter(event => event.channel === channel).map(event => event.args as Args);
  }

  /** Lets time pass until the next event on the channel that no earlier call has taken. */
  async next<Args extends unknown[] = unknown[]>(channel: string): Promise<Args> {
    // Takes the oldest event not yet taken. With two on the channel, the first call returns the
    // first and a second call the other, without waiting for new ones; `received` still lists
    // both.
    const find = () =>
      this.events.find(event => event.channel === channel && !this.#taken.has(event));
    // The condition is the search itself, so the search after it finds an event as long as the
    // clock returns only once it holds.
    await this.#context.clock.advanceUntil(() => find() !== undefined);
    const event = find() as { args: unknown[] };
    this.#taken.add(event);
    return event.args as Args;
  }

  /** `window.open`: the new window, or nothing when it was refused. */
  openWindow(frameName: string, address?: PageAddress, features = ''): Window | undefined {
    // Until the main process sets a handler, every request is refused.
    const options = this.#openHandler({ frameName, address, features });
    if (!options) return undefined;
    const window = this.#context.createWindow(options);
    if (address) window.page.load(address);
    // The event is handed to `late` only after the address has begun to load, so listeners meet a
    // window whose page already has its address.
    this.#context.late(() => this.#emit('windowOpened', window, frameName));
    return window;
  }

  /** Answers whether the key reached the page. */
  pressKey(key: string, more: Partial<KeyPress> = {}): boolean {
    const modifiers = { control: false, shift: false, alt: false, meta: false };
    // The filter answers true for a key that it keeps from the page, hence the negation. `more`
    // comes last and can turn the press into another type or add modifiers.
    return !this.#keyFilter({ type: 'keyDown', key, code: key, ...modifiers, ...more });
  }

  /** The page's process ends; a reload brings the page back. */
  lose(reason = 'crashed', isWished = false): void {
    // The state changes before listeners hear of it, so one of them can call `reload` at once and
    // the page stays in loading.
    this.#state = 'lost';
    this.#emit('lost', reason, isWished);
  }

  /** Called by the page's window. */
  destroy(): void {
    // From here on `#emit` is silent, which also mutes events that were handed to `late` earlier.
    this.#state = 'destroyed';
    this.#context.clock.clearTimeout(this.#loading);
  }
  /**
   * Goes past `#emit`, which would swallow the event because the page is already destroyed. The
   * window calls it separately, after `destroy`.
   */
  emitDestroyed(): void {
    this.#listeners.emit('destroyed');
  }

  #emit<E extends keyof PageEvents>(event: E, ...args: Parameters<PageEvents[E]>): void {
    if (this.#state !== 'destroyed') this.#listeners.emit(event, ...args);
  }
}
