import { mkdir, mkdtemp, readFile, rename, rm, symlink, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setImmediate as nextTurn } from 'node:timers/promises';
import { expect, it, vi } from 'vitest';
import { createSeededRandom } from '../../common/createSeededRandom';
import type { FileSyncValue } from '../../common/fileSyncValue';
import { installDesktop } from '../../desktop/current';
import { createRecordingDesktop } from '../../desktop/recording/createRecordingDesktop';
import { changeFileSignal, flushSignalFiles, setupIpcSignals } from './signalStore';

const replaceFile = vi.hoisted(() => vi.fn());
vi.mock('./replaceFile', async importActual => {
  const actual = await importActual<typeof import('./replaceFile')>();
  return { ...actual, replaceFile };
});
const { replaceFile: write } =
  await vi.importActual<typeof import('./replaceFile')>('./replaceFile');

type Content = Record<string, number>;

it.each(Array.from({ length: 60 }, (_, seed) => seed))(
  'a file keeps all changes while its drive comes and goes and often cannot be written: %i',
  async seed => {
    const random = createSeededRandom(seed + 1);
    const pick = (count: number) => Math.floor(random() * count);
    const folder = await mkdtemp(join(tmpdir(), 'any-disk-'));
    const [drive, away] = [join(folder, 'drive'), join(folder, 'away')] as const;
    const expected: Content = { old: 1, page0: 1, name: 1 };
    await mkdir(drive);
    await writeFile(join(drive, 'file.json'), JSON.stringify(expected));
    await symlink(drive, join(folder, '.mv-tmp'));
    let isAway = false;
    const move = async () => {
      await (isAway ? rename(away, drive) : rename(drive, away));
      isAway = !isAway;
    };
    let canWrite = true;
    replaceFile.mockImplementation(async (...args: Parameters<typeof write>) => {
      if (!canWrite) throw new Error('EACCES: not now');
      for (let turn = pick(5); turn > 0; turn -= 1) await nextTurn();
      await write(...args);
    });

    const folders = { perUser: folder, applicationData: folder, resources: folder };
    const system = createRecordingDesktop({ app: { folders } });
    installDesktop(system);
    setupIpcSignals();
    if (pick(2)) await move();
    const { page } = system.windows.create({ width: 100, height: 100 });
    page.load({ page: 'console' });
    await system.clock.advance(20);
    const file: FileSyncValue<Content> = { saveFileName: 'file', content: {} };
    const set = (...change: [FileSyncValue, FileSyncValue?]) =>
      page.request('IpcSignalSet', 'file', ...change) as Promise<FileSyncValue<Content>>;
    let known = await set(file);

    const changes: Promise<unknown>[] = [];
    const steps = [
      async (step: number) => {
        const changed = { [`page${pick(3)}`]: step };
        Object.assign(expected, changed);
        known = (await page.request('IpcSignalGet', 'file')) as typeof known;
        known = await set({ ...known, content: { ...known.content, ...changed } }, known);
      },
      async (step: number) => {
        // Each reason changes the same thing each time.
        const reason = pick(2) ? 'name' : 'release';
        expected[reason] = step;
        const change = (content: unknown) => ({ ...(content as Content), [reason]: step });
        changes.push(changeFileSignal('file', file, reason, change).catch(() => {}));
      },
      move,
      async () => {
        canWrite = !canWrite;
      },
      () => system.clock.advance([10, 500, 11_000][pick(3)] ?? 0),
    ];
    for (let step = 2; step < 25; step += 1) await steps[pick(steps.length)]?.(step);

    canWrite = true;
    if (isAway) await move();
    await Promise.all(changes);
    await flushSignalFiles();
    expect(JSON.parse(await readFile(join(drive, 'file.json'), 'utf8'))).toEqual(expected);
    await rm(folder, { recursive: true });
  },
);
