import { once } from 'node:events';
import { afterEach, beforeAll, expect, test } from 'vitest';
import {
  makeErrorResponse,
  makeNotification,
  makeRequest,
  makeResponse,
  type WebSocketMessage,
} from '../../common/protocol/envelope';
import { WebSocketErrorCode } from '../../common/protocol/errors';
import type { RecordedPage } from '../../desktop/recording/recordedPage';
import { allHandled, type HubFixture, startHub } from '../hub/hubFixture';
import { setupIpcBridge } from './pageBridge';

let hub: HubFixture;

beforeAll(async () => {
  hub = await startHub();
  setupIpcBridge();
});

afterEach(() => hub.closeConnections());

async function openPage({ subscribe = true } = {}): Promise<RecordedPage> {
  const { page } = hub.desktop.windows.create({ width: 10, height: 10 });
  page.load({ page: 'picker' });
  await hub.desktop.clock.advance(100);
  if (subscribe) await page.request('WebSocketSubscribe');
  return page;
}

const messagesOf = (page: RecordedPage) =>
  page.received<[WebSocketMessage]>('WebSocketMessage').map(([message]) => message);

const javaRequest = (deviceId: string, id?: string) =>
  makeRequest('window/java-request', { deviceId, windowId: 1, type: 'color-pick/config' }, id);

test('a request reaches every page, and the first answer goes back as it was written', async () => {
  const pages = [await openPage(), await openPage()] as const;
  await pages[0].request('WebSocketSubscribe');
  const device = await hub.register('knob-1');
  const request = javaRequest('knob-1');
  device.send(request);
  await allHandled(device);
  for (const page of pages) expect(messagesOf(page)).toEqual([request]);

  const received = once(device.socket, 'message');
  const answer = JSON.stringify(makeResponse(request.id, { type: 'x' }), null, 2);
  pages[1].sendOneWay('WebSocketSend', answer);
  pages[0].sendOneWay('WebSocketSend', answer);
  expect(String((await received)[0])).toBe(answer);
  expect(hub.logLines.at(-1)).toContain(`no forwarded request for response id=${request.id}`);

  pages[0].sendOneWay('WebSocketUnsubscribe');
  device.notify('app/java-notification', { deviceId: 'knob-1', type: 'x' });
  await allHandled(device);
  expect(messagesOf(pages[1])).toHaveLength(2);
  expect(messagesOf(pages[0])).toHaveLength(1);
});

test('an answer finds the device that asked, for a minute, also under a new id', async () => {
  const page = await openPage();
  const device = await hub.register('knob-2');
  const answer = (id: string) =>
    page.sendOneWay(
      'WebSocketSend',
      JSON.stringify(makeErrorResponse(id, { code: 1, message: '' })),
    );

  device.send(javaRequest('knob-2', 'moved'));
  await device.request('device/update-info', { deviceId: 'knob-3' });
  answer('moved');
  expect(await device.waitFor(({ id }) => id === 'moved')).toMatchObject({ type: 'error' });

  // An id that returns starts its minute anew.
  device.send(javaRequest('knob-3', 'late'));
  await allHandled(device);
  await hub.desktop.clock.advance(40_000);
  device.send(javaRequest('knob-3', 'late'));
  await allHandled(device);
  await hub.desktop.clock.advance(40_000);
  answer('late');
  expect(await device.waitFor(({ id }) => id === 'late')).toMatchObject({ type: 'error' });

  device.send(javaRequest('knob-3', 'too late'));
  await allHandled(device);
  await hub.desktop.clock.advance(60_000);
  answer('too late');
  expect(hub.logLines.at(-1)).toContain('no forwarded request for response id=too late');
});

test('what cannot be delivered is refused to its sender alone, notifications are dropped', async () => {
  const [sender, other] = [await openPage({ subscribe: false }), await openPage()];
  const send = (message: unknown) => sender.sendOneWay('WebSocketSend', JSON.stringify(message));
  send(makeRequest('signal/subscribe', { shapeIds: [] }, 'r1'));
  send(makeRequest('signal/subscribe', { deviceId: 'away', shapeIds: [] }, 'r2'));
  const code = WebSocketErrorCode.DeviceNotConnected;
  expect(messagesOf(sender)).toMatchObject([
    { id: 'r1', type: 'error', error: { code, message: 'Missing params.deviceId' } },
    { id: 'r2', type: 'error', error: { code, message: 'Device not connected: away' } },
  ]);
  expect(messagesOf(other)).toEqual([]);

  hub.logLines.length = 0;
  const drop = (type: string) =>
    send(makeNotification('window/electron-notification', { deviceId: 'away', type }));
  drop('a');
  drop('a');
  drop('b');
  await hub.desktop.clock.advance(4999);
  drop('a');
  expect(hub.logLines).toHaveLength(2);
  await hub.desktop.clock.advance(1);
  drop('a');
  expect(hub.logLines).toHaveLength(3);
});
