/*
 * Runs the device server over real sockets and checks what a connection may do at each stage:
 * before the handshake, after it and once registered. One hub serves all tests, so each uses
 * device ids of its own and its connections are closed after it. Effects are read from answers,
 * published signals, message subscribers and log lines. Since the server handles the frames of a
 * connection in order, a later answered request proves that earlier frames are done with, which
 * spares the tests any waiting by time.
 */
import { createServer } from 'node:net';
import { afterEach, beforeAll, expect, test } from 'vitest';
import { makeRequest, type WebSocketMessage } from '../../common/protocol/envelope';
import { WebSocketErrorCode } from '../../common/protocol/errors';
import {
  connectedDevicesSignalKey,
  type WebSocketClientInfo,
  webSocketClientsSignalKey,
  webSocketServerDefaultPort,
  webSocketServerPortSignalKey,
  webSocketTrafficLogHeartbeatEnabledSignalKey,
} from '../../common/protocol/webSocketServers';
import { getSignal, setSignalValue } from '../shell/sharedValues';
import { subscribeWebSocketServerMessage, subscribeWebSocketServerRequest } from './deviceMessages';
import { allHandled, type HubFixture, startHub } from './hubFixture';
import { isWebSocketServerDeviceRegistered, sendWebSocketServerNotification } from './sendToDevice';

let hub: HubFixture;
const published = (key: string) => getSignal(key)?.value;

beforeAll(async () => {
  // The preferred port is taken, if not by this server then by another program.
  const other = createServer();
  await new Promise<void>(resolve => {
    other.once('error', () => resolve());
    other.listen(webSocketServerDefaultPort, '0.0.0.0', resolve);
  });
  hub = await startHub();
  // Closed only now: had the port become free before the hub started, the hub would have got it,
  // and the first test expects another one.
  other.close();
});

afterEach(() => hub.closeConnections());

test('tells port and token on standard output, on another port when the preferred one is taken', () => {
  // The anchors also prove that nothing else is written between or around the two lines, which
  // another program has to parse.
  expect(hub.outputText).toMatch(/^wsPort=\d+\nwsAuth=[0-9a-f]{32}\$\n$/);
  expect(hub.outputText).toContain(`=${hub.port}\n`);
  expect(hub.port).not.toBe(webSocketServerDefaultPort);
  expect(published(webSocketServerPortSignalKey)).toBe(hub.port);
});

const envelope = { id: 'm1', timestamp: 1 };
const showParams = { windowId: 3, windowType: 'color-pick' };

// Each row holds a name, the frame, the expected code, the message and the id of the answer. A
// frame given as a string is sent as it stands, an object as JSON. A row without an id expects one
// made up by the server.
test.each([
  ['text that is not JSON', '{', WebSocketErrorCode.ParseError, /./],
  ['a list', '[]', WebSocketErrorCode.InvalidRequest, 'Invalid request: not a message envelope'],
  ['null', 'null', WebSocketErrorCode.InvalidRequest, /not a message envelope/],
  ['a bare id', { id: 'm1' }, WebSocketErrorCode.InvalidRequest, /not a message envelope/, 'm1'],
  [
    'an unknown request method',
    { ...envelope, type: 'request', method: 'window/dance' },
    WebSocketErrorCode.MethodNotFound,
    'Method not found: window/dance',
    'm1',
  ],
  [
    'an unknown notification method',
    { ...envelope, type: 'notification', method: 'heartbeat/ping', params: {} },
    WebSocketErrorCode.MethodNotFound,
    'Method not found: heartbeat/ping',
    'm1',
  ],
  [
    'a request with wrong parameters',
    { ...envelope, type: 'request', method: 'window/show', params: { ...showParams, windowId: 0 } },
    WebSocketErrorCode.InvalidParams,
    /^Invalid params \(window\/show\): params\.windowId: /,
    'm1',
  ],
  [
    'a notification with wrong parameters',
    { ...envelope, type: 'notification', method: 'signal/data', params: { deviceId: 'd' } },
    WebSocketErrorCode.InvalidParams,
    /^Invalid params \(signal\/data\): params\.sn: /,
    'm1',
  ],
  [
    'a good request before the handshake',
    { ...envelope, type: 'request', method: 'window/show', params: showParams },
    WebSocketErrorCode.HandshakeRequired,
    'Handshake required, call handshake/init first',
    'm1',
  ],
])('refuses %s', async (_name, frame, code, message, id?: string) => {
  const connection = await hub.connect();
  connection.sendText(typeof frame === 'string' ? frame : JSON.stringify(frame));
  const answer = await connection.waitFor(({ type }) => type === 'error');
  expect(answer).toMatchObject({ error: { code, message: expect.stringMatching(message) } });
  // A made-up id is a UUID: 32 hex digits and 4 hyphens, 36 characters.
  if (id) expect(answer.id).toBe(id);
  else expect(answer.id).toMatch(/^[0-9a-f-]{36}$/);
});

