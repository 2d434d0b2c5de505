import { readdirSync, readFileSync } from 'node:fs';
import { setTimeout } from 'node:timers/promises';
import { describe } from 'vitest';
import { WebSocketRequestMethod } from '../src/common/protocol/deviceServiceTexts';
import { connectController } from '../tests/device-service/connectController';
import { startProgram } from '../tests/device-service/startProgram';
import { benchSamples } from './screen/benchSamples';
import { openBarePage } from './screen/openBarePage';
import { deviceId, openPicker, startPickerScreen } from './screen/startPickerScreen';

/*
 * How often the program wakes up while its picker is hidden: no more than 10 times a second. Beside it, a
 * Chromium with an empty page. Shown as milliseconds from one to the next, so 100 and more is the goal.
 */

/** Chromium tidies up for a while after a window has gone. */
const REST_MS = 1000 * Number(process.env.REST_SECONDS ?? 60);
const COUNT_MS = 60_000;

const { painter, folder } = await startPickerScreen();

/** A process with all that it has started. */
function findProcesses(root: number): number[] {
  const children = readdirSync(`/proc/${root}/task`).flatMap(task =>
    readFileSync(`/proc/${root}/task/${task}/children`, 'utf8').split(' ').filter(Boolean),
  );
  return [root, ...children.flatMap(child => findProcesses(Number(child)))];
}

/** How often the threads have gone back to sleep by themselves so far. */
function countSleeps(processes: number[]): number {
  const ofThread = (process: number, task: string) => {
    const status = readFileSync(`/proc/${process}/task/${task}/status`, 'utf8');
    return Number(/^voluntary_ctxt_switches:\s*(\d+)/m.exec(status)?.[1]);
  };
  return processes
    .flatMap(process => readdirSync(`/proc/${process}/task`).map(task => ofThread(process, task)))
    .reduce((sum, count) => sum + count, 0);
}

/** Answers how long the processes sleep on average. */
async function measureSleep(root: number): Promise<number> {
  await setTimeout(REST_MS);
  const processes = findProcesses(root);
  const before = countSleeps(processes);
  await setTimeout(COUNT_MS);
  return COUNT_MS / (countSleeps(processes) - before);
}

async function restWithHiddenPicker(): Promise<number> {
  const program = await startProgram();
  const service = await connectController(program, { deviceId });
  const windowId = await openPicker(service, painter);
  await service.request(WebSocketRequestMethod.WindowHide, { windowId, deviceId });
  const sleep = await measureSleep(program.process.pid as number);
  await program.stop();
  return sleep;
}

async function restWithBarePage(): Promise<number> {
  const page = await openBarePage(folder, { x: 250, y: 90, width: 280, height: 450 }, '');
  const sleep = await measureSleep(page.processId);
  await page.close();
  return sleep;
}

const picker = await restWithHiddenPicker();
const bare = await restWithBarePage();

describe('from one wake-up to the next', () => {
  benchSamples('a hidden picker', [picker]);
  benchSamples('bare page', [bare]);
});
