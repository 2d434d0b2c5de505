/*
 * Drives `DeviceSignalSync` through the test transport: lists of clients and devices go in as
 * signals, and the requests written to the socket are parsed back and compared. The device stores
 * outlive a single test, so every test ends by emptying the lists and the record of what was sent.
 */
import { afterEach, expect, it } from 'vitest';
import { testTransport } from '../../../bridge/testTransport';
import {
  connectedDevicesSignalKey,
  webSocketClientsSignalKey,
} from '../../../common/protocol/webSocketServers';
import { render } from '../../testing/render';
import { setSubscribedShapeIds } from '../keys/devices';
import { DeviceSignalSync } from './DeviceSignalSync';

interface Request {
  id: string;
  method: string;
  params: { deviceId: string; shapeIds: number[] };
}

/** Each as "id", or "id model connection". */
function connect(...devices: string[]): void {
  // "50 501 second" gives device 50, model 501 and connection "second"; with "knob" alone, model
  // and connection stay undefined.
  const all = devices.map(device => device.split(' '));
  const clients = all.map(([deviceId, , from]) => ({ deviceId, from, handshake: true }));
  const records = all.map(([deviceId, model]) => [deviceId, { deviceId, model }]);
  const tell = (key: string, value: unknown) =>
    testTransport.emit('IpcSignalUpdated', { key, value });
  // Both signals carry whole lists, not additions, so `connect()` without arguments takes every
  // device away.
  tell(webSocketClientsSignalKey, clients);
  tell(connectedDevicesSignalKey, Object.fromEntries(records));
}

const readRequests = () =>
  testTransport.sentOn('WebSocketSend').map(([text]) => JSON.parse(text) as Request);
/** "knob: 3, 4" for each request so far. */
const asked = () =>
  readRequests().map(({ params: { deviceId, shapeIds } }) =>
    shapeIds.length > 9 ? `${deviceId}: all` : `${deviceId}: ${shapeIds.join(', ')}`,
  );

afterEach(() => {
  // Devices go first, so that anything sent on account of their leaving is forgotten too.
  connect();
  testTransport.forgetSent();
});

it('asks for the keys of the current controller once, and again when it comes back', async () => {
  render(<DeviceSignalSync />);
  expect(asked()).toEqual([]);
  connect('knob');
  await expect.poll(asked).toEqual(['knob: all']);
  setSubscribedShapeIds('knob', [4, 3, 4]);
  setSubscribedShapeIds('knob', [3, 4]);
  // [4, 3, 4] goes out sorted and without its duplicate; [3, 4] then comes to the same keys and
  // sends nothing.
  expect(asked().slice(1)).toEqual(['knob: 3, 4']);
  // Losing the controller clears what was asked last, so its return brings the full request again.
  connect();
  connect('knob');
  expect(asked().at(-1)).toBe('knob: all');
});

it('asks again when the controller tells its model or has another connection, and for no later one', async () => {
  render(<DeviceSignalSync />);
  const counts = () =>
    readRequests().map(({ params: { deviceId, shapeIds } }) => [deviceId, shapeIds.length]);
  connect('50');
  await expect.poll(counts).toEqual([['50', 167]]);
  connect('50 501');
  connect('50 501 second');
  // Device 50 stays the current one when 7 joins, so the two requests expected below come from the
  // model and from the new connection.
  connect('50 501 second', '7 501 third');
  expect(counts().slice(1)).toEqual([
    ['50', 250],
    ['50', 250],
  ]);
});

it('asks for the same keys again after a refusal', async () => {
  render(<DeviceSignalSync />);
  connect('pad');
  setSubscribedShapeIds('pad', [7]);
  const { id, method } = readRequests().at(-1) as Request;
  expect(method).toBe('signal/subscribe');
  const before = asked().length;
  testTransport.emit('WebSocketMessage', {
    type: 'error',
    id,
    error: { code: -1, message: 'Not now' },
  } as never);
  // The refusal is handled asynchronously. Until then each attempt is dropped as a repeat, and the
  // first one after it goes out.
  await expect
    .poll(() => {
      setSubscribedShapeIds('pad', [7]);
      return asked().slice(before);
    })
    .toEqual(['pad: 7']);
});
