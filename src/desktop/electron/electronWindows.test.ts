import { beforeEach, describe, expect, it, vi } from 'vitest';
import type { DesktopWindow, OperatingSystem } from '../desktop';
import { createRecordingDesktop, type RecordingDesktop } from '../recording/createRecordingDesktop';
import type { BrowserWindow } from '../recording/electronStandIn';
import { onElectron } from '../recording/onElectron';
import type { RecordedWindow } from '../recording/recordedWindow';
import type { ElectronWindow } from './electronWindow';
import { toBrowserWindowOptions } from './windowOptions';

vi.mock('electron', () => import('../recording/electronStandIn'));

const SIZE = { width: 200, height: 300 };
let system: RecordingDesktop;
let desktop: ReturnType<typeof onElectron>;

function start(os: OperatingSystem) {
  system = createRecordingDesktop({ os });
  desktop = onElectron(system);
}
beforeEach(() => start('win32'));

/** What the user's hands are on, and what Electron sees. */
const recorded = (window: DesktopWindow) => system.windows.byId(window.id) as RecordedWindow;
const native = (window: DesktopWindow) =>
  (window as ElectronWindow).native as unknown as BrowserWindow;

const turn = () => system.clock.advance(20);

describe('a window', () => {
  it('tells of our moves after the call, and of the user’s with their end on Windows', async () => {
    for (const os of ['win32', 'darwin'] as const) {
      start(os);
      const window = desktop.windows.create({ ...SIZE, x: 0, y: 0 });
      const seen: string[] = [];
      window.on('move', () => seen.push(`move ${window.getBounds().x}`));
      window.on('willMove', ({ x }) => seen.push(`will move ${x}`));
      window.on('moveEnded', () => seen.push('end'));

      window.setBounds({ ...SIZE, x: 10.4, y: 0 });
      window.setBounds({ ...SIZE, x: 20, y: 0 });
      expect(seen).toEqual([]);
      await turn();
      expect(seen.splice(0)).toEqual(['move 20', 'move 20']);

      const drag = recorded(window).grab();
      drag.moveTo({ x: 50, y: 0 });
      drag.drop();
      await turn();
      expect(seen).toEqual(['will move 50', 'move 50', ...(os === 'win32' ? ['end'] : [])]);
    }
  });

  it.each([1, 1.25, 1.5])(
    'follows the hand on Windows in its own size, also when it cannot have the focus, at a scale of %s',
    scaleFactor => {
      const bounds = { x: 0, y: 0, width: 1920, height: 1080 };
      system = createRecordingDesktop({ os: 'win32', displays: [{ bounds, scaleFactor }] });
      desktop = onElectron(system);
      const window = desktop.windows.create({ ...SIZE, x: 0, y: 0, focusable: false });
      const drag = recorded(window).grab();
      for (let x = 1; x < 40; x++) {
        drag.moveTo({ x, y: 2 * x });
        const place = window.getBounds();
        expect(Math.abs(place.x - x)).toBeLessThanOrEqual(1);
        expect(Math.abs(place.width - SIZE.width)).toBeLessThanOrEqual(2);
      }
      drag.drop();
    },
  );

  it('says that it closes while its page lives, whoever closes it', async () => {
    for (const close of [
      (window: DesktopWindow) => window.close(),
      (window: DesktopWindow) => native(window).close(),
    ]) {
      const window = desktop.windows.create(SIZE);
      const seen: string[] = [];
      const note = (event: string) => () => seen.push(`${event} ${window.page.isDestroyed()}`);
      window.on('closing', note('closing'));
      window.page.on('destroyed', note('page'));
      window.on('closed', note('closed'));
      close(window);
      window.close();
      expect(window.isClosing()).toBe(true);
      expect(window.isDestroyed()).toBe(false);
      await turn();
      expect(seen).toEqual(['closing false', 'page true', 'closed true']);
      expect(desktop.windows.all()).toEqual([]);
    }
  });

  it('is gone at once when it is destroyed, also for a page that has a word for it', async () => {
    const window = desktop.windows.create(SIZE);
    const closing = vi.fn();
    const closed = vi.fn();
    window.on('closing', closing);
    window.on('move', closing);
    window.on('closed', closed);
    window.setBounds({ ...SIZE, x: 1, y: 1 });
    window.close();
    window.destroy();
    window.destroy();
    expect(desktop.windows.byId(window.id)).toBeUndefined();
    window.page.send('Greeting');
    await turn();
    expect(closing).not.toHaveBeenCalled();
    expect(closed).toHaveBeenCalledOnce();
  });

  it('stays visible on macOS while others cover it', async () => {
    start('darwin');
    const window = desktop.windows.create({ ...SIZE, show: false });
    const hidden = vi.fn();
    window.on('hide', hidden);
    window.showInactive();
    recorded(window).hide();
    native(window).emit('hide');
    await turn();
    expect(window.isVisible()).toBe(true);
    expect(hidden).not.toHaveBeenCalled();
    window.hide();
    expect(window.isVisible()).toBe(false);
    await turn();
    expect(hidden).toHaveBeenCalledOnce();
  });

  it('takes the focus from nobody when it may have it, or may not any more', () => {
    for (const os of ['win32', 'darwin'] as const) {
      start(os);
      const [other, window] = [1, 2].map(() =>
        desktop.windows.create({ ...SIZE, alwaysOnTop: true, focusable: false }),
      ) as [DesktopWindow, DesktopWindow];
      for (const focusable of [false, true, true, false]) {
        window.setFocusable(focusable);
        expect(desktop.windows.focused(), `${os}: ${focusable}`).toBeUndefined();
      }
      recorded(other).comeToFront();
      window.setFocusable(true);
      expect(desktop.windows.focused()).toBe(other);
      window.focus();
      window.setFocusable(false);
      expect(window.isFocused()).toBe(false);
    }
  });

  it('lies above the taskbar of Windows when it is kept on top', () => {
    for (const [os, level] of [
      ['win32', 'screen-saver'],
      ['darwin', 'floating'],
    ] as const) {
      start(os);
      const window = desktop.windows.create(SIZE);
      window.setAlwaysOnTop(true);
      expect(recorded(window).state.level).toBe(level);
    }
  });

  it('passes messages of Windows on to all who listen', async () => {
    const window = desktop.windows.create(SIZE);
    const first = vi.fn();
    const second = vi.fn();
    const stop = window.onWindowMessage(0x8001, first);
    window.onWindowMessage(0x8001, second);
    native(window).receiveMessage(0x8001, Buffer.from([1, 0, 0, 0]), Buffer.alloc(8, 255));
    await turn();
    expect(first.mock.calls).toEqual([[1n, 2n ** 64n - 1n]]);
    stop();
    native(window).receiveMessage(0x8001, Buffer.alloc(8), Buffer.alloc(8));
    await turn();
    expect(first).toHaveBeenCalledOnce();
    expect(second).toHaveBeenCalledTimes(2);
  });

  it('gets no option that nobody has chosen, since Electron would take it for "no"', () => {
    const { webPreferences, ...options } = toBrowserWindowOptions(
      { ...SIZE, frame: undefined, x: 5, resizable: false },
      'preload.cjs',
    );
    expect(options).toEqual({ ...SIZE, show: false, resizable: false });
    expect(webPreferences).toMatchObject({ sandbox: true, contextIsolation: true });
    expect(Object.values(webPreferences ?? {})).not.toContain(undefined);
  });
});

