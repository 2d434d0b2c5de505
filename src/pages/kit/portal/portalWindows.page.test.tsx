/*
 * Drives the portals of a mounted `PortalWindowProvider` while `playPortalWindows` stands in for
 * the window system and the main process. Before a test, the provider has published its `portals`
 * object and the window of `KEY` is open, so a show can start at once. Tests then end portals from
 * the page, from the main process or by keyboard and focus, and compare three things: the promise
 * of the show, the text in the frame and the `desktop.shown` record. Much of this settles later
 * than the call that causes it, hence the many polls.
 */
import { testTransport } from '../../../bridge/testTransport';
import '../kit.css';
import { type ReactNode, useState } from 'react';
import { createRoot, type Root } from 'react-dom/client';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { DropdownMenu, DropdownMenuContent, DropdownMenuTrigger } from '../menu/DropdownMenu';
import { PortalWindowProvider } from './PortalWindowProvider';
import { type PortalWindows, portalWindowSignal } from './portalWindowSignal';
import { createPortalWindow, ensurePortalWindow, portalWindowMap } from './portalWindowTable';
import { playPortalWindows } from './testPortalWindows';
import { usePortalWindow } from './usePortalWindow';

/**
 * `beforeEach` opens this key's window, so tests that use another key must get theirs opened
 * themselves.
 */
const KEY = 'keep-portal-window-dialog';

let desktop: ReturnType<typeof playPortalWindows>;
let root: Root;
let portals: PortalWindows;

/**
 * A second call renders into the same root, where the provider stays mounted. The signal is then
 * already set and the wait passes at once, so a test that mounts its own view has to poll for that
 * view itself.
 */
async function mount(view: ReactNode): Promise<void> {
  root.render(<PortalWindowProvider>{view}</PortalWindowProvider>);
  await expect.poll(() => portalWindowSignal.value).not.toBeNull();
  portals = portalWindowSignal.value as PortalWindows;
}

// `playPortalWindows` has to come first, because `ensurePortalWindow` calls the `window.open` that
// it replaces. The frame gets its root element while it is opened, so the wait for the portal page
// ends at the first look.
beforeEach(async () => {
  desktop = playPortalWindows();
  root = createRoot(document.body.appendChild(document.createElement('div')));
  await mount(null);
  await ensurePortalWindow({ windowKey: KEY });
});

