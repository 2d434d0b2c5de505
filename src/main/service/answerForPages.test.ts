import { expect, test } from 'vitest';
import { makeRequest, makeResponse } from '../../common/protocol/envelope';
import { allHandled, startHub } from '../hub/hubFixture';
import { addTestPicker } from '../input/pickerFixture';
import { setupWebSocketServerProxy } from './pageBridge';

test('a request for a picker is answered, whatever its page is doing', async () => {
  const hub = await startHub();
  setupWebSocketServerProxy();
  const { clock } = hub.desktop;
  const { window, windowId } = addTestPicker(hub.desktop, { x: 0, y: 0, width: 10, height: 10 });
  const { page } = window;
  page.load({ page: 'picker' });
  const device = await hub.register('knob-1');
  const ask = async (id: string, ofWindow = windowId) => {
    const params = { deviceId: 'knob-1', windowId: ofWindow, type: 'x' };
    device.send(makeRequest('window/java-request', params, id));
    await allHandled(device);
  };
  const expectAnswer = async (wanted: string, type: string) =>
    expect(await device.waitFor(({ id }) => id === wanted)).toMatchObject({ type });

  await ask('of nobody', windowId + 1);
  await expectAnswer('of nobody', 'error');
  await ask('early');
  await expectAnswer('early', 'error');

  await clock.advance(100);
  await page.request('WebSocketSubscribe');
  await ask('heard');
  page.sendOneWay('WebSocketSend', JSON.stringify(makeResponse('heard', { type: 'x' })));
  await expectAnswer('heard', 'response');

  await ask('on its way');
  page.lose();
  await expectAnswer('on its way', 'error');
  await ask('of the next page');
  await expectAnswer('of the next page', 'error');

  page.reload();
  await clock.advance(100);
  await page.request('WebSocketSubscribe');
  await ask('hanging');
  await clock.advance(15_000);
  await expectAnswer('hanging', 'error');
  await hub.closeConnections();
});
