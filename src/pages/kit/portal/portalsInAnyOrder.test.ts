/*
 * Runs the page's portal code against the main process's portal setup, on a recording desktop
 * whose clock moves only when told to. `openPage` joins the two sides with a queue for each
 * direction and returns the page as the test sees it. The test picks random actions, some of which
 * deliver a single message, then lets everything settle and compares visible windows, drawn
 * portals and waiting callers. A reload replaces the page object, and with it the list of callers.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { createApi } from '../../../bridge/api';
import { createSeededRandom } from '../../../common/createSeededRandom';
import { installDesktop } from '../../../desktop/current';
import { createRecordingDesktop } from '../../../desktop/recording/createRecordingDesktop';
import type { RecordedWindow } from '../../../desktop/recording/recordedWindow';
import { addTestPicker } from '../../../main/input/pickerFixture';
import { setupPortal } from '../../../main/portal/setupPortal';
import type { PortalConfig } from './portalWindowSignal';

// The page, the user and the window system act on portals without waiting for each other, and their
// messages cross. In whatever order: once all is quiet, the windows that can be seen are those that the
// page draws into, and whoever has shown a portal gets one answer.

const SEQUENCES = 60;
const STEPS = 200;
/**
 * Two keys with the prefix of kept windows and one without. With so few, actions often meet on the
 * same key.
 */
const KEYS = ['keep-portal-window-dialog', 'keep-portal-window-guide', 'menu'];

afterEach(() => vi.unstubAllGlobals());

/** A page and the way between it and the main process, on which messages take their time. */
async function openPage(window: RecordedWindow) {
  // The imports further down then load fresh modules, so a reloaded page starts with an empty
  // window table.
  vi.resetModules();
  const toMain: (() => void)[] = [];
  const toPage: (() => void)[] = [];
  const listeners: ((...args: unknown[]) => void)[] = [];
  // Events sent before this page was opened were meant for its predecessor and are skipped.
  let seenEvents = window.page.events.length;

  // Moves the window's new events into the page's queue. It runs before an answer is queued, so
  // events sent earlier than the answer also arrive earlier.
  const collectEvents = () => {
    for (const { args } of window.page.events.slice(seenEvents)) {
      toPage.push(() => {
        for (const listener of listeners) listener(...args);
      });
    }
    seenEvents = window.page.events.length;
  };
  const passOn = (messages: (() => void)[]) => {
    messages.shift()?.();
    collectEvents();
  };
  const passAll = () => {
    collectEvents();
    while (toMain.length > 0) passOn(toMain);
  };
  const transport = {
    platform: 'linux',
    systemVersion: '',
    windowsAreCut: false,
    // Takes two deliveries: one brings the request to the main process, the other brings the
    // answer back. The page can act in between.
    request: (channel: string, args: unknown[]) =>
      new Promise(resolve => {
        toMain.push(async () => {
          const answer = await window.page.request(channel, ...args);
          collectEvents();
          toPage.push(() => resolve(answer));
        });
      }),
    send: (channel: string, args: unknown[]) =>
      void toMain.push(() => window.page.sendOneWay(channel, ...args)),
    sendSync: () => undefined,
    on(_channel: string, listener: (...args: unknown[]) => void) {
      listeners.push(listener);
      return () => {};
    },
    log: () => {},
  };
  // There is no DOM here. The element merely claims to be connected and to have content.
  const root = { isConnected: true, hasChildNodes: () => true };
  const open = (address: URL, frameName: string, features: string) => {
    // Opening a window is not queued but happens at once, so what the page sent before has to get
    // through first.
    passAll();
    const query = Object.fromEntries(address.searchParams);
    const opened = window.page.openWindow(frameName, { page: 'portal', query }, features);
    return {
      get closed() {
        return opened?.isDestroyed();
      },
      close: () => !opened?.isDestroyed() && opened?.close(),
      document: { getElementById: () => (opened?.page.isLoading() ? null : root) },
    };
  };
  vi.stubGlobal('api', createApi(transport));
  vi.stubGlobal('window', { open });
  vi.stubGlobal('location', { href: 'http://pages/picker.html' });

  const { createPortalWindows } = await import('./createPortalWindows');
  const { ensurePortalWindow } = await import('./portalWindowTable');
  const portals = createPortalWindows();
  const asked: { key: string; answers: number }[] = [];

  return {
    portals,
    /** Who waits for the end of a portal. */
    waiting: () => asked.filter(({ answers }) => answers === 0).length,
    // Counts as waiting from the call on, even while the window still loads. Like the hook, it
    // ensures the window before it shows the portal.
    async show(key: string, config: PortalConfig) {
      const request = { key, answers: 0 };
      asked.push(request);
      await ensurePortalWindow({ windowKey: key });
      await portals.showPortalWindow(key, config);
      request.answers += 1;
    },
    /** React puts the content of every portal into its window. */
    draw() {
      for (const layer of portals.layers.peek()) portals.contentCommitted(layer);
    },
    passToMain: () => passOn(toMain),
    passToPage: () => {
      collectEvents();
      toPage.shift()?.();
    },
    isQuiet: () => {
      collectEvents();
      return toMain.length + toPage.length === 0;
    },
  };
}

