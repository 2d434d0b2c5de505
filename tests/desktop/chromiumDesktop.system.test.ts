/*
 * Tries the desktop with a real Chromium: messages between pages and the main process, input,
 * clipboard, windows, and recovery after processes are killed. One desktop serves nearly all
 * tests, which open windows of their own in it. Page code is passed as text to `desktop.run`,
 * whose result is what the code evaluates to, with promises awaited. Listeners are set before the
 * step that causes their event, as an event that came earlier would be missed and the test would
 * hang.
 */
import { execFileSync } from 'node:child_process';
import { kill } from 'node:process';
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import type { DesktopWindow } from '../../src/desktop/desktop';
import { systemClock } from '../../src/desktop/systemClock';
import { startTestDesktop, type TestDesktop } from './startTestDesktop';

/**
 * Bytes 1 to 3 of a PNG file, after the first byte of its signature; hence `subarray(1, 4)` in the
 * tests.
 */
const PNG = new TextEncoder().encode('PNG');
let desktop: TestDesktop;
const heard: unknown[][] = [];

beforeAll(async () => {
  // Before the start, so that the desktop has to do without an X display.
  delete process.env.DISPLAY;
  desktop = await startTestDesktop();
  desktop.messages.onRequest('Echo', async (sender, ...args) => ({ sender: sender.id, args }));
  // Both kinds of message go into one list, so that their order among each other shows.
  desktop.messages.onOneWay('Say', (_page, ...args) => void heard.push(args));
  desktop.messages.onSync('SaySync', (_page, ...args) => void heard.push(args));
});

beforeEach(() => {
  heard.length = 0;
});

afterAll(() => desktop.end());

const once = (window: DesktopWindow, event: 'closed' | 'closing') =>
  new Promise<void>(resolve => window.on(event, resolve));

test('a page asks and is answered, with bytes and missing arguments', async () => {
  const { page } = await desktop.openPicker();
  desktop.messages.onSync('EchoSync', (_sender, ...args) => args);
  desktop.messages.onRequest('Fail', () => {
    throw new Error('no such colour');
  });

  // Source text, which the page evaluates to its own values. The missing array item has to arrive
  // as undefined; for the key `b`, `toEqual` makes no difference between undefined and absent.
  const args = `[1, undefined, { a: 'ü', b: undefined, bytes: new Uint8Array([0, 200, 255]) }]`;
  const arrived = [1, undefined, { a: 'ü', bytes: new Uint8Array([0, 200, 255]) }];
  expect(await desktop.run(page, `desktopTransport.request('Echo', ${args})`)).toEqual({
    sender: page.id,
    args: arrived,
  });
  expect(await desktop.run(page, `desktopTransport.sendSync('EchoSync', ${args})`)).toEqual(
    arrived,
  );
  for (const [call, message] of [
    [`request('Fail', [])`, 'no such colour'],
    [`request('Nobody', [])`, 'Nothing handles Nobody'],
    [`sendSync('Nobody', [])`, 'Nothing handles Nobody'],
  ]) {
    await expect(desktop.run(page, `desktopTransport.${call}`)).rejects.toThrow(message);
  }
});

test('messages arrive once and in order, also when a synchronous call follows a long one', async () => {
  const { page } = await desktop.openPicker();
  // Each round sends three numbers, round 2 for example 6, 7 and 8, the last one synchronously. In
  // rounds 0, 5, 10 and 15 the first message carries a million characters, and the short ones
  // after it must not overtake it.
  await desktop.run(
    page,
    `for (let round = 0; round < 20; round += 1) {
      desktopTransport.send('Say', [3 * round, 'x'.repeat(round % 5 === 0 ? 1_000_000 : 10)]);
      desktopTransport.send('Say', [3 * round + 1]);
      desktopTransport.sendSync('SaySync', [3 * round + 2]);
    }`,
  );
  expect(heard.map(([number]) => number)).toEqual(Array.from({ length: 60 }, (_, index) => index));
});

test('a reloaded page is new to itself, but not to the main process', async () => {
  const { page } = await desktop.openPicker();
  // A mark that lives only in the page's globals: it is gone after the reload, while the page's id
  // stays the same.
  await desktop.run(page, 'void (globalThis.isOld = true)');
  const loaded = new Promise<void>(resolve => page.on('loaded', resolve));
  page.reload();
  await loaded;
  expect(await desktop.run(page, 'globalThis.isOld')).toBeUndefined();
  expect(await desktop.run(page, `desktopTransport.request('Echo', [])`)).toMatchObject({
    sender: page.id,
  });
});

