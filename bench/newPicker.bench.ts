import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { setTimeout } from 'node:timers/promises';
import { describe } from 'vitest';
import { WebSocketRequestMethod } from '../src/common/protocol/deviceServiceTexts';
import { connectController } from '../tests/device-service/connectController';
import type { DeviceConnection } from '../tests/device-service/DeviceConnection';
import { type RunningProgram, startProgram } from '../tests/device-service/startProgram';
import { benchSamples } from './screen/benchSamples';
import { openBarePage } from './screen/openBarePage';
import { deviceId, FIELD_POINT, openPicker, startPickerScreen } from './screen/startPickerScreen';

/*
 * From the start of the program, and from the wish for one more picker, to the picker on the screen. The
 * start should take no more than half as long again as Node.js and a bare Chromium with its first picture,
 * one more picker 100 ms.
 */

const RUNS = Number(process.env.RUNS ?? 10);
/** The program has come to rest, and has prepared what it prepares. */
const REST_MS = 8000;

const { painter, folder } = await startPickerScreen();

/** Answers how long it takes until the point has another colour, or this one. */
async function measure(action: () => Promise<unknown>, wanted?: string): Promise<number> {
  const before = await painter.seePixel(FIELD_POINT);
  const start = performance.now();
  const isDone = action();
  let color = before;
  while (wanted ? color !== wanted : color === before) color = await painter.seePixel(FIELD_POINT);
  const time = performance.now() - start;
  await isDone;
  return time;
}

async function startBare(): Promise<number> {
  const start = performance.now();
  await once(spawn(process.execPath, ['--eval', '0']), 'exit');
  const nodeTime = performance.now() - start;
  const place = { x: 250, y: 90, width: 280, height: 450 };
  let page: Awaited<ReturnType<typeof openBarePage>> | undefined;
  const pageTime = await measure(async () => {
    page = await openBarePage(folder, place, `document.body.style.background = '#ff0000';`);
  }, '#ff0000');
  await page?.close();
  return nodeTime + pageTime;
}

async function startPicker(): Promise<{ first: number; next: number }> {
  let program: RunningProgram | undefined;
  let service: DeviceConnection | undefined;
  let windowId = 0;
  const first = await measure(async () => {
    program = await startProgram();
    service = await connectController(program, { deviceId });
    windowId = await openPicker(service, painter);
  });
  await service?.request(WebSocketRequestMethod.WindowDestroy, { windowId, deviceId });
  await setTimeout(REST_MS);
  const next = await measure(async () => service && openPicker(service, painter));
  await program?.stop();
  return { first, next };
}

const bare: number[] = [];
const first: number[] = [];
const next: number[] = [];
for (let run = 0; run < RUNS; run++) {
  bare.push(await startBare());
  const picker = await startPicker();
  first.push(picker.first);
  next.push(picker.next);
}

describe('from the start', () => {
  benchSamples('first picker', first);
  benchSamples('Node.js and a bare page', bare);
});

describe('from the request', () => {
  benchSamples('one more picker', next);
});
