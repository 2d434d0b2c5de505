import { mkdtemp, open, readdir, readFile, rm, stat, symlink, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { formatLogLine } from '../../common/logLine';
import { installDesktop } from '../../desktop/current';
import { createRecordingDesktop } from '../../desktop/recording/createRecordingDesktop';
import { cropLogFile, cropOversizedLogFile, flushLogFile, getLogFilePath } from './logFile';
import { logger, openLog } from './logger';

let folder: string;

beforeEach(async () => {
  folder = await mkdtemp(join(tmpdir(), 'log-'));
});

afterEach(() => rm(folder, { recursive: true }));

function start({ isPackaged = true } = {}) {
  const system = createRecordingDesktop({
    app: { isPackaged, folders: { perUser: folder, applicationData: folder, resources: folder } },
  });
  installDesktop(system);
  const read = async () => {
    await flushLogFile();
    return readFile(getLogFilePath(), 'utf8');
  };
  return { system, read };
}

const entry = (text: string) => `0517 09:30:00 000 - [info] [main] ${text}\n`;

it('writes lines in one fixed form', () => {
  const time = new Date(2024, 2, 4, 9, 5, 7, 42);
  const record = { time, level: 'info', processType: 'main', text: '{level} $&' } as const;
  expect(formatLogLine(record)).toBe('0304 09:05:07 042 - [info] [main] {level} $&');
});

it('collects the records of the main process and of pages in one file', async () => {
  const { system, read } = start();
  const { page } = system.windows.create({ width: 100, height: 100 });
  openLog();
  logger.info('[color-pick] 100% of', { windows: 2 });
  page.log('warn', '[picker] no configuration');
  logger.debug('[websocket-server] traffic');
  page.log('no level', 'ignored');
  logger.info('handshake version=1\n0101 00:00:00 000 - [info] [main] forged');
  logger.error('[bridge] failed:', new Error('out of reach'));

  const lines = (await read()).split('\n');
  expect(lines.slice(0, 4)).toEqual([
    formatLogLine({
      time: new Date(system.clock.now()),
      level: 'info',
      processType: 'main',
      text: '[color-pick] 100% of { windows: 2 }',
    }),
    expect.stringContaining(' - [warn] [renderer] [picker] no configuration'),
    expect.stringContaining('version=1\\x0a0101 00:00:00'),
    expect.stringContaining(' - [error] [main] [bridge] failed: Error: out of reach'),
  ]);
  expect(lines[4]).toMatch(/^ +at /);
});

it('keeps standard output free and shows everything to developers', async () => {
  const { system, read } = start({ isPackaged: false });
  const output = vi.spyOn(process.stdout, 'write');
  const errors = vi.spyOn(process.stderr, 'write').mockReturnValue(true);
  const { page } = system.windows.create({ width: 100, height: 100 });
  page.load({ page: 'picker' });
  await system.clock.advance(20);
  openLog();
  logger.silly('[color-pick] detail');
  page.log('info', 'from the page');

  expect(await read()).toContain('from the page');
  expect(errors.mock.calls).toEqual([[expect.stringContaining('[color-pick] detail\n')]]);
  expect(page.events.map(({ args }) => args[1])).toEqual([expect.stringContaining('detail')]);
  expect(output).not.toHaveBeenCalled();
  vi.restoreAllMocks();
});

describe('cropping', () => {
  it.each([
    [
      'a cut entry',
      `half an entry\n    at its stack\n${entry('whole')}  more\n`,
      `${entry('whole')}  more\n`,
    ],
    ['a whole entry', entry('ä') + entry('b'), entry('ä') + entry('b')],
    ['one huge entry', 'no start - 0517 09:30:00 000 - in sight', ''],
  ])('begins the file with a whole entry after %s', async (_what, text, cropped) => {
    start();
    const path = join(folder, 'log');
    await writeFile(path, `${entry('dropped')}${text}`);
    cropLogFile(path, Buffer.byteLength(text));
    expect(await readFile(path, 'utf8')).toBe(cropped);
  });

  it('happens above 50 MiB, at start and while running', async () => {
    const { read } = start();
    expect(cropOversizedLogFile()).toBeUndefined();

    openLog();
    logger.info('creates the folder');
    await read();
    const path = getLogFilePath();
    const grow = async (size: number) => {
      const handle = await open(path, 'r+');
      await handle.truncate(size);
      await handle.write(`\n${entry('last')}`, size - entry('last').length - 1);
      await handle.close();
    };

    await grow(52_428_800);
    cropOversizedLogFile();
    expect((await stat(path)).size).toBe(52_428_800);
    await grow(52_428_801);
    cropOversizedLogFile();
    expect(await readFile(path, 'utf8')).toBe(entry('last'));

    await grow(52_428_800);
    logger.info('one too many');
    logger.info('next');
    const lines = (await read()).split('\n');
    expect(lines).toHaveLength(4);
    expect(lines[2]).toContain('next');
    expect(await readdir(join(path, '..'))).toHaveLength(1);
  });

  it('hands its failure back', async () => {
    start();
    await symlink('Morvane Console', join(folder, 'Morvane Console'));
    expect(cropOversizedLogFile()).toMatchObject({ code: 'ELOOP', path: getLogFilePath() });
  });
});
