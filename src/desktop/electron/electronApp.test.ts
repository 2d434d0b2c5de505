/*
 * Tests quitting, the menu and page serving against a recording module that replaces `electron`.
 * Its `app`, `Menu` and `protocol` are shared by the tests, so each test reads back there what the
 * code under test has done.
 */
import { EventEmitter } from 'node:events';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeEach, expect, it, vi } from 'vitest';
import { app, Menu, protocol } from '../recording/electronStandIn';
import { createElectronApp } from './electronApp';
import { PAGES_ADDRESS, servePages } from './pageScheme';

vi.mock('electron', () => import('../recording/electronStandIn'));

const folder = mkdtempSync(join(tmpdir(), 'electron-app-'));
// Each `createElectronApp` adds listeners to the one shared `app`; an earlier instance would
// otherwise answer the events of later tests too.
beforeEach(() => void app.removeAllListeners());
afterAll(() => rmSync(folder, { recursive: true }));

it.each([
  [
    'the system asks for it',
    () => {
      const event = { preventDefault: vi.fn() };
      app.emit('before-quit', event);
      expect(event.preventDefault).toHaveBeenCalledOnce();
    },
  ],
  [
    'a user of Windows logs off',
    () => {
      // Two windows, because each one reports the end of the session: `SIGTERM` is emitted twice,
      // yet the program may end only once.
      const windows = [new EventEmitter(), new EventEmitter()];
      for (const window of windows) app.emit('browser-window-created', {}, window);
      for (const window of windows) window.emit('session-end');
    },
  ],
])('ends once, and on its own way, when %s', (_when, ask) => {
  // Plain Node.js lacks this function, and `createElectronApp` calls it while building its result.
  Object.assign(process, { getSystemVersion: () => '10.0.22631' });
  const desktopApp = createElectronApp(() => {});
  const beforeQuit = vi.fn();
  desktopApp.on('beforeQuit', beforeQuit);
  // Quits twice on purpose: the second call must return early, or `beforeQuit` would be heard
  // twice.
  const signal = vi.fn(() => {
    desktopApp.quit();
    desktopApp.quit();
  });
  // `process.emit` only runs listeners and sends no real signal. With `once`, a second emission no
  // longer reaches this one.
  process.once('SIGTERM', signal);
  ask();
  expect(signal).toHaveBeenCalledOnce();
  expect(beforeQuit).toHaveBeenCalledOnce();
  expect(app.hasExited).toBe(true);
});

it('leaves a user no shortcuts of the menu but those for editing texts', () => {
  Object.assign(process, { getSystemVersion: () => '10.0.22631' });
  const menu = [
    { role: 'fileMenu' as const },
    { role: 'editMenu' as const },
    { label: 'View', submenu: [{ role: 'toggleDevTools' as const }] },
  ];
  createElectronApp(() => {}).setMenu(menu);
  expect(Menu.shown).toEqual([{ role: 'editMenu' }]);
  // The variable is read when the app is created, so a new one is needed to see the whole menu.
  vi.stubEnv('MORVANE_DEVELOPMENT', '1');
  createElectronApp(() => {}).setMenu(menu);
  vi.unstubAllEnvs();
  expect(Menu.shown).toEqual(menu);
});

it('serves the built pages and nothing beside them', async () => {
  mkdirSync(join(folder, 'pages'));
  writeFileSync(join(folder, 'pages', 'module.wasm'), 'code');
  writeFileSync(join(folder, 'secret.json'), '{}');
  servePages(join(folder, 'pages'));
  const ask = (url: string) => protocol.serve?.({ url });

  // The query must not become part of the file name.
  const answer = await ask(`${PAGES_ADDRESS}module.wasm?version=2`);
  expect(answer?.headers.get('Content-Type')).toBe('application/wasm');
  expect(await answer?.text()).toBe('code');
  // `%2F` keeps `..` from being resolved while the URL is parsed, so the handler itself has to
  // refuse it. `secret.json` does exist, so its 404 does not come from a missing file.
  for (const url of [
    `${PAGES_ADDRESS}..%2Fsecret.json`,
    `${PAGES_ADDRESS}other.js`,
    'morvane://elsewhere/module.wasm',
  ]) {
    expect((await ask(url))?.status, url).toBe(404);
  }
});
