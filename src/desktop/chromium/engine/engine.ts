import type { Size } from '../../../common/geometry';
import type { ExpectedWindow } from '../windowSystem';
import type { ProtocolConnection, ProtocolSession } from './protocolConnection';
import type { ChromiumProcess } from './startChromium';

/** One window of Chromium with the page in it. */
export interface EngineWindow {
  readonly id: string;
  readonly session: ProtocolSession;
  /** The number under which the window system knows the window; it comes later than the page. */
  readonly nativeId: Promise<number>;
}

interface EngineOptions {
  startProcess(): ChromiumProcess;
  expectWindow(): ExpectedWindow;
  /** Told of every window, also of those that this program has closed. */
  windowClosed(id: string): void;
  /** Chromium has ended with all its windows: by itself, or to be started anew. */
  lost(reason: string, isWished: boolean): void;
}

export interface Engine {
  /** Starts Chromium unless it runs. */
  start(): void;
  /**
   * A new window, unseen until its owner shows it; once Chromium can open it, it asks for the address of
   * its page. When Chromium ends meanwhile, there is no answer: `lost` tells of all windows.
   */
  openWindow(address: () => string): Promise<EngineWindow>;
  /** Called before a page opens a window itself, which has to have the `size` that this answers. */
  expectChild(openerId: string): ExpectedPage;
  close(id: string): void;
  send: ProtocolSession['send'];
  /** Runs a script in the window that is never seen, as if a user had asked for it. */
  evaluateUnseen(expression: string): Promise<unknown>;
  /** What is left of a broken Chromium ends, as if by itself, or one that `isWished` to start anew. */
  kill(isWished?: boolean): void;
  stop(): Promise<void>;
}

interface ExpectedPage {
  size: Size;
  /** Rejected when the window has gone before anybody could reach it. */
  opened: Promise<EngineWindow>;
}

type TakePage = (id: string, session: Promise<ProtocolSession>) => void;

interface RunningEngine {
  process: ChromiumProcess;
  /** The first window, which is never seen: it opens all others. */
  opener: Promise<Pick<EngineWindow, 'id' | 'session'>>;
  /** Windows that a page is about to open, by that page; Chromium reports them in this order. */
  expected: Map<string, TakePage[]>;
  /** The first page takes the opener's process, which has started already; each other has its own. */
  hasFirstPage: boolean;
  isEndWished: boolean;
}

/** While the window that opens all others recovers from a crash. */
const RETRY_MS = 100;
const MAX_TRIES = 50;
/** How long Chromium may take to close its files when this program ends. */
const CLOSING_TIMEOUT_MS = 2000;