test('takes 64 KB from a connection without a handshake, also in frames that never end', async () => {
  // 100,000 characters in one frame exceed the limit of 65,536 bytes at once.
  const long = 'x'.repeat(100_000);
  const stranger = await hub.connect();
  stranger.sendText(long);
  await stranger.closed;

  const slow = await hub.connect();
  let isClosed = false;
  void slow.closed.then(() => {
    isClosed = true;
  });
  // With `fin: false` the message never completes, so no message handler sees it and only the
  // count of raw bytes can stop it. At 1000 characters a frame, the limit is passed after some 66
  // of them.
  while (!isClosed) {
    slow.socket.send('x'.repeat(1000), { fin: false });
    // Gives the event loop a turn. Without it the loop would never let the close event in, and so
    // never end.
    await new Promise(setImmediate);
  }

  // The same long text is welcome as a model name, because it is sent after the handshake, when
  // bytes are no longer counted.
  const device = await hub.register('knob-0', { model: long });
  await allHandled(device);
});

test('has room for a hundred strangers, whom no controller has to give way to', async () => {
  const device = await hub.register('knob-0');
  const strangers = [];
  // Counts from 0 to 100, so 101 strangers come. The last of them finds 100 others besides the
  // oldest, which is the moment when the oldest is cut off. The registered device came before them
  // all and still stays.
  for (let count = 0; count <= 100; count++) strangers.push(await hub.connect());
  await strangers[0]?.closed;
  await Promise.all([device, ...strangers.slice(1)].map(allHandled));
});

test('leads a connection from the token to a registered controller', async () => {
  const heard: string[] = [];
  const unsubscribe = subscribeWebSocketServerMessage((message, deviceKey) => {
    heard.push(`${deviceKey} ${message.type}`);
  });
  const connection = await hub.connect();
  const signal = {
    deviceId: 'knob-1',
    sn: 's',
    shapeId: 15,
    up: false,
    reverse: true,
    timestamp_us: 5,
  };
  const handshake = (token: string) =>
    connection.request('handshake/init', { version: '1', pid: 7, token });

  expect(await connection.request('heartbeat/ping', {})).toEqual({});
  // A connection without a device is published too, under a provisional key. That key must not
  // pass for a registered device.
  const [stranger] = published(webSocketClientsSignalKey) as [WebSocketClientInfo];
  expect(isWebSocketServerDeviceRegistered(stranger.deviceId)).toBe(false);
  connection.notify('signal/data', signal);
  // Changes the first digit only, so that this token has the right length and form. The other two
  // are one character short and empty.
  const wrongToken = hub.token.replace(/^./, digit => (digit === '0' ? '1' : '0'));
  for (const token of [wrongToken, hub.token.slice(1), '']) {
    await expect(handshake(token)).rejects.toMatchObject({
      code: WebSocketErrorCode.HandshakeRequired,
    });
  }
  await expect(
    connection.request('device/update-info', { deviceId: 'knob-1' }),
  ).rejects.toMatchObject({ code: WebSocketErrorCode.HandshakeRequired });
  // After three refusals the same connection still gets in with the right token: a wrong one does
  // not close it.
  expect(await handshake(hub.token)).toEqual({ version: '3.2.1', pid: 4242 });

  connection.notify('signal/data', signal);
  await expect(
    connection.request('signal/subscribe', { deviceId: 'knob-1', shapeIds: [] }),
  ).rejects.toMatchObject({ code: WebSocketErrorCode.DeviceNotRegistered });
  await expect(connection.request('device/update-info', { deviceId: '' })).rejects.toMatchObject({
    code: WebSocketErrorCode.InvalidParams,
  });
  // Both signals so far were dropped without an answer, one before the handshake and one before
  // registration. The requests sent after them have been answered, so nothing can still be on its
  // way.
  expect(heard).toEqual([]);

  await connection.request('device/update-info', { deviceId: 'knob-1', model: 'K' });
  expect(published(connectedDevicesSignalKey)).toEqual({
    'knob-1': { deviceId: 'knob-1', model: 'K' },
  });
  expect(published(webSocketClientsSignalKey)).toMatchObject([
    { handshake: true, deviceId: 'knob-1' },
  ]);
  connection.notify('signal/data', signal);
  // A notification gets no answer. This request, sent after it, does, and so shows that the signal
  // has been handled.
  await connection.request('heartbeat/ping', {});
  expect(heard).toEqual(['knob-1 notification']);
  unsubscribe();

  await connection.close();
  // The server learns of the close later than the client, hence the polling.
  await expect.poll(() => published(connectedDevicesSignalKey)).toEqual({});
  expect(published(webSocketClientsSignalKey)).toEqual([]);
});

