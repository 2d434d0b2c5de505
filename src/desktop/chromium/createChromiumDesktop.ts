/*
 * Builds the desktop by wiring an engine that runs Chromium, a page server, a window system and a
 * message hub to each other through callbacks. The parts need one another, so most callbacks look
 * up `server`, `system` and `windows` only when they run. `ready` fills in the server, then the
 * system, and then starts the engine, whose process needs both. When Chromium ends, `lost` tells
 * the windows first and then starts it again, unless it has ended too often. `stop` takes things
 * down in the opposite direction, Chromium first.
 */
import { join } from 'node:path';
import { countWithinMinute } from '../countWithinMinute';
import type { Desktop, MenuRole, OperatingSystem } from '../desktop';
import { displayMatching, displayNearestTo } from '../displayAt';
import { findProjectFolder } from '../projectFolder';
import { systemClock } from '../systemClock';
import { createChromiumApp } from './chromiumApp';
import { type ChromiumWindows, createChromiumWindows } from './chromiumWindows';
import { createClipboard } from './clipboard';
import { createDialogs } from './dialogs';
import { drawWindowWhenShown } from './drawWindow';
import { createEngine } from './engine/engine';
import { CHROMIUM_IS_MISSING, startChromium } from './engine/startChromium';
import { findChromium } from './findChromium';
import { createHeadlessInput } from './headlessInput';
import { createHeadlessSystem } from './headlessSystem';
import { createPageMessageHub } from './pages/pageMessages';
import { type PageServer, startPageServer } from './pages/pageServer';
import type { WindowSystem } from './windowSystem';
import { attachDialog } from './x11/attachDialog';
import { createX11Input } from './x11/x11Input';
import { connectX11System, type X11System } from './x11/x11System';

export interface ChromiumDesktopOptions {
  /** Default: standard error. */
  log?(level: 'info' | 'warn' | 'error', text: string, error?: unknown): void;
  /** Default: where the build puts them. */
  pagesFolder?: string;
}

interface ChromiumDesktop extends Desktop {
  /** Ends what this process has started, but not the process. */
  stop(): Promise<void>;
}

/** A Chromium that ends more often within a minute is left alone until a window is asked for. */
const MAX_LOSSES = 10;

/** Shortcuts of the application menu, which frameless windows do not show. */
const MENU_SHORTCUTS: Record<string, MenuRole> = {
  R: 'reload',
  'Shift+R': 'forceReload',
  'Shift+I': 'toggleDevTools',
};

/**
 * The desktop that runs: Chromium draws the windows, on the X11 desktop that DISPLAY names, or
 * headless where there is none.
 */
