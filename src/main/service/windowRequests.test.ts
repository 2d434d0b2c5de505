import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import type { FileSyncValue } from '../../common/fileSyncValue';
import {
  appLanguageChangeType,
  colorPickUpdateColorType,
} from '../../common/protocol/deviceServiceTexts';
import { makeRequest } from '../../common/protocol/envelope';
import { WebSocketErrorCode } from '../../common/protocol/errors';
import { userConfigSaveFileName, userConfigSignalKey } from '../../common/userConfig';
import { allHandled, type HubFixture, startHub } from '../hub/hubFixture';
import { createManagedColorPickWindow } from '../picker/life/createWindow';
import { hideManagedColorPickWindow } from '../picker/life/hideWindow';
import { showManagedColorPickWindow } from '../picker/life/showWindow';
import { forwardManagedColorPickUpdate } from '../picker/page/colorUpdates';
import { getSignal } from '../shell/sharedValues';
import { flushSignalFiles, loadFileSignal, setupIpcSignals } from '../shell/signalStore';
import { setupWebSocketColorPickUpdateSync } from './colorSync';
import { setupWebSocketJavaLanguageSync } from './languageSync';
import { setupWebSocketWindowManagement } from './windowRequests';

vi.mock('../picker/life/createWindow', () => ({
  createManagedColorPickWindow: vi.fn(() => ({ windowId: 7, created: true })),
}));
vi.mock('../picker/life/showWindow', () => ({
  showManagedColorPickWindow: vi.fn(async () => ({ shown: true })),
}));
vi.mock('../picker/life/hideWindow', () => ({
  hideManagedColorPickWindow: vi.fn(() => ({ hidden: true })),
  destroyManagedColorPickWindow: vi.fn(() => ({ destroyed: true })),
}));
vi.mock('../picker/page/colorUpdates', () => ({ forwardManagedColorPickUpdate: vi.fn() }));

let hub: HubFixture;

beforeAll(async () => {
  hub = await startHub();
  setupWebSocketWindowManagement();
  setupWebSocketJavaLanguageSync();
  setupWebSocketColorPickUpdateSync();
});
beforeEach(() => {
  vi.clearAllMocks();
});
afterEach(() => hub.closeConnections());

const windowType = 'color-pick';

test('the window manager answers the four window requests', async () => {
  const device = await hub.register('knob-1');
  const create = (data?: { applicationKey?: 'udm'; windowMode?: 'resident' }) =>
    device.request('window/create', { windowType, data });
  expect(await create({ applicationKey: 'udm', windowMode: 'resident' })).toEqual({
    windowId: 7,
    created: true,
  });
  await create({ applicationKey: 'udm' });
  await create();
  expect(vi.mocked(createManagedColorPickWindow).mock.calls).toEqual([
    ['knob-1', { application: 'udm', windowMode: 'resident' }],
    ['knob-1'],
    ['knob-1'],
  ]);

  const data = { windowMode: 'resident', autoShow: true } as const;
  expect(await device.request('window/show', { windowId: 7, windowType, data })).toEqual({
    shown: true,
  });
  expect(showManagedColorPickWindow).toHaveBeenCalledWith('knob-1', 7, { data });
  expect(await device.request('window/hide', { windowId: 7 })).toEqual({ hidden: true });
  expect(await device.request('window/destroy', { windowId: 7 })).toEqual({ destroyed: true });
});

test('a failure goes to the device that asked, a success to the device that is named', async () => {
  const [asking, named] = [await hub.register('knob-1'), await hub.register('knob-2')];
  await expect(
    asking.request('window/hide', { windowId: 7, deviceId: 'knob-3' }),
  ).rejects.toMatchObject({
    code: WebSocketErrorCode.DeviceNotConnected,
    message: expect.stringContaining('knob-3'),
  });
  expect(hideManagedColorPickWindow).not.toHaveBeenCalled();

  vi.mocked(showManagedColorPickWindow).mockRejectedValueOnce(new Error('no window 8'));
  await expect(
    asking.request('window/show', { windowId: 8, windowType, deviceId: 'knob-2' }),
  ).rejects.toMatchObject({ code: WebSocketErrorCode.InvalidParams, message: 'no window 8' });

  asking.send(makeRequest('window/hide', { windowId: 7, deviceId: 'knob-2' }, 'for knob-2'));
  expect(await named.waitFor(({ id }) => id === 'for knob-2')).toMatchObject({
    type: 'response',
    result: { hidden: true },
  });
});

test('an answer follows a controller that has registered under another id since it asked', async () => {
  const device = await hub.register('knob-4');
  let finish = () => {};
  vi.mocked(showManagedColorPickWindow).mockReturnValueOnce(
    new Promise(resolve => {
      finish = () => resolve({ shown: true });
    }),
  );
  const shown = device.request('window/show', { windowId: 7, windowType });
  await device.request('device/update-info', { deviceId: 'knob-5' });
  finish();
  expect(await shown).toEqual({ shown: true });
});

test('a colour of the host application goes to the window of the device that sent it', async () => {
  const device = await hub.register('knob-1');
  const update = (data: unknown) =>
    device.notify('window/java-notification', {
      deviceId: 'another',
      windowId: 7,
      type: colorPickUpdateColorType,
      data,
    });
  update({ x: 1.5 });
  update({ x: 3, y: null, more: 1 });
  await allHandled(device);
  expect(vi.mocked(forwardManagedColorPickUpdate).mock.calls).toEqual([
    ['knob-1', 7, { x: 3, y: null }],
  ]);
});

test('the language of the device service becomes a user setting, beside those of a page', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'language-'));
  Object.assign(hub.desktop.app.folders, { perUser: folder });
  setupIpcSignals();
  const { page } = hub.desktop.windows.create({ width: 100, height: 100 });
  const config = () => getSignal(userConfigSignalKey)?.value as FileSyncValue;
  const configure = (content: unknown, before?: unknown) =>
    page.request(
      'IpcSignalSet',
      userConfigSignalKey,
      { ...config(), content },
      { ...config(), content: before },
    );
  const device = await hub.register('knob-1');
  const tell = async (...locales: string[]) => {
    for (const locale of locales) {
      device.notify('app/java-notification', {
        deviceId: 'knob-1',
        type: appLanguageChangeType,
        data: { languageCode: 1, locale },
      });
    }
    await allHandled(device);
  };
  await loadFileSignal(userConfigSignalKey, { saveFileName: userConfigSaveFileName });
  await configure({ view: 'card', language: 'en' });
  await tell('zh_TW_#Hant');
  await expect.poll(() => config().content).toEqual({ view: 'card', language: 'zh-Hant-TW' });
  await tell(' zh_CN ', '  ');
  await expect.poll(() => config().content).toEqual({ view: 'card', language: 'zh-CN' });
  await tell('fr');
  // The page has not heard of that yet.
  const known = { view: 'card', language: 'zh-CN' };
  await configure({ ...known, view: 'list' }, known);
  await flushSignalFiles();
  expect(config().content).toEqual({ view: 'list', language: 'fr' });

  await rm(folder, { recursive: true });
  await writeFile(folder, 'no folder any more');
  await tell('de');
  await expect.poll(() => hub.logLines.join()).toContain('language could not be stored');
  await rm(folder);
});
