import { once } from 'node:events';
import { afterEach, beforeAll, expect, test } from 'vitest';
import { WebSocket } from 'ws';
import { makeNotification, makeRequest, makeResponse } from '../../common/protocol/envelope';
import { webSocketProxyServerPortSignalKey } from '../../common/protocol/webSocketServers';
import { type HubFixture, startHub } from '../hub/hubFixture';
import { getSignal } from '../shell/sharedValues';
import { setupDirectProxyServer } from './directProxy';

const PAGE_ORIGIN = 'http://127.0.0.1:4711';
let hub: HubFixture;

beforeAll(async () => {
  hub = await startHub();
  await setupDirectProxyServer(PAGE_ORIGIN);
});

afterEach(() => hub.closeConnections());

function connectPage(headers: Record<string, string>): WebSocket {
  const port = getSignal(webSocketProxyServerPortSignalKey)?.value;
  return new WebSocket(`ws://127.0.0.1:${port}`, { headers });
}

test.each([
  ['another program', {}],
  ['a web page', { Origin: 'https://example.com' }],
  ['a page of another local server', { Origin: 'http://127.0.0.1:4712' }],
])('the page proxy lets %s in nowhere', async (_name, headers) => {
  const [error] = await once(connectPage(headers), 'error').catch(error => [error]);
  expect(error.message).toContain('401');
});

test('our own pages exchange texts with the device as they were written', async () => {
  const page = connectPage({ Origin: PAGE_ORIGIN });
  await once(page, 'open');
  const device = await hub.register('knob-1');
  const next = async (socket: WebSocket) => String((await once(socket, 'message'))[0]);

  const request = makeRequest('window/hide', { windowId: 1 }, 'r1');
  const requestText = JSON.stringify(request, null, 1);
  const heardByPage = next(page);
  device.sendText(requestText);
  expect(await heardByPage).toBe(requestText);

  const answerText = JSON.stringify(makeResponse('r1', { hidden: true }), null, 1);
  const heardByDevice = next(device.socket);
  page.send(answerText);
  expect(await heardByDevice).toBe(answerText);

  const refusal = next(page);
  page.send(JSON.stringify(makeNotification('signal/data', {})));
  page.send(JSON.stringify(makeRequest('signal/subscribe', {}, 'r2')));
  expect(JSON.parse(await refusal)).toMatchObject({ id: 'r2', type: 'error' });
  page.terminate();
});