// Emptying the body also removes the frames, and a frame that is no longer connected counts as a
// closed window. Real timers come back here for the tests that have faked them.
afterEach(() => {
  root.unmount();
  document.body.replaceChildren();
  testTransport.forgetSent();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

/**
 * The button's text tells both the state and the last answer: "closed undefined" before the first
 * show, "open" meanwhile, then for example "closed true".
 */
function Menu({ windowKey }: { windowKey: string }) {
  const menu = usePortalWindow({ windowKey, transparent: true });
  const [answer, setAnswer] = useState<unknown>();
  const show = async () => setAnswer(await menu.showPortalWindow(bare('Menu')));
  return (
    <button type="button" id="show" onClick={show}>
      {menu.isOpen ? 'open' : `closed ${answer}`}
    </button>
  );
}
/**
 * React suspends a component that throws a promise until that promise settles. This one never
 * does, so the content is never committed.
 */
const never = new Promise<void>(() => {});
const Waiting = () => {
  throw never;
};

/**
 * Reads what stands in the frame at this moment. It throws for a key whose window was never
 * opened.
 */
const text = (key = KEY) => desktop.contentOf(key).textContent;
/**
 * Without the dialog frame the window's text is exactly the content, and without the overlay the
 * page's body is left alone.
 */
const bare = (content: ReactNode) => ({ content, hideLayout: true, showOverlay: false });
/**
 * Compares the whole text, so an empty label finds a button that has none. If no button matches,
 * nothing is clicked and the test fails later, waiting for the end.
 */
const press = (key: string, label: string) => {
  const buttons = [...desktop.contentOf(key).querySelectorAll('button')];
  buttons.find(button => button.textContent === label)?.click();
};

describe('a portal', () => {
  it('is shown once its content stands in its window, and answers how it ended', async () => {
    let drawn = '';
    // Replaces the usual answer to take down the window's text at the very moment of the request.
    // It still has to fill `desktop.shown`, which the lines below read.
    testTransport.answer('PortalWindowShow', (key, options) => {
      drawn = text(key) ?? '';
      desktop.shown.set(key, options);
      return true;
    });
    const ended = portals.showPortalWindow(KEY, { ...bare('Hello'), width: 50, alwaysOnTop: true });
    // Nothing has been requested right after the call, since the request waits for the content.
    expect(desktop.shown.size).toBe(0);
    await expect.poll(() => portals.isOpenMap.value[KEY]).toBe(true);
    expect(drawn).toBe('Hello');
    expect(desktop.shown.get(KEY)).toMatchObject({ width: 50, alwaysOnTop: true });

    // Ending must also clear the window and drop the key from the maps, or the next show would
    // start with leftovers.
    portals.endPortalWindow(KEY, 'done');
    expect(await ended).toBe('done');
    await expect.poll(() => text()).toBe('');
    expect(portals.sizeMap.value).toEqual({});
  });

  it.each<[string, () => void]>([
    ['the main process refuses', () => testTransport.answer('PortalWindowShow', () => false)],
    [
      'the request fails',
      () =>
        testTransport.answer('PortalWindowShow', () => {
          throw new Error('gone');
        }),
    ],
  ])('ends at once when %s', async (_, prepare) => {
    prepare();
    expect(await portals.showPortalWindow(KEY, bare('Hello'))).toBe(false);
    await expect.poll(() => text()).toBe('');
  });

  it('that stays empty is never shown', async () => {
    expect(await portals.showPortalWindow(KEY, bare(null))).toBe(false);
    expect(testTransport.sentOn('PortalWindowShow')).toEqual([]);
  });

  // The limit is checked on both sides: still waiting at 2999 ms, given up at 3000 ms, and no
  // request sent in between.
  it('whose content never comes is given up after three seconds', async () => {
    vi.useFakeTimers();
    const ended = vi.fn();
    void portals.showPortalWindow(KEY, bare(<Waiting />)).then(ended);
    await vi.advanceTimersByTimeAsync(2999);
    expect(ended).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);
    expect(ended).toHaveBeenCalledWith(false);
    expect(testTransport.sentOn('PortalWindowShow')).toEqual([]);
  });

  // The second show gets false at once and leaves the first alone. The third ends the first with
  // false and takes over the window, so all three callers get an answer.
  it('keeps a second show out, unless that may replace it', async () => {
    const first = portals.showPortalWindow(KEY, bare('first'));
    expect(await portals.showPortalWindow(KEY, bare('second'))).toBe(false);
    const third = portals.showPortalWindow(KEY, { ...bare('third'), enableReopen: true });
    expect(await first).toBe(false);
    await expect.poll(() => text()).toBe('third');
    portals.endPortalWindow(KEY, true);
    expect(await third).toBe(true);
  });

  it('outlives word of the one before it', async () => {
    // The hide gets no ending back, so the test can send the first portal's ending late, by hand.
    testTransport.answer('PortalWindowHide', () => {});
    void portals.showPortalWindow(KEY, bare('first'));
    await expect.poll(() => desktop.shown.size).toBe(1);
    // Has to be read before the second show, whose request puts another record under the same key.
    const old = desktop.shown.get(KEY)?.requestId;
    portals.hidePortalWindow(KEY);
    const second = portals.showPortalWindow(KEY, { ...bare('second'), enableReopen: true });
    desktop.end(KEY, false, old);
    await expect.poll(() => text()).toBe('second');
    portals.endPortalWindow(KEY, true);
    expect(await second).toBe(true);
  });

  it('ends with its page, and nobody waits for it any longer', async () => {
    const ended = portals.showPortalWindow(KEY, bare('Hello'));
    await expect.poll(() => desktop.shown.size).toBe(1);
    root.unmount();
    expect(await ended).toBe(false);
    expect(desktop.shown.size).toBe(0);
    expect(portalWindowSignal.value).toBe(null);
  });
});

describe('a dialog', () => {
  it.each([
    ['OK', true],
    ['Cancel', false],
    ['', false],
  ])('answers a click on "%s" with %s', async (label, answer) => {
    const ended = portals.showPortalWindow(KEY, { title: 'Sure?', content: 'It will be gone.' });
    await expect.poll(() => text()).toBe('Sure?It will be gone.CancelOK');
    // This config does not set `showOverlay`, so the default applies and the body carries the
    // class until the portal ends.
    await expect.poll(() => document.body.className).toBe('portal-overlay');
    press(KEY, label);
    expect(await ended).toBe(answer);
    await expect.poll(() => document.body.className).toBe('');
  });

  it('ends with Escape in its own window', async () => {
    const ended = portals.showPortalWindow(KEY, bare('Hello'));
    await expect.poll(() => desktop.shown.size).toBe(1);
    const view = desktop.contentOf(KEY).ownerDocument.defaultView as Window;
    // The event cannot be cancelled, so `dispatchEvent` returns true and the poll compares the
    // number of shown portals. Each try sends the key again.
    const press = () => view.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));
    // The page listens a moment after the window is there.
    await expect.poll(() => press() && desktop.shown.size).toBe(0);
    expect(await ended).toBe(false);
  });

  it('has its menus in its own window, and outlives the Escape that closes one', async () => {
    const content = (
      <DropdownMenu defaultOpen>
        <DropdownMenuTrigger>View</DropdownMenuTrigger>
        <DropdownMenuContent>List</DropdownMenuContent>
      </DropdownMenu>
    );
    const ended = vi.fn();
    void portals.showPortalWindow(KEY, bare(content)).then(ended);
    await expect.poll(() => desktop.shown.size).toBe(1);
    const { ownerDocument } = desktop.contentOf(KEY);
    const menu = () => ownerDocument.querySelector('[role="menu"]');
    await expect.poll(() => menu()?.textContent).toBe('List');
    // Bubbling takes the key from the menu up to the window, where Escape would end the portal.
    // Being cancelable, the event lets a handler mark it as dealt with.
    const escapeKey = { key: 'Escape', bubbles: true, cancelable: true };
    menu()?.dispatchEvent(new KeyboardEvent('keydown', escapeKey));
    await expect.poll(menu).toBe(null);
    expect(ended).not.toHaveBeenCalled();
  });

  it('that closes with a click elsewhere forgives a short loss of focus', async () => {
    vi.useFakeTimers();
    const ended = vi.fn();
    const config = { ...bare('Hello'), hideOnClickOutside: true };
    void portals.showPortalWindow(KEY, config).then(ended);
    await expect.poll(() => desktop.shown.size).toBe(1);
    const { ownerDocument } = desktop.contentOf(KEY);
    const hasFocus = vi.spyOn(ownerDocument, 'hasFocus').mockReturnValue(true);
    const blur = () => ownerDocument.defaultView?.dispatchEvent(new Event('blur'));
    // With the focus back in the document, 100 ms pass without an end. After the second blur the
    // focus stays away, and 60 ms are enough.
    blur();
    await vi.advanceTimersByTimeAsync(100);
    expect(ended).not.toHaveBeenCalled();
    hasFocus.mockReturnValue(false);
    blur();
    await vi.advanceTimersByTimeAsync(60);
    expect(ended).toHaveBeenCalledWith(false);
  });
});

