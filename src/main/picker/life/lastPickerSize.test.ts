import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { flushSignalFiles } from '../../shell/signalStore';
import { startPickers } from '../testPickers';
import { keepLayoutSize } from '../window/windowLayout';
import { prepareFirstPicker, prepareNextPicker } from './waitingPicker';

let folder: string;
beforeEach(async () => {
  folder = await mkdtemp(join(tmpdir(), 'last-picker-size-'));
});
afterEach(() => rm(folder, { recursive: true }));

const startProgram = () =>
  startPickers({
    app: { folders: { perUser: folder, applicationData: folder, resources: folder } },
  });

/** The size in which the first picker waits. */
async function readFirstSize() {
  const { system, end } = startProgram();
  prepareFirstPicker();
  await flushSignalFiles();
  const [{ width, height } = {}] = system.windows.all().map(window => window.getBounds());
  await end();
  return { width, height };
}

it('the first picker waits in the size that the last one had in the run before', async () => {
  const unknown = await readFirstSize();

  const { open, end } = startProgram();
  const picker = await open('temporary');
  const size = { width: 280, height: 458 };
  keepLayoutSize(picker.entry, size);
  prepareNextPicker(picker.windowId);
  await flushSignalFiles();
  await end();
  expect(await readFirstSize()).toEqual(size);

  for (const content of ['{ "width": 280, "height": 90000 }', '{ "width": -1 }', '[', '']) {
    await writeFile(join(folder, '.mv-tmp', 'last-picker-size.json'), content);
    expect(await readFirstSize()).toEqual(unknown);
  }
});