export function createEngine(options: EngineOptions): Engine {
  let running: RunningEngine | undefined;

  function start(): RunningEngine {
    if (running) return running;
    const process = options.startProcess();
    const expected: RunningEngine['expected'] = new Map();
    const opener = acceptPages(process, expected);
    // Chromium may end before anybody waits for it.
    opener.catch(() => {});
    const engine: RunningEngine = {
      process,
      opener,
      expected,
      hasFirstPage: false,
      isEndWished: false,
    };
    running = engine;
    void process.ended.then(reason => {
      if (running !== engine) return;
      running = undefined;
      options.lost(reason, engine.isEndWished);
    });
    return engine;
  }

  function acceptPages(
    { protocol }: ChromiumProcess,
    expected: RunningEngine['expected'],
  ): RunningEngine['opener'] {
    const opener = new Promise<Pick<EngineWindow, 'id' | 'session'>>((resolve, reject) => {
      let takeFirst: TakePage | undefined = (id, attached) => {
        attached.then(session => {
          onCrash(session, () => session.tell('Page.reload'));
          session.tell('Emulation.setFocusEmulationEnabled', { enabled: true });
          resolve({ id, session });
        }, reject);
      };
      protocol.on('Target.targetCreated', ({ targetInfo: { targetId, openerId = '', type } }) => {
        if (type !== 'page') return;
        const take = expected.get(openerId)?.shift() ?? takeFirst;
        takeFirst = undefined;
        if (take) take(targetId, attach(protocol, targetId));
        else protocol.tell('Target.closeTarget', { targetId });
      });
    });
    protocol.on('Target.targetDestroyed', ({ targetId }) => {
      expected.delete(targetId);
      options.windowClosed(targetId);
    });
    protocol.tell('Target.setDiscoverTargets', { discover: true });
    // All pages are ours, so they need not ask.
    protocol.tell('Browser.grantPermissions', { permissions: ['clipboardReadWrite'] });
    protocol.tell('Browser.setDownloadBehavior', { behavior: 'deny' });
    return opener;
  }

  function expectPage({ expected }: RunningEngine, openerId: string) {
    const { size, nativeId } = options.expectWindow();
    const ofOpener = expected.get(openerId) ?? [];
    expected.set(openerId, ofOpener);
    let take: TakePage = () => {};
    const opened = new Promise<EngineWindow>((resolve, reject) => {
      take = (id, attached) => {
        attached.then(session => resolve({ id, session, nativeId }), reject);
      };
    });
    ofOpener.push(take);
    return {
      size,
      opened,
      isAwaited: () => ofOpener.includes(take),
      forget: () => void ofOpener.splice(ofOpener.indexOf(take), 1),
    };
  }

  async function openFromOpener(
    engine: RunningEngine,
    address: () => string,
  ): Promise<EngineWindow> {
    const { id, session } = await engine.opener;
    const { size, opened, isAwaited, forget } = expectPage(engine, id);
    return new Promise((resolve, reject) => {
      opened.then(resolve, reject);
      const ties = engine.hasFirstPage ? 'noopener,' : '';
      engine.hasFirstPage = true;
      const features = `popup,${ties}left=0,top=0,width=${size.width},height=${size.height}`;
      let tries = 0;
      const tryToOpen = async () => {
        tries += 1;
        const expression = `void open(${JSON.stringify(address())}, '', '${features}')`;
        try {
          await session.send('Runtime.evaluate', { expression, userGesture: true });
        } catch (error) {
          // An opener that crashed may have opened the window with its last breath.
          if (!isAwaited()) return;
          if (running === engine && tries < MAX_TRIES) {
            setTimeout(() => isAwaited() && void tryToOpen(), RETRY_MS);
          } else {
            forget();
            reject(error);
          }
        }
      };
      void tryToOpen();
    });
  }

  return {
    start: () => void start(),
    async openWindow(address) {
      const engine = start();
      return openFromOpener(engine, address).catch(error => {
        // Chromium has died and its windows are opened anew, or the program ends.
        const isOver = running !== engine || engine.process.protocol.hasEnded();
        if (isOver) return new Promise<never>(() => {});
        throw error;
      });
    },
    expectChild: openerId => expectPage(start(), openerId),
    close: targetId => running?.process.protocol.tell('Target.closeTarget', { targetId }),
    async send(method, params) {
      if (!running) throw new Error('Chromium does not run');
      return running.process.protocol.send(method, params);
    },
    async evaluateUnseen(expression) {
      const { session } = await start().opener;
      const { result, exceptionDetails } = await session.send('Runtime.evaluate', {
        expression,
        awaitPromise: true,
        returnByValue: true,
        userGesture: true,
      });
      if (exceptionDetails) throw new Error(result.description ?? exceptionDetails.text);
      return result.value;
    },
    kill(isWished = false) {
      if (!running) return;
      running.isEndWished = isWished;
      running.process.kill();
    },
    async stop() {
      const process = running?.process;
      running = undefined;
      if (!process) return;
      process.protocol.tell('Browser.close');
      const timeout = setTimeout(process.kill, CLOSING_TIMEOUT_MS);
      await process.ended;
      clearTimeout(timeout);
    },
  };
}

/**
 * One by one: with automatic attachment, Chromium halts the page that opens a window until it has made
 * that, and drops what the mouse does there meanwhile.
 */
async function attach(protocol: ProtocolConnection, targetId: string): Promise<ProtocolSession> {
  const { sessionId } = await protocol.send('Target.attachToTarget', { targetId, flatten: true });
  return protocol.session(sessionId);
}

function onCrash(session: ProtocolSession, action: () => void): void {
  session.on('Inspector.targetCrashed', action);
  session.tell('Inspector.enable');
}
