/*
 * Runs the debugger in a browser, with testTransport standing in for the device service. The steps
 * build on each other: controllers connect, one is chosen, keys are subscribed, and then signals
 * are sent and the lines of the history read.
 */
import { testTransport } from '../../../../bridge/testTransport';
import '../../../kit/kit.css';
import { expect, it } from 'vitest';
import { userEvent } from 'vitest/browser';
import { makeNotification } from '../../../../common/protocol/envelope';
import { connectedDevicesSignalKey } from '../../../../common/protocol/webSocketServers';
import { render } from '../../../testing/render';
import { setSelectedDeviceId, subscribedShapeIds } from '../devices';
import { DeviceSignalDebugger } from './DeviceSignalDebugger';

it('subscribes the keys of the chosen controller and shows what they do', async () => {
  const view = render(<DeviceSignalDebugger />);
  // Sends the whole list each time, so an id that is left out counts as unplugged.
  const connect = (...ids: string[]) =>
    testTransport.emit('IpcSignalUpdated', {
      key: connectedDevicesSignalKey,
      value: Object.fromEntries(ids.map(deviceId => [deviceId, { deviceId, connectionType: 0 }])),
    });
  connect('desk', 'spare');
  const press = (name: string) => {
    const named = [...view.querySelectorAll('button')].filter(
      ({ textContent }) => textContent === name,
    );
    return userEvent.click(named[0] as HTMLElement);
  };
  const signal = (deviceId: string, shapeId: number, up: boolean) =>
    testTransport.emit(
      'WebSocketMessage',
      makeNotification('signal/data', {
        ...{ deviceId, sn: '', shapeId, up, reverse: true, timestamp_us: 0 },
      }),
    );

  await press('展开');
  await expect.poll(() => view.textContent).toContain('连接方式：0');
  await press('切换');
  await press('信号订阅');
  await press('A / B');
  expect(subscribedShapeIds.value).toEqual([0, 3]);

  // After the switch spare is the chosen controller, so this press on desk must leave no line.
  signal('desk', 0, false);
  signal('spare', 4, false);
  signal('spare', 0, true);
  await expect.poll(() => view.querySelectorAll('li')).toHaveLength(2);
  // The first 15 characters are the time in brackets and a space. The newest line comes first, and
  // A shows no direction although reverse is true.
  expect([...view.querySelectorAll('li')].map(line => line.textContent?.slice(15))).toEqual([
    '0(A) UP',
    '4(KNOB) DOWN 反转',
  ]);
  // Changing the mode empties the list. A button then counts when it is let go, so press and
  // release give one line.
  await press('按键触发');
  signal('spare', 0, false);
  signal('spare', 0, true);
  await expect.poll(() => view.querySelector('li')?.textContent).toContain('0(A) UP');
  expect(view.querySelectorAll('li')).toHaveLength(1);

  // Whoever unplugs a controller has let go of its keys when it comes back.
  const [side, chord] = [1, 27];
  signal('spare', side, false);
  connect('desk');
  connect('desk', 'spare');
  signal('spare', chord, false);
  signal('spare', chord, true);
  signal('spare', 0, false);
  signal('spare', 0, true);
  // The combination adds one line and the release of A another, to make three. Were side still
  // held, the combination would not be over and the release of A would not count.
  await expect.poll(() => view.querySelectorAll('li')).toHaveLength(3);
  // The choice lives outside the component and would outlast this test.
  setSelectedDeviceId('');
});
