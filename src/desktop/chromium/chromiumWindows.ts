/*
 * Keeps the open windows and their stacking order, and connects them with Chromium and with the
 * messages of their pages. A window comes either from a caller of `create` or from a page that
 * asks to open one; both go through `add`, and are attached once Chromium has the window. From
 * then on, messages of a page are passed to the window that holds it. A window that goes reports
 * back through the shared context, which takes it out of both lists and destroys its children.
 * When Chromium ends, the windows are either opened again or closed for good.
 */
import type {
  DesktopPage,
  DesktopWindow,
  DesktopWindows,
  KeyPress,
  WindowLevel,
  WindowOptions,
} from '../desktop';
import { ChromiumWindow, type WindowContext } from './chromiumWindow';
import { ChromiumPage, type PageContext } from './pages/chromiumPage';
import type { GrantedWindow, OpenWindowCall } from './pages/guardWindowOpen';
import type { PaintedArea, WindowSystem } from './windowSystem';

export interface ChromiumWindows extends DesktopWindows {
  findPage(pageId: number): ChromiumPage | undefined;
  /** Displays have come, gone or changed. */
  tellPlaces(): void;
  /** Chromium has closed this window by itself. */
  engineClosed(engineId: string): void;
  /** Chromium has ended; if it `returns`, so do the windows, and their pages once they are loaded again. */
  engineLost(reason: string, end: { isWished: boolean; returns: boolean }): void;
}

interface WindowsOptions extends PageContext {
  system(): WindowSystem;
  /**
   * Called once the window is in the lists, but before Chromium has it.
   */
  created(window: DesktopWindow): void;
  /** A shortcut with Ctrl that no page wanted: "R", "Shift+I". */
  shortcutPressed(page: DesktopPage, shortcut: string): void;
}

/**
 * Lowest first: the index is the height that `raise` compares. A level missing here would get -1
 * and count below `normal`.
 */
const LEVELS: WindowLevel[] = ['normal', 'floating', 'modal-panel', 'pop-up-menu', 'screen-saver'];

