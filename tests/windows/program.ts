import assert from 'node:assert/strict';
import { mkdtempSync, readFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { it } from 'node:test';
import {
  WEB_SOCKET_AUTH_LINE_START,
  WEB_SOCKET_PORT_LINE_START,
  WebSocketRequestMethod,
} from '../../src/common/protocol/deviceServiceTexts';
import { createRecordingDesktop } from '../../src/desktop/recording/createRecordingDesktop';
import {
  app,
  type BrowserWindow,
  playElectron,
  sendFromPage,
} from '../../src/desktop/recording/electronStandIn';
import {
  getForegroundWindow,
  setForegroundWindow,
} from '../../src/desktop/windows/systemLibraries';
import { connectController } from '../device-service/connectController';
import { giveRealWindow, type RealWindow } from './chromiumWindow';
import { openWindow } from './testWindows';

// The whole main process on Windows, with all but Electron. Run by scripts/testOnWine.mjs.

const folder = mkdtempSync(join(tmpdir(), 'program-'));
const system = createRecordingDesktop({ os: 'win32' });
playElectron(system);
app.setPath('appData', folder);
// process.versions is read-only, so a plain assignment would throw in a module.
Object.defineProperty(process, 'versions', { value: { ...process.versions, electron: '1.0.0' } });
Object.assign(process, { getSystemVersion: () => '10.0.22631' });
const realWindows = new Map<number, RealWindow>();
// Keyed by the id that WindowCreate answers with, so that the test finds the real window behind
// its picker.
app.on('browser-window-created', (_event, window: BrowserWindow) => {
  realWindows.set(window.id, giveRealWindow(window));
});
// The recorded clock moves on by 10 at each tick of 10 ms; nothing else here advances it.
setInterval(() => system.clock.advance(10), 10);

it('starts, tells its port and token, and shows a picker to the device service', async () => {
  const lines: string[] = [];
  // One write may hold several lines: 'a\nb\n' adds 'a' and 'b'. Returning true tells the writer
  // that it need not wait.
  process.stdout.write = text => {
    lines.push(...String(text).trim().split('\n'));
    return true;
  };
  await import('../../src/main/index');
  const find = (start: string) => lines.find(line => line.startsWith(start))?.slice(start.length);
  while (!find(WEB_SOCKET_AUTH_LINE_START)) await new Promise(resolve => setTimeout(resolve, 20));
  assert.equal(lines.length, 2);

  const deviceId = 'controller';
  const port = Number(find(WEB_SOCKET_PORT_LINE_START));
  const token = String(find(WEB_SOCKET_AUTH_LINE_START));
  const service = await connectController({ port, token }, { deviceId });
  const window = { windowType: 'color-pick', deviceId } as const;
  const { windowId } = await service.request(WebSocketRequestMethod.WindowCreate, window);
  const { page, isVisible } = system.windows.byId(windowId) ?? assert.fail('no window');
  // Not awaited yet: the page has to answer two configurations first, and the loop below could not
  // run while this line waited.
  const shown = service.request(WebSocketRequestMethod.WindowShow, {
    ...window,
    windowId,
    data: { windowMode: 'temporary' },
  });
  for (const revision of [0, 1]) {
    await page.next('ColorPickConfigChanged');
    sendFromPage.oneWay(page, 'ColorPickConfigApplied', [revision]);
  }
  assert.deepEqual(await shown, { shown: true });
  assert(isVisible());

  const painting = openWindow({ x: 0, y: 0, width: 500, height: 400 });
  setForegroundWindow(painting);
  const edit = (isEditing: boolean) =>
    sendFromPage.oneWay(page, 'ColorPickWindowSetFocusable', [isEditing]);
  const real = realWindows.get(windowId) ?? assert.fail('no real window');
  // With hasNext the window hands the front to the next visible one by itself. Without it the
  // front stays where it is, and the program has to give it back to the painting window. No check
  // waits, so each change must be complete when the call returns.
  for (const hasNext of [true, false]) {
    real.hasNext = hasNext;
    edit(true);
    assert(real.hasKeyboard);
    edit(false);
    assert.equal(getForegroundWindow(), painting);
  }

  for (const content of [[], ['written at once'], ['still waiting']]) {
    const value = { saveFileName: 'colors', content, isLoaded: true };
    await sendFromPage.request(page, 'IpcSignalSet', ['file.colors', value]);
  }
  // The file is read right after this call with no await between, so the last content must be on
  // the disk by the time it returns.
  app.endSession();
  const colors = readFileSync(join(folder, '.mv-tmp', 'colors.json'), 'utf8');
  assert.deepEqual(JSON.parse(colors), ['still waiting']);

  while (!app.hasExited) await new Promise(resolve => setTimeout(resolve, 20));
  const log = readFileSync(join(folder, 'Morvane Console', 'morvane-electron.log'), 'utf8');
  assert.match(log, /Application ready/);
  assert.doesNotMatch(log, /\[error\]/);
});
