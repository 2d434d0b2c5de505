import { afterEach, expect, it } from 'vitest';
import { testTransport } from '../../../bridge/testTransport';
import { connectedDevicesSignalKey } from '../../../common/protocol/webSocketServers';
import { render } from '../../testing/render';
import { setSubscribedShapeIds } from '../keys/devices';
import { DeviceSignalSync } from './DeviceSignalSync';

interface Request {
  id: string;
  method: string;
  params: { deviceId: string; shapeIds: number[] };
}

const connect = (...ids: string[]) =>
  testTransport.emit('IpcSignalUpdated', {
    key: connectedDevicesSignalKey,
    value: Object.fromEntries(ids.map(deviceId => [deviceId, { deviceId }])),
  });

const readRequests = () =>
  testTransport.sentOn('WebSocketSend').map(([text]) => JSON.parse(text) as Request);
/** "knob: 3, 4" for each request so far. */
const asked = () =>
  readRequests().map(({ params: { deviceId, shapeIds } }) =>
    shapeIds.length > 9 ? `${deviceId}: all` : `${deviceId}: ${shapeIds.join(', ')}`,
  );

afterEach(() => {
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
  expect(asked().slice(1)).toEqual(['knob: 3, 4']);
  connect();
  connect('knob');
  expect(asked().at(-1)).toBe('knob: all');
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
  await expect
    .poll(() => {
      setSubscribedShapeIds('pad', [7]);
      return asked().slice(before);
    })
    .toEqual(['pad: 7']);
});