describe('a component', () => {
  const button = () => document.getElementById('show') as HTMLButtonElement;

  it('follows its portal; a kept window is ready before and stays for the next time', async () => {
    const key = 'keep-portal-window-menu';
    await mount(<Menu windowKey={key} />);
    await expect.poll(() => portalWindowMap.has(key)).toBe(true);
    const opened = portalWindowMap.get(key);
    // Both rounds must use the same window object, which the last line checks.
    for (const answer of [true, false]) {
      button().click();
      await expect.poll(() => button().textContent).toBe('open');
      desktop.end(key, answer);
      await expect.poll(() => button().textContent).toBe(`closed ${answer}`);
    }
    expect(portalWindowMap.get(key)).toBe(opened);
  });

  it('gets a new window for each use of any other key', async () => {
    await mount(<Menu windowKey="menu" />);
    // The provider was there already, so `mount` does not wait for the button.
    await expect.poll(() => button()).not.toBe(null);
    expect(portalWindowMap.has('menu')).toBe(false);
    button().click();
    await expect.poll(() => button().textContent).toBe('open');
    desktop.end('menu', true);
    // Not polled: the window has to be out of the table once the ending has been delivered.
    expect(portalWindowMap.has('menu')).toBe(false);
  });
});

// A feature set to false differs from one left out: the first gives `popup,transparent=false`, the
// second just `popup`. Equal strings give back the open window; a different one closes it and
// opens another.
it('replaces a window only when it is asked for with other features', () => {
  const opened = createPortalWindow({ windowKey: 'menu', transparent: true });
  expect(createPortalWindow({ windowKey: 'menu', transparent: true })).toBe(opened);
  expect(createPortalWindow({ windowKey: 'menu', transparent: false })).not.toBe(opened);
  expect(opened?.closed).toBe(true);
  expect(vi.mocked(window.open).mock.lastCall?.slice(1)).toEqual([
    'portal-window-menu',
    'popup,transparent=false',
  ]);
});
