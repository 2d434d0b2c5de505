import { setTimeout } from 'node:timers/promises';
import { describe } from 'vitest';
import { createSeededRandom } from '../src/common/createSeededRandom';
import {
  colorPickMorvaneOperateType,
  colorPickMouseInType,
  WebSocketNotificationMethod,
} from '../src/common/protocol/deviceServiceTexts';
import { connectController } from '../tests/device-service/connectController';
import { startProgram } from '../tests/device-service/startProgram';
import { benchSamples } from './screen/benchSamples';
import { openBarePage } from './screen/openBarePage';
import { readHue } from './screen/readHue';
import { deviceId, FIELD_POINT, openPicker, startPickerScreen } from './screen/startPickerScreen';

/*
 * From a turn of the knob, or a move of the mouse on the hue bar, to the new colour in the field of the
 * wheel: 99 of 100 should be there within two frames (33 ms). Beside it, a page that does nothing but show
 * the hue in its background.
 */

const STEPS = 300;
const HUE_BAR = { left: 282, width: 175, y: 391 };
/** The hue that the place on the hue bar stands for. */
const placeOf = (hue: number) => ({
  x: Math.round(HUE_BAR.left + (hue / 360) * HUE_BAR.width),
  y: HUE_BAR.y,
});

const { painter, folder } = await startPickerScreen();

/** `change` brings another hue; answers how long each took. */
async function follow(change: (step: number) => void): Promise<number[]> {
  const random = createSeededRandom(7);
  const samples: number[] = [];
  for (let step = 0; step < STEPS; step++) {
    // At any time between two frames, as a hand does.
    await setTimeout(30 + 40 * random());
    const before = await readHue(painter, FIELD_POINT);
    const start = performance.now();
    change(step);
    while ((await readHue(painter, FIELD_POINT)) === before);
    samples.push(performance.now() - start);
  }
  return samples;
}

/** Forth and back, in steps of at least 20 degrees. */
const moveTo = (step: number) => painter.moveTo(placeOf(40 + ((step * 70) % 280)));

async function followPicker() {
  const program = await startProgram();
  const service = await connectController(program, { deviceId });
  const windowId = await openPicker(service, painter);
  painter.moveTo(FIELD_POINT);
  await service.waitForType(colorPickMouseInType);
  await setTimeout(5000);
  const knob = await follow(() =>
    service.notify(WebSocketNotificationMethod.WindowJavaNotification, {
      deviceId,
      windowId,
      type: colorPickMorvaneOperateType,
      data: { rotate: true, step: 70 },
    }),
  );
  painter.moveTo(placeOf(180));
  await setTimeout(500);
  painter.press();
  const mouse = await follow(moveTo);
  painter.release();
  await program.stop();
  return { knob, mouse };
}

async function followBarePage() {
  const page = await openBarePage(
    folder,
    { x: 250, y: 90, width: 280, height: 450 },
    `const show = hue => {
      document.body.style.background = 'hsl(' + hue + ' 100% 50%)';
    };
    document.body.style.height = '100vh';
    let turns = 0;
    socket.onmessage = () => show(70 * ++turns);
    addEventListener('pointermove', event => show(event.clientX * 2));
    show(0);`,
  );
  await setTimeout(5000);
  const knob = await follow(() => page.socket.send('turn'));
  const mouse = await follow(moveTo);
  await page.close();
  return { knob, mouse };
}

const bare = await followBarePage();
const picker = await followPicker();

for (const hand of ['knob', 'mouse'] as const) {
  describe(`by ${hand}`, () => {
    benchSamples('field of the wheel', picker[hand]);
    benchSamples('bare page', bare[hand]);
  });
}