export function createChromiumWindows(options: WindowsOptions): ChromiumWindows {
  const { engine, messages, system, log } = options;
  /** In the order of creation. */
  const windows: ChromiumWindow[] = [];
  /** Lowest first; levels count before this order. */
  const stack: ChromiumWindow[] = [];
  /** They cannot come back without the page that opened them. */
  const openedByPages = new WeakSet<ChromiumWindow>();

  const context: WindowContext = {
    system,
    log,
    raise(window) {
      // Moves the window to the end, which is the top.
      stack.push(...stack.splice(stack.indexOf(window), 1));
      // X11 knows one level above all others, so ours are kept by raising the higher ones again.
      const height = ({ level }: ChromiumWindow) => LEVELS.indexOf(level);
      // The sort keeps the order of the stack within a level. If a `floating` window is raised
      // while a `modal-panel` and a `screen-saver` are visible, the calls go out in just that
      // order, and the `screen-saver` ends on top.
      const above = stack
        .filter(other => other.isVisible() && height(other) > height(window))
        .sort((a, b) => height(a) - height(b));
      for (const next of [window, ...above]) next.native?.raise();
    },
    closeTarget: id => engine.close(id),
    left(window) {
      windows.splice(windows.indexOf(window), 1);
      stack.splice(stack.indexOf(window), 1);
      // Destroying a child calls `left` again and shortens `windows`, so the loop runs over the
      // filtered copy. Grandchildren go the same way.
      for (const child of windows.filter(other => other.getParent() === window)) child.destroy();
    },
  };

  function add(windowOptions: WindowOptions): ChromiumWindow {
    // These defaults have to agree with those in the constructor of `ChromiumWindow`, which reads
    // the same options.
    const { transparent = false, frame = true, resizable = true } = windowOptions;
    const isOnScreen = system().headless === undefined;
    const page = new ChromiumPage(options, {
      isTransparent: transparent,
      isOnScreen,
      hasEdges: isOnScreen && resizable && !frame && !transparent,
    });
    const window = new ChromiumWindow(context, page, windowOptions);
    windows.push(window);
    stack.push(window);
    options.created(window);
    return window;
  }

  // The window may be destroyed while Chromium is still opening it; `attach` then closes what was
  // found. On failure, `vanish` lets callers hear `closing` and `closed`.
  function openInEngine(window: ChromiumWindow): void {
    engine.openWindow(window.page.startAddress).then(
      found => window.attach(found),
      error => {
        log('error', `[desktop] window ${window.id} could not be opened:`, error);
        window.vanish();
      },
    );
  }

  // Undefined once the window has gone, so the handlers below let late messages of its page drop.
  function windowOf(page: DesktopPage): ChromiumWindow | undefined {
    return windows.find(window => window.page === page);
  }

  messages.onSync('desktop:open', (page, ...call) => {
    const [frameName, address, features] = call as OpenWindowCall;
    const opener = windowOf(page);
    const request = { frameName, features, address: options.server().parseAddress(address) };
    const windowOptions = opener?.page.allowWindow(request);
    // Without an `engineId` the opener is not attached to Chromium, and there is nothing a child
    // could be expected from.
    if (!opener?.engineId || !windowOptions) {
      log('warn', `[desktop] page ${page.id} may not open "${frameName}"`);
      return undefined;
    }
    const window = add(windowOptions);
    openedByPages.add(window);
    // Has to come before the answer below: the page waits for that, and opens the window with the
    // size given here.
    const { size, opened } = engine.expectChild(opener.engineId);
    opened.then(
      found => window.attach(found),
      () => window.vanish(),
    );
    // Told before the page goes on, so that no message about the window comes earlier.
    opener.page.emitWindowOpened(window, frameName);
    return {
      address: options.server().addressFor(window.page.id, address),
      features: `popup,left=0,top=0,width=${size.width},height=${size.height}`,
    } satisfies GrantedWindow;
  });
  messages.onSync('desktop:key', (page, key) => {
    return windowOf(page)?.page.keepsKey(key as KeyPress) ?? false;
  });
  messages.onOneWay('desktop:loaded', (page, documentId) => {
    windowOf(page)?.page.finishDocument(String(documentId));
  });
  messages.onOneWay('desktop:shortcut', (page, shortcut) => {
    options.shortcutPressed(page, shortcut as string);
  });
  messages.onOneWay('desktop:drag', (page, x, y) => {
    windowOf(page)?.startDrag({ x: Number(x), y: Number(y) });
  });
  messages.onOneWay('desktop:resize', (page, x, y, edge) => {
    windowOf(page)?.startResize({ x: Number(x), y: Number(y) }, String(edge));
  });
  messages.onOneWay('desktop:outline', (page, areas) => {
    windowOf(page)?.setOutline(areas as PaintedArea[]);
  });
  messages.onOneWay('desktop:hold-picture', page => windowOf(page)?.holdPicture());
  // `asked` is the number the page was sent with the question; `showPage` uses it to ignore
  // answers to earlier ones.
  messages.onOneWay('desktop:painted', (page, width, height, asked, isCurrent) => {
    const size = { width: Number(width), height: Number(height) };
    windowOf(page)?.showPage(size, Number(asked), isCurrent === true);
  });
  messages.onOneWay('desktop:outdated', page => windowOf(page)?.native?.expectPaint());

  return {
    get areCut() {
      return system().headless === undefined;
    },
    create(windowOptions) {
      // The window is returned before Chromium has it. Changes made until then are kept in its
      // state and applied when the native window is attached.
      const window = add(windowOptions);
      openInEngine(window);
      return window;
    },
    all: () => [...windows],
    byId: id => windows.find(window => window.id === id),
    ofPage: windowOf,
    focused: () => windows.find(window => window.isFocused()),
    findPage: pageId => windows.find(window => window.page.id === pageId)?.page,
    tellPlaces() {
      for (const window of windows) window.tellPlace();
    },
    engineClosed(engineId) {
      // The id may belong to developer tools instead of a window, so the pages are told first.
      for (const { page } of windows) page.devToolsClosed(engineId);
      windows.find(window => window.engineId === engineId)?.vanish();
    },
    engineLost(reason, { isWished, returns }) {
      // Runs over a copy, since `vanish` takes windows out of the list. A child later in the copy
      // may already have been destroyed with its parent, hence the first check.
      for (const window of [...windows]) {
        if (window.isDestroyed()) continue;
        window.detach();
        window.page.lose(reason, isWished);
        // `detach` can emit `blur`, and a listener may destroy the window in answer; it must not
        // be opened again then.
        if (window.isDestroyed()) continue;
        if (returns && !openedByPages.has(window)) openInEngine(window);
        else window.vanish();
      }
    },
  };
}