describe('a page', () => {
  it('can be loaded again as soon as it is lost, and hears nothing in between', async () => {
    const { page, id } = desktop.windows.create(SIZE);
    const other = system.windows.byId(id)?.page as RecordedWindow['page'];
    const seen: string[] = [];
    page.on('loadingStarted', () => seen.push('starts'));
    page.on('loaded', () => {
      seen.push('loaded');
      page.send('Greeting', seen.length);
    });
    page.on('lost', reason => {
      seen.push(reason);
      page.reload();
      expect(page.isLoading()).toBe(true);
    });
    page.load({ page: 'picker', query: { windowId: '7' } });
    expect(await other.next('Greeting')).toEqual([2]);

    other.lose('oom');
    page.send('Greeting', 'nobody is there');
    expect(await other.next('Greeting')).toEqual([5]);
    expect(seen).toEqual(['starts', 'loaded', 'oom', 'starts', 'loaded']);
    expect(other.address).toEqual({ page: 'picker', query: { windowId: '7' } });
  });

  it('stays as it is when a link leads elsewhere', async () => {
    const window = desktop.windows.create(SIZE);
    window.page.load({ page: 'picker' });
    await system.clock.advance(100);
    const starts = vi.fn();
    window.page.on('loadingStarted', starts);
    expect(() =>
      native(window).webContents.followForeignLink('https://elsewhere.example/'),
    ).toThrow('may not go to https://elsewhere.example/');
    await turn();
    expect(window.page.isLoading()).toBe(false);
    expect(starts).not.toHaveBeenCalled();
  });

  it('opens only what it may, and its opener knows the window before it can speak', async () => {
    const { page, id } = desktop.windows.create(SIZE);
    const opener = system.windows.byId(id)?.page as RecordedWindow['page'];
    const opened: [DesktopWindow, string][] = [];
    page.on('windowOpened', (...event) => opened.push(event));
    expect(() => opener.openWindow('menu', { page: 'portal' })).toThrow('may not open "menu"');

    page.setWindowOpenHandler(({ frameName, address }) =>
      address?.page === 'portal' && frameName === 'menu' ? { ...SIZE, show: false } : undefined,
    );
    expect(() => opener.openWindow('menu')).toThrow('may not open');
    opener.openWindow('menu', { page: 'portal' });
    expect(opened).toEqual([[desktop.windows.all()[1], 'menu']]);
    expect(opened[0]?.[0].isVisible()).toBe(false);
  });

  it('gets an answer to every question', async () => {
    const { id } = desktop.windows.create(SIZE);
    const page = system.windows.byId(id)?.page as RecordedWindow['page'];
    const fail = () => {
      throw new Error('no such colour');
    };
    desktop.messages.onRequest('Ask', (sender, value) => [sender.id, value]);
    desktop.messages.onRequest('Fail', async () => fail());
    desktop.messages.onSync('Ask', (_sender, value) => value);
    desktop.messages.onSync('Fail', fail);
    expect(await page.request('Ask', 5)).toEqual([page.id, 5]);
    await expect(page.request('Fail')).rejects.toThrow(/^no such colour$/);
    expect(page.sendSync('Ask', 5)).toBe(5);
    expect(() => page.sendSync('Fail')).toThrow(/^no such colour$/);
    expect(() => desktop.messages.onSync('Ask', fail)).toThrow('has a handler already');
  });

  it('is scrolled the way that the wheel turns', () => {
    const window = desktop.windows.create(SIZE);
    const held = { control: true, shift: false, alt: false, meta: false };
    window.page.sendWheel({ x: 5, y: 6 }, 0, 100, held);
    expect(native(window).webContents.inputEvents).toMatchObject([
      { type: 'mouseWheel', x: 5, y: 6, deltaY: -100, modifiers: ['control'] },
    ]);
  });
});