it('leaves no window and nobody waiting, whatever happens in whatever order', async () => {
  for (let seed = 1; seed <= SEQUENCES; seed++) {
    const random = createSeededRandom(seed);
    // An empty list gives undefined despite the type, which is why the window actions below use
    // `?.`.
    const pick = <Item>(items: readonly Item[]) =>
      items[Math.floor(random() * items.length)] as Item;
    const system = createRecordingDesktop({ os: pick(['win32', 'darwin', 'linux']) });
    installDesktop(system);
    setupPortal();
    const { clock } = system;
    // Page timers now run on the desktop's clock, so a page that waits for an animation frame
    // stands still until the test advances it.
    vi.stubGlobal('setTimeout', clock.setTimeout);
    vi.stubGlobal('clearTimeout', clock.clearTimeout);
    vi.stubGlobal('requestAnimationFrame', (action: () => void) => clock.setTimeout(action, 16));

    const { window } = addTestPicker(system, { x: 400, y: 200, width: 300, height: 400 });
    window.page.load({ page: 'picker' });
    await clock.advance(50);
    let page = await openPage(window);

    const portalWindows = () => system.windows.all().filter(other => other !== window);
    const actions = {
      // Not awaited, since the promise settles only when the portal ends.
      show: () => void page.show(pick(KEYS), { enableReopen: random() < 0.7, position: {} }),
      hide: () => page.portals.hidePortalWindow(pick(KEYS)),
      hideNow: () => page.portals.hidePortalWindow(pick(KEYS), { deferDuringParentMove: false }),
      end: () => page.portals.endPortalWindow(pick(KEYS), true),
      draw: () => page.draw(),
      passToMain: () => page.passToMain(),
      passToPage: () => page.passToPage(),
      wait: () => clock.advance(pick([5, 20, 100, 800])),
      drag() {
        const drag = window.grab();
        drag.moveTo({ x: random() * 1000, y: random() * 500 });
        drag.drop();
      },
      closeBySystem: () => pick(portalWindows())?.close(),
      pressCtrlW: () => pick(portalWindows())?.page.pressKey('w', { control: true }),
      async reload() {
        // Four out of five picks do nothing. With twelve actions and 200 steps, that leaves about
        // three reloads in a sequence.
        if (random() < 0.8) return;
        window.page.reload();
        await clock.advance(50);
        page = await openPage(window);
      },
    };
    const names = Object.keys(actions) as (keyof typeof actions)[];
    // Drawing and timers can cause new messages, so one quiet moment is not enough and the round
    // is made three times. The 4000 ms outlast the three seconds after which a portal without
    // content is given up.
    const comeToRest = async () => {
      for (let calm = 0; calm < 3; calm++) {
        while (!page.isQuiet()) {
          page.passToMain();
          page.passToPage();
          await clock.advance(1);
        }
        page.draw();
        await clock.advance(4000);
      }
    };
    const log: string[] = [];
    for (let step = 0; step < STEPS; step++) {
      const name = pick(names);
      log.push(name);
      await actions[name]();
    }
    await comeToRest();

    const shown = portalWindows().filter(other => other.isVisible()).length;
    const drawn = page.portals.layers.peek().length;
    // The seed repeats the same picks, and the last 20 actions show what led to a failure.
    const about = `seed ${seed}: ${log.slice(-20)}`;
    // Portals may still be open here. With two drawn, two windows must be visible and two callers
    // waiting; hidden windows do not count.
    expect({ shown, waiting: page.waiting() }, about).toEqual({ shown: drawn, waiting: drawn });

    for (const key of KEYS) page.portals.hidePortalWindow(key);
    await comeToRest();
    expect([page.waiting(), portalWindows().filter(other => other.isVisible())], about).toEqual([
      0,
      [],
    ]);
    // Kept windows may have survived hidden until now, but they must go with the page that opened
    // them.
    window.close();
    await clock.advance(100);
    expect(system.windows.all(), about).toEqual([]);
  }
});