export function createChromiumDesktop({
  log = (_level, text, error) => console.error(text, error ?? ''),
  pagesFolder,
}: ChromiumDesktopOptions = {}): ChromiumDesktop {
  const projectFolder = findProjectFolder();
  // Read once: the window system, the input, the dialogs and the pictures all follow this value,
  // so a later change of the variable has no effect. An empty DISPLAY counts as none.
  const displayName = process.env.DISPLAY || undefined;
  let server: PageServer | undefined;
  let system: WindowSystem | undefined;
  // Assigned near the end, because its creation needs `engine` and `messages`, whose callbacks in
  // turn use it. None of those may run before then.
  let windows: ChromiumWindows;
  // The scale that the latest Chromium was started with; undefined until the first start.
  let engineScale: number | undefined;

  // Turns a use before `ready` has got that far into a clear error instead of a failure on
  // undefined somewhere else.
  const orFail = <Part>(part: Part | undefined): Part => {
    if (!part) throw new Error('The desktop is not ready yet');
    return part;
  };
  const theServer = () => orFail(server);
  const theSystem = () => orFail(system);
  const countLosses = countWithinMinute(systemClock);

  const app = createChromiumApp({
    projectFolder,
    // Must not run while `createChromiumApp` is still creating the app: `messages` and `engine`
    // are constants declared further down, and reading them earlier throws.
    async ready() {
      if (process.platform !== 'linux') {
        throw new Error('On this system Morvane Console runs in Electron: start its file in "bin"');
      }
      if (!findChromium()) throw new Error(CHROMIUM_IS_MISSING);
      server = await startPageServer({
        folder: pagesFolder ?? join(projectFolder, 'dist', 'pages'),
        beginDocument: pageId => windows.findPage(pageId)?.beginDocument() ?? '',
        connected: messages.connect,
        called: messages.call,
      });
      system = displayName
        ? await connectX11System(displayName, endWithSession)
        : createHeadlessSystem(engine);
      followDisplays(system);
      // Not awaited: the first window is asked for later, and finds Chromium running.
      engine.start();
    },
    bringToFront() {
      // Each window is raised above the one before, so the list's order becomes the stacking
      // order: of A, B and C, C ends on top and gets the focus. Without a visible window nothing
      // happens.
      const visible = windows.all().filter(window => window.isVisible());
      for (const window of visible) window.moveToTop();
      visible.at(-1)?.focus();
    },
    stop,
  });

  function followDisplays({ onDisplays }: WindowSystem): void {
    onDisplays('added', windows.tellPlaces);
    onDisplays('removed', windows.tellPlaces);
    onDisplays('changed', () => {
      windows.tellPlaces();
      // Other changes of a display leave Chromium running. Started at 1, a change to 2 differs and
      // ends it; the new start stores 2 in `engineScale`, so the next change at 2 stops here.
      if (theSystem().scaleFactor === engineScale) return;
      log(
        'info',
        '[desktop] the scale has changed: starting Chromium anew, which has one for life',
      );
      // Marked as wished, the end is neither logged as an error nor counted as a loss, and
      // Chromium always returns. If it does not run, `kill` does nothing, and the next start reads
      // the new scale anyway.
      engine.kill(true);
    });
  }

  /** The X server may go before the program is told to end, which then still writes what is to be kept. */
  function endWithSession(): void {
    log('warn', '[desktop] the X server has gone: ending');
    process.kill(process.pid, 'SIGTERM');
  }

  async function stop(): Promise<void> {
    // Chromium goes first, since its pages use the server and its windows the display connection.
    // `engine.stop` forgets the process before ending it, so `lost` is not called and nothing
    // starts again. The other two may still be undefined when the end comes before `ready` is
    // through.
    await engine.stop();
    server?.close();
    system?.disconnect();
  }

  const engine = createEngine({
    startProcess() {
      const { scaleFactor, headless, watchProcess } = theSystem();
      // Kept for `followDisplays`, which compares later changes with it. It is set on every start,
      // so a restart picks up the current scale.
      engineScale = scaleFactor;
      const process = startChromium(
        app.userDataFolder,
        theServer().publicAddress,
        { scaleFactor, headless },
        app.engineSwitches,
      );
      watchProcess(process.processId);
      return process;
    },
    expectWindow: () => theSystem().expectWindow(),
    windowClosed: id => windows.engineClosed(id),
    lost(reason, isWished) {
      if (!isWished) log('error', `[desktop] Chromium has ended by itself: ${reason}`);
      // A wished end skips the count, so changes of scale never use up the limit. Otherwise a
      // count of 10 still returns and 11 does not; after that, the next `openWindow` starts
      // Chromium, as it calls `start` itself.
      const returns = isWished || countLosses() <= MAX_LOSSES;
      windows.engineLost(reason, { isWished, returns });
      // Not when the next window is asked for, which would have to wait for it.
      if (returns) engine.start();
    },
  });

  const messages = createPageMessageHub({
    findPage: id => windows.findPage(id),
    log,
    cutOff() {
      log('error', '[desktop] Chromium has lost its network process: starting it anew');
      // Not marked as wished, so it counts as a loss: a network process that keeps failing reaches
      // the limit, too, instead of restarting without end.
      engine.kill();
    },
  });

  windows = createChromiumWindows({
    engine,
    messages,
    log,
    platform: process.platform,
    systemVersion: app.systemVersion,
    server: theServer,
    system: theSystem,
    created(window) {
      const folder = process.env.MORVANE_PICTURE_FOLDER;
      if (!folder || displayName) return;
      drawWindowWhenShown(window, folder, error => {
        log('error', `[desktop] no picture of window ${window.id}:`, error);
      });
    },
    shortcutPressed(page, shortcut) {
      // Shortcuts outside the table, and roles that the application menu lacks, are ignored.
      // Whatever is not a reload falls through to the developer tools, so a new role in the table
      // needs a branch of its own.
      const role = MENU_SHORTCUTS[shortcut];
      if (!role || !app.hasMenuRole(role)) return;
      if (role === 'reload' || role === 'forceReload') page.reload();
      else if (page.isDevToolsOpen()) page.closeDevTools();
      else page.openDevTools();
    },
  });

  const displays = () => theSystem().displays();
  return {
    os: process.platform as OperatingSystem,
    app,
    windows,
    messages,
    displays: {
      all: displays,
      primary: () => theSystem().primaryDisplay(),
      nearestTo: point => displayNearestTo(displays(), point),
      matching: rectangle => displayMatching(displays(), rectangle),
      cursor: () => theSystem().cursor(),
      updateCursor: () => theSystem().updateCursor(),
      // Coordinates pass unscaled, whatever the scale factor is; the copy keeps the caller's point
      // apart from the result.
      physicalToLogical: point => ({ ...point }),
      on: (event, listener) => theSystem().onDisplays(event, listener),
    },
    dialogs: createDialogs({
      hasDisplay: displayName !== undefined,
      // The cast holds because `createDialogs` looks for a tool only with `hasDisplay`, and with a
      // display name `system` comes from `connectX11System`.
      attach: (processId, parentId) =>
        attachDialog((theSystem() as X11System).x11, processId, parentId),
      log,
    }),
    clipboard: createClipboard(engine),
    input: displayName
      ? createX11Input(() => theSystem() as X11System, log)
      : createHeadlessInput(),
    clock: systemClock,
    // Made for Windows and macOS only.
    loadNativeModule: () => undefined,
    stop,
  };
}
