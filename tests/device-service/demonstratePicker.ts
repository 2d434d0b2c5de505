import { setTimeout } from 'node:timers/promises';
import {
  colorPickMorvaneOperateType,
  colorPickMouseInType,
  HSV_BAR_COLOR_WHEEL,
  HSV_RING_COLOR_WHEEL,
  WebSocketNotificationMethod,
  WebSocketRequestMethod,
} from '../../src/common/protocol/deviceServiceTexts';
import type { ColorPickMorvaneOperateData } from '../../src/common/protocol/pickerMessages';
import { connectController } from './connectController';
import { tellInPlainWords } from './plainWords';
import type { ServerAddress } from './startProgram';

const DEVICE_ID = 'demo-controller';
const LONGEST_WAIT_MS = 2 ** 31 - 1;
const KNOB_DELAY_MS = 1500;
const KNOB_STEPS = 20;
const KNOB_STEP_MS = 40;

/** A controller is there and asks for a picker beside the cursor. */
export async function demonstratePicker(program: ServerAddress): Promise<void> {
  const connection = await connectController(
    program,
    { deviceId: DEVICE_ID, sku: 'demo', modelName: 'Demonstration controller' },
    tellInPlainWords,
  );
  const { windowId } = await connection.request(WebSocketRequestMethod.WindowCreate, {
    windowType: 'color-pick',
    deviceId: DEVICE_ID,
    data: { applicationKey: 'CSP', windowMode: 'temporary' },
  });
  // Fails when the program ends before.
  turnKnobUnderPointer(connection, windowId).catch(() => {});
  await connection.request(WebSocketRequestMethod.WindowShow, {
    windowId,
    windowType: 'color-pick',
    deviceId: DEVICE_ID,
    data: {
      windowMode: 'temporary',
      config: {
        tempModeConfig: {
          panelSize: 1,
          openDirection: 5,
          tabs: [
            {
              height: -1,
              components: [HSV_RING_COLOR_WHEEL, 'hsv-slider', 'history', 'color-slot'],
            },
            { height: -1, components: [HSV_BAR_COLOR_WHEEL, 'rgb-slider', 'color-slot'] },
          ],
        },
      },
    },
  });
}

/** The first time the pointer comes over the picker, the controller's knob turns the hue there. */
async function turnKnobUnderPointer(
  connection: Awaited<ReturnType<typeof connectController>>,
  windowId: number,
): Promise<void> {
  await connection.waitForType(colorPickMouseInType, LONGEST_WAIT_MS);
  // The pointer finds its way to the wheel.
  await setTimeout(KNOB_DELAY_MS);
  console.log('Device service turns the knob of the controller');
  const operate = (data: ColorPickMorvaneOperateData) =>
    connection.notify(WebSocketNotificationMethod.WindowJavaNotification, {
      deviceId: DEVICE_ID,
      windowId,
      type: colorPickMorvaneOperateType,
      data,
    });
  for (let step = 0; step < KNOB_STEPS; step += 1) {
    operate({ rotate: true, step: 3 });
    await setTimeout(KNOB_STEP_MS);
  }
  operate({ up: true });
}