test('a page turns with a wheel that it never felt, and its workers draw with WebGL', async () => {
  const { page } = await desktop.openPicker();
  // The closing 0 lets this call return at once with the listener in place; the promise itself is
  // awaited by the later run of `wheel`.
  await desktop.run(
    page,
    `globalThis.wheel = new Promise(resolve => {
      addEventListener('wheel', event => {
        resolve([event.clientX, event.clientY, event.deltaY, event.shiftKey, event.altKey]);
      });
    });
    0`,
  );
  const held = { control: false, shift: false, alt: true, meta: false };
  page.sendWheel({ x: 50, y: 60 }, 0, -30, held);
  expect(await desktop.run(page, 'wheel')).toEqual([50, 60, -30, false, true]);

  // Code for the worker; JSON.stringify makes it a string literal inside the page's code.
  const worker = `postMessage(new OffscreenCanvas(8, 8).getContext('webgl2') !== null)`;
  expect(
    await desktop.run(
      page,
      `new Promise(resolve => {
        const address = URL.createObjectURL(new Blob([${JSON.stringify(worker)}]));
        new Worker(address).onmessage = ({ data }) => resolve(data);
      })`,
    ),
  ).toBe(true);
});

test('a picture comes from the clipboard as PNG', async () => {
  const { page } = await desktop.openPicker();
  expect(await desktop.clipboard.readImage()).toBeUndefined();
  await desktop.run(
    page,
    `(async () => {
      const canvas = new OffscreenCanvas(8, 8);
      canvas.getContext('2d').fillRect(0, 0, 8, 8);
      const picture = new ClipboardItem({ 'image/png': await canvas.convertToBlob() });
      await navigator.clipboard.write([picture]);
    })()`,
  );
  expect((await desktop.clipboard.readImage())?.subarray(1, 4)).toEqual(PNG);
});

test('pages stay among themselves', async () => {
  const { page } = await desktop.openPicker();
  await desktop.run(page, `void (location.href = 'http://127.0.0.1:9/elsewhere')`);
  await expect.poll(() => desktop.logged.join()).toContain('may not go to');
  expect(await desktop.run(page, 'document.title')).toBe('Test page');

  const address = await desktop.run(page, 'location.href');
  // Only the origin, without the rest of the page's address: files asked for there by name are not
  // found.
  const publicPart = new URL('/', String(address)).href;
  for (const path of ['picker.html', 'socket', '../package.json']) {
    expect((await fetch(publicPart + path)).status).toBe(404);
  }

  const logged = new Promise(resolve =>
    desktop.messages.onLog((_page, _level, text) => resolve(text)),
  );
  // The page logs its address without the query, and what arrives has also lost everything before
  // the file name.
  await desktop.run(page, `desktopTransport.log('error', 'at ' + location.href.split('?')[0])`);
  expect(await logged).toBe('at picker.html');
});

test('a page opens windows that its window allows, and reaches into them', async () => {
  const opener = await desktop.openPicker();
  const open = `const child = open('portal.html?windowKey=menu', 'portal-menu', 'width=50');`;
  // Without a handler, the page gets no window.
  expect(await desktop.run(opener.page, `${open} child === null`)).toBe(true);

  opener.page.setWindowOpenHandler(({ frameName, address, features }) => {
    expect([frameName, address?.page, address?.query, features]).toEqual([
      'portal-menu',
      'portal',
      { windowKey: 'menu' },
      'width=50',
    ]);
    return { width: 120, height: 90, show: false };
  });
  const opened = new Promise<DesktopWindow>(resolve => {
    opener.page.on('windowOpened', window => window.page.on('loaded', () => resolve(window)));
  });
  // The opener looks every 5 ms until the child's panel exists and its width is 120, the handler's
  // size rather than the 50 asked for.
  const childSize = await desktop.run(
    opener.page,
    `globalThis.child = open('portal.html?windowKey=menu', 'portal-menu', 'width=50');
    new Promise(resolve => {
      const look = () => {
        const panel = child.document.querySelector('.panel');
        if (panel && child.innerWidth === 120) resolve([child.innerWidth, child.innerHeight]);
        else setTimeout(look, 5);
      };
      look();
    })`,
  );
  expect(childSize).toEqual([120, 90]);
  const child = await opened;
  expect(await desktop.run(child.page, 'opener !== null')).toBe(true);

  const closed = once(child, 'closed');
  await desktop.run(opener.page, 'child.close()');
  await closed;
  expect(child.isDestroyed()).toBe(true);
});

