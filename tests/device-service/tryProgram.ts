import { WebSocketRequestMethod } from '../../src/common/protocol/deviceServiceTexts';
import { connectController } from './connectController';
import { startProgram } from './startProgram';

/** Proves that the built program starts, lets a device service in and opens a window. */

const deviceId = 'trial-controller';

const program = await startProgram();
console.log(`The program listens on port ${program.port}.`);

const service = await connectController(program, { deviceId });
console.log('It has let the device service in.');

const { windowId } = await service.request(WebSocketRequestMethod.WindowCreate, {
  windowType: 'color-pick',
  deviceId,
});
const { shown } = await service.request(WebSocketRequestMethod.WindowShow, {
  windowId,
  windowType: 'color-pick',
  deviceId,
  data: { windowMode: 'temporary' },
});
if (!shown) throw new Error('The picker was not shown.');
console.log(`Picker window ${windowId} is open.`);

await program.stop();
if ((await program.stopped) !== 0) throw new Error('The program did not end well.');
console.log('It has ended well.');