test('a newer connection takes a controller over, with all that was known of it', async () => {
  const first = await hub.register('knob-2', { model: 'K', sn: '77' });
  const second = await hub.register('knob-2', { model: null });
  await first.closed;
  await allHandled(second);
  // What the new connection tells wins, even a null: `model` goes from 'K' to null, while `sn`,
  // which it does not mention, stays '77'.
  expect(published(connectedDevicesSignalKey)).toEqual({
    'knob-2': { deviceId: 'knob-2', model: null, sn: '77' },
  });
  expect(sendWebSocketServerNotification('knob-2', 'window/electron-notification', {})).toBe(true);
  await second.waitFor(({ type }) => type === 'notification');
});

test('controllers are told in the order in which they have come, whatever their ids', async () => {
  // The ids look like integers on purpose. A plain object would list '7' before '50', whatever the
  // order of insertion. The second registration of '50' must not move it behind '7' either.
  const connections = [await hub.register('50'), await hub.register('7')];
  connections.push(await hub.register('50'));
  const clients = published(webSocketClientsSignalKey) as WebSocketClientInfo[];
  expect(clients.map(({ deviceId }) => deviceId)).toEqual(['50', '7']);
  for (const connection of connections) await connection.close();
});

test('a listener that throws keeps no message from the others', async () => {
  const heard: WebSocketMessage[] = [];
  // The broken listener subscribes first, so that it runs before the one that has to hear the
  // message.
  const unsubscribes = [
    subscribeWebSocketServerMessage(() => {
      throw new Error('broken listener');
    }),
    subscribeWebSocketServerRequest(request => heard.push(request)),
  ];
  const connection = await hub.register('knob-3');
  const params = { deviceId: 'knob-3', shapeIds: [1] };
  // The field `extra` is unknown to the protocol. Listeners must get the message as it was parsed
  // from the text, not a copy reduced to the known fields.
  const request = makeRequest('signal/subscribe', { ...params, extra: 'kept' });
  connection.send(request);
  await allHandled(connection);
  // One request only: those for handshake, registration and heartbeat are answered by the server
  // itself and reach no subscriber. For the same reason the broken listener has failed just once.
  expect(heard).toEqual([request]);
  expect(hub.logLines.filter(line => line.includes('broken listener'))).toHaveLength(1);
  for (const unsubscribe of unsubscribes) unsubscribe();
});

test('the log shows traffic without the token, and heartbeats only on demand', async () => {
  // Emptied in place, because the logger spies go on pushing into this very array.
  hub.logLines.length = 0;
  const connection = await hub.register('knob-4');
  await connection.request('heartbeat/ping', {});
  sendWebSocketServerNotification('knob-4', 'window/electron-notification', {
    type: 'color-pick/drag-outside',
  });
  sendWebSocketServerNotification('knob-4', 'window/electron-notification', {
    type: 'color-pick/mouse-in',
  });
  // A device service that errs may send the token anywhere.
  connection.send(makeRequest(`handshake/${hub.token}`, { token: hub.token }));
  await allHandled(connection);
  // A function, so that each check reads the log as it is by then.
  const text = () => hub.logLines.join('\n');
  expect(text()).toContain('handshake/init');
  expect(text()).toContain('Method not found');
  expect(text()).toContain('color-pick/mouse-in');
  expect(text()).not.toContain('color-pick/drag-outside');
  expect(text()).not.toContain('heartbeat');
  // Looks for the 32 hex digits without the closing `$`, so a token logged without its end would
  // be found as well.
  expect(text()).not.toContain(hub.token.slice(0, 32));

  setSignalValue(webSocketTrafficLogHeartbeatEnabledSignalKey, true);
  await connection.request('heartbeat/ping', {});
  expect(text()).toContain('heartbeat/ping from knob-4');
  // The signal outlives this test, so it is set back for whatever runs after it.
  setSignalValue(webSocketTrafficLogHeartbeatEnabledSignalKey, false);
});