/** One that ends by itself meanwhile is no failure. */
function killAll(type?: string): void {
  for (const process of chromiumProcesses(type)) {
    try {
      kill(process, 'SIGKILL');
    } catch (error) {
      // ESRCH means that there is no such process any more.
      if ((error as NodeJS.ErrnoException).code !== 'ESRCH') throw error;
    }
  }
}

/** Page processes have the type "renderer", Chromium itself has none. */
function chromiumProcesses(type?: string): number[] {
  // Finds the processes by the folder in their arguments. Without a type, only lines without
  // `--type=` are left, as the match is undefined, too. A line such as `812 chromium
  // --type=utility` gives 812, since parsing stops after the digits.
  return execFileSync('ps', ['-eo', 'pid,args'], { encoding: 'utf8' })
    .split('\n')
    .filter(line => line.includes(desktop.userDataFolder))
    .filter(line => /--type=(\S+)/.exec(line)?.[1] === type)
    .map(line => Number.parseInt(line, 10));
}

test('pages whose processes end are lost until they reload, and new windows still open', async () => {
  const { page } = await desktop.openPicker();
  const lost = new Promise(resolve => page.on('lost', resolve));
  killAll('renderer');
  expect(await lost).toBe('crashed');

  const loaded = new Promise<void>(resolve => page.on('loaded', resolve));
  page.reload();
  await loaded;
  expect(await desktop.run(page, '1 + 1')).toBe(2);
  const windows = [await desktop.openPicker(), await desktop.openPicker()];
  expect(await desktop.run((windows[1] as DesktopWindow).page, '1 + 1')).toBe(2);
});

test.each([
  ['a killed Chromium', undefined],
  ['a Chromium without its network process', 'utility'],
])('%s starts again, and its windows are the same once their pages reload', async (_, type) => {
  const window = await desktop.openPicker();
  const { page } = window;
  page.setWindowOpenHandler(() => ({ width: 120, height: 90 }));
  const opened = new Promise<DesktopWindow>(resolve => page.on('windowOpened', resolve));
  await desktop.run(page, `void open('portal.html', 'portal-menu', 'width=50')`);
  const childClosed = once(await opened, 'closed');
  // Listens for the load only once the page is lost, so that an earlier load cannot pass for the
  // one after the restart.
  const loaded = new Promise<void>(resolve => {
    page.on('lost', () => {
      page.on('loaded', resolve);
      page.reload();
    });
  });

  killAll(type);
  await loaded;
  // The window that the page had opened is closed, not restored.
  await childClosed;
  expect(desktop.logged.join()).toContain('Chromium has ended by itself');
  expect(await desktop.run(page, 'innerWidth')).toBe(300);
  expect((await page.capture()).subarray(1, 4)).toEqual(PNG);

  const next = await desktop.openPicker();
  expect(await desktop.run(next.page, '1 + 1')).toBe(2);
});

test('a Chromium that keeps ending gives up its windows, until the next one is asked for', async () => {
  // A slow machine must not spread the losses over more than a minute.
  vi.spyOn(systemClock, 'monotonic').mockReturnValue(0);
  const window = await desktop.openPicker();
  let isClosed = false;
  window.on('closed', () => {
    isClosed = true;
  });
  // Kills Chromium again and again until the window is given up. The pause lets pending events in,
  // without which `closed` could never be heard.
  while (!isClosed) {
    killAll();
    await new Promise(setImmediate);
  }
  const next = await desktop.openPicker();
  expect(await desktop.run(next.page, '1 + 1')).toBe(2);
});

// Has a desktop of its own, since the shared one is ended by afterAll. The end comes right after
// the window is asked for, with nothing awaited between.
test('a program that ends while a window opens calls that no fault', async () => {
  const ending = await startTestDesktop();
  ending.windows.create({ width: 300, height: 200, frame: false, show: false });
  await ending.end();
  expect(ending.logged).toEqual([]);
});
