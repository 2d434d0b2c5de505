import { setTimeout } from 'node:timers/promises';
import { describe } from 'vitest';
import {
  colorPickColorSelectedType,
  colorPickMorvaneOperateType,
  colorPickMouseInType,
  WebSocketNotificationMethod,
} from '../src/common/protocol/deviceServiceTexts';
import { PAINTING_COLOR } from '../tests/desktop/startPainting';
import { connectController } from '../tests/device-service/connectController';
import { startProgram } from '../tests/device-service/startProgram';
import { benchSamples } from './screen/benchSamples';
import { openBarePage } from './screen/openBarePage';
import { readHue } from './screen/readHue';
import { deviceId, FIELD_POINT, openPicker, startPickerScreen } from './screen/startPickerScreen';

/*
 * A controller turns the hue of a wheel a thousand times a second, by one degree each. The picker should
 * report every turn, never be more than 50 ms behind, and show at least 45 pictures a second (22 ms from
 * one to the next). Beside it, a page that does nothing but show the last hue that it was told.
 */

const SECONDS = Number(process.env.TURN_SECONDS ?? 20);
const TURNS = 1000 * SECONDS;
const LOOKS_APART_MS = 2;
/** So many turns may be on the screen before this process hears of them. */
const MOST_UNHEARD = 60;

const { painter, folder } = await startPickerScreen();

/** `countReports` answers how many turns were reported. */
async function turn(turnOnce: () => void, countReports: () => number) {
  const behind: number[] = [];
  const betweenPictures: number[] = [];
  const start = performance.now();
  let turns = 0;
  const timer = setInterval(() => {
    for (const due = performance.now() - start; turns < Math.min(due, TURNS); turns++) turnOnce();
  }, 1);
  let lastHue = await readHue(painter, FIELD_POINT);
  let lastPictureAt = start;
  while (turns < TURNS) {
    const hue = await readHue(painter, FIELD_POINT);
    const now = performance.now();
    // No picture is a whole circle behind the newest turn that can be on the screen.
    const newest = countReports() + MOST_UNHEARD;
    const seen = newest - ((newest - hue + 360) % 360);
    behind.push(now - start - seen);
    if (hue !== lastHue) {
      betweenPictures.push(now - lastPictureAt);
      lastPictureAt = now;
    }
    lastHue = hue;
    await setTimeout(LOOKS_APART_MS);
  }
  clearInterval(timer);
  for (let before = -1; before < countReports(); await setTimeout(1000)) before = countReports();
  return { behind, betweenPictures, missing: TURNS - countReports() };
}

async function turnPicker() {
  const program = await startProgram();
  const service = await connectController(program, { deviceId });
  const windowId = await openPicker(service, painter);
  painter.moveTo(FIELD_POINT);
  await service.waitForType(colorPickMouseInType);
  // Nobody turns a picker that is not there yet.
  while ((await painter.seePixel(FIELD_POINT)) === PAINTING_COLOR);
  let reports = 0;
  service.socket.on('message', (text: Buffer) => {
    if (text.includes(colorPickColorSelectedType)) reports += 1;
  });
  const result = await turn(
    () =>
      service.notify(WebSocketNotificationMethod.WindowJavaNotification, {
        deviceId,
        windowId,
        type: colorPickMorvaneOperateType,
        data: { rotate: true, step: 1 },
      }),
    () => reports,
  );
  await program.stop();
  return result;
}

async function turnBarePage() {
  const page = await openBarePage(
    folder,
    { x: 250, y: 90, width: 280, height: 450 },
    `let turns = 0, shown = -1;
    socket.onmessage = () => socket.send(++turns);
    const draw = () => {
      if (shown !== turns) document.body.style.background = 'hsl(' + (shown = turns) % 360 + ' 100% 50%)';
      requestAnimationFrame(draw);
    };
    document.body.style.height = '100vh';
    draw();`,
  );
  let reports = 0;
  page.socket.on('message', () => {
    reports += 1;
  });
  await setTimeout(1000);
  const result = await turn(
    () => page.socket.send('turn'),
    () => reports,
  );
  await page.close();
  return result;
}

const bare = await turnBarePage();
const picker = await turnPicker();

describe('how late each look at the screen finds it', () => {
  benchSamples('picker', picker.behind);
  benchSamples('bare page', bare.behind);
});

describe('from one picture to the next', () => {
  benchSamples('picker', picker.betweenPictures);
  benchSamples('bare page', bare.betweenPictures);
});

if (picker.missing > 0) throw new Error(`${picker.missing} turns were not reported`);
