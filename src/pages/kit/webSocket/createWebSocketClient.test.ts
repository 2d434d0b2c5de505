/*
 * Runs the client against a fake transport: `arrive` plays the other side, `lastSent` reads back
 * what went out, and ids tie the two together. The cases cover matching answers to requests,
 * timeouts, fan-out to several clients, remounting and checked responses. Time is faked, so the
 * default timeout passes without waiting.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { testTransport } from '../../../bridge/testTransport';
import {
  makeErrorResponse,
  makeNotification,
  makeRequest,
  makeResponse,
  type WebSocketMessage,
} from '../../../common/protocol/envelope';
import { createWebSocketClient, type WebSocketClientOptions } from './createWebSocketClient';

beforeEach(() => {
  vi.useFakeTimers();
  for (const level of ['debug', 'info', 'error'] as const) {
    vi.spyOn(console, level).mockImplementation(() => {});
  }
});
afterEach(() => {
  vi.useRealTimers();
});

const arrive = (message: WebSocketMessage) => testTransport.emit('WebSocketMessage', message);
const lastSent = (): WebSocketMessage =>
  JSON.parse(testTransport.sentOn('WebSocketSend').at(-1)?.[0] ?? 'null');

function mount(options: WebSocketClientOptions = {}) {
  const { client, attach } = createWebSocketClient(() => options);
  return { ...client, attach, detach: attach() };
}

const params = { deviceId: 'knob', shapeIds: [1] };
const result = { subscribed: [1], alreadySubscribed: [] };

test('a request is settled by its own answer alone', async () => {
  // Both clients hear every answer; the second has no request with that id and must leave it
  // alone.
  const page = [mount(), mount()] as const;
  const subscribe = () => page[0].sendRequest('signal/subscribe', params);
  const rejection = (promise: Promise<unknown>) => promise.catch(error => error);

  const good = subscribe();
  expect(lastSent()).toMatchObject({ type: 'request', method: 'signal/subscribe', params });
  // An answer with a foreign id leaves the request open; the next one settles it, and parsing
  // drops the extra `more` field.
  arrive(makeResponse('another', {}));
  arrive(makeResponse(lastSent().id, { ...result, more: true }));
  expect(await good).toEqual(result);

  const refused = rejection(subscribe());
  arrive(makeErrorResponse(lastSent().id, { code: -32004, message: 'gone' }));
  expect(await refused).toMatchObject({ name: 'WebSocketRpcError', code: -32004, message: 'gone' });

  const wrong = rejection(subscribe());
  // `subscribed` has to be a list, so parsing fails and the request rejects instead of resolving
  // with a wrong shape.
  arrive(makeResponse(lastSent().id, { subscribed: 'all' }));
  expect(await wrong).toMatchObject({ name: 'ZodError' });
  for (const { detach } of page) detach();
});

test('a request without an answer fails after its time, and a late answer changes nothing', async () => {
  const onMessage = vi.fn();
  const { sendRequest, detach } = mount({ onMessage });
  const failures: string[] = [];
  const send = (options?: { timeoutMs: number }) => {
    sendRequest('signal/subscribe', params, options).catch(error => failures.push(error.message));
    return lastSent().id;
  };
  const id = send();
  // Zero is a real timeout and does not fall back to the default, so this request fails at the
  // first tick.
  const impatientId = send({ timeoutMs: 0 });
  await vi.advanceTimersByTimeAsync(1);
  expect(failures).toEqual([`WebSocket RPC request timeout: signal/subscribe (id=${impatientId})`]);
  // 1 + 29,998 = 29,999 ms: one short of the default 30,000, so the first request is still open.
  await vi.advanceTimersByTimeAsync(29_998);
  expect(failures).toHaveLength(1);
  await vi.advanceTimersByTimeAsync(1);
  expect(failures[1]).toBe(`WebSocket RPC request timeout: signal/subscribe (id=${id})`);
  // The request is no longer pending by now, yet `onMessage` still hears the late answer.
  arrive(makeResponse(id, result));
  expect(onMessage).toHaveBeenCalledOnce();
  detach();
});

test('every client hears what the protocol knows, whatever another client does with it', () => {
  const heard: string[] = [];
  // Mounted first, so its handler throws before the second client gets the same notification.
  const broken = mount({
    onNotification: () => {
      throw new Error('broken handler');
    },
  });
  const client = mount({
    onNotification: ({ method }) => heard.push(`notification ${method}`),
    onRequest: ({ method }, { deviceId }) => heard.push(`request ${method} ${deviceId}`),
    onMessage: ({ id }) => heard.push(`message ${id}`),
  });
  const signal = { ...params, sn: '', shapeId: 1, up: true, reverse: false, timestamp_us: 1 };
  arrive(makeNotification('signal/data', signal, '1'));
  arrive(makeNotification('signal/unknown', signal, '2'));
  arrive(makeRequest('window/hide', { windowId: 1, deviceId: 'knob' }, '3'));
  // Without a device id `onRequest` stays silent and only `onMessage` hears it.
  arrive(makeRequest('window/hide', { windowId: 1 }, '4'));
  expect(heard).toEqual([
    'notification signal/data',
    'message 1',
    'message 2',
    'request window/hide knob',
    'message 3',
    'message 4',
  ]);
  broken.detach();
  client.detach();
});

test('requests outlive a remount within one task, but not the end of their owner', async () => {
  const { sendRequest, attach, detach } = mount();
  const kept = sendRequest('signal/subscribe', params);
  const { id } = lastSent();
  detach();
  // Attached again before the microtask queued by `detach` runs; the await below lets it run and
  // find the client attached.
  const detachAgain = attach();
  await Promise.resolve();
  arrive(makeResponse(id, result));
  expect(await kept).toEqual(result);

  const lost = sendRequest('signal/subscribe', params);
  detachAgain();
  await expect(lost).rejects.toThrow('unmounted');
  // A rejected request must not leave its 30-second timer running.
  expect(vi.getTimerCount()).toBe(0);
});

test('an answer that breaks its promise is not sent', () => {
  const { sendResponse, detach } = mount();
  // Clears what was sent before, so that the empty list below speaks for this call alone.
  testTransport.forgetSent();
  expect(() => sendResponse('1', 'window/java-request', { type: '' })).toThrow();
  expect(testTransport.sentOn('WebSocketSend')).toEqual([]);
  detach();
});
