/*
 * Drives the direct transport through an outage and a recovery with a real socket server: texts
 * sent while nothing answers must wait and then arrive in order after the port changes, and the
 * server's messages must reach the subscribers.
 */
import { once } from 'node:events';
import type { AddressInfo } from 'node:net';
import { afterEach, expect, test, vi } from 'vitest';
import { WebSocket, WebSocketServer } from 'ws';
import { testTransport } from '../../../bridge/testTransport';
import { makeNotification } from '../../../common/protocol/envelope';
import { webSocketProxyServerPortSignalKey } from '../../../common/protocol/webSocketServers';
import { directTransportSend, ensureDirectTransportStarted } from './directTransport';
import { messageSubscribers } from './messageSubscribers';

const PORT_WITHOUT_SERVER = 1;

/** Waits for the sockets while the reconnect delays fly by. */
const eventually = (check: () => void) =>
  expect
    .poll(
      () => {
        // Each poll moves the faked clock by 500 ms, so a delay of 1000 to 1200 ms takes two or
        // three polls.
        vi.advanceTimersByTime(500);
        check();
      },
      { interval: 5 },
    )
    .toBeUndefined();

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('a page waits for the proxy, then sends in order and hears its messages', async () => {
  vi.stubGlobal('WebSocket', WebSocket);
  // Only the timeouts are faked; the sockets' own input and output runs in real time.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const lines: string[] = [];
  vi.spyOn(console, 'info').mockImplementation(line => void lines.push(line));
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  // Each reconnect line adds three entries: the whole match, the attempt and the delay. Six
  // entries therefore mean two failed connects.
  const reconnects = () => lines.flatMap(line => /attempt=(\d) delay=(\d+)ms/.exec(line) ?? []);

  testTransport.signals.set(webSocketProxyServerPortSignalKey, PORT_WITHOUT_SERVER);
  ensureDirectTransportStarted();
  directTransportSend('first');
  directTransportSend('second');
  await eventually(() => expect(reconnects()).toHaveLength(6));
  const [, attempt, delay, , nextAttempt, nextDelay] = reconnects().map(Number);
  expect([attempt, nextAttempt]).toEqual([0, 1]);
  // 1000 ms doubled per attempt, plus up to 20 percent: 1000 to 1200, then 2000 to 2400.
  expect(delay).toBeGreaterThanOrEqual(1000);
  expect(delay).toBeLessThanOrEqual(1200);
  expect(nextDelay).toBeGreaterThanOrEqual(2000);
  expect(nextDelay).toBeLessThanOrEqual(2400);

  const proxy = new WebSocketServer({ host: '127.0.0.1', port: 0 });
  await once(proxy, 'listening');
  const received: string[] = [];
  const notification = makeNotification('signal/data', {});
  proxy.on('connection', page => {
    page.on('message', data => received.push(String(data)));
    // The first is no JSON, the second no message envelope; only the third may reach `deliver`.
    for (const text of ['{', '{}', JSON.stringify(notification)]) page.send(text);
  });
  const { port } = proxy.address() as AddressInfo;
  // The next reconnect reads this port.
  testTransport.emit('IpcSignalUpdated', { key: webSocketProxyServerPortSignalKey, value: port });
  const deliver = vi.fn();
  messageSubscribers.add(deliver);

  await eventually(() => expect(received).toEqual(['first', 'second']));
  await eventually(() => expect(deliver.mock.calls).toEqual([[notification]]));
  expect(lines.filter(line => line.includes('messages wait'))).toHaveLength(1);
  for (const page of proxy.clients) page.terminate();
  proxy.close();
});
