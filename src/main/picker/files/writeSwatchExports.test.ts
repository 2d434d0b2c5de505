import { mkdir, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { writeBatchSwatchExports, writeSingleSwatchExport } from './writeSwatchExports';

let folder: string;
beforeEach(async () => {
  folder = await mkdtemp(join(tmpdir(), 'swatch-exports-'));
});
afterEach(() => rm(folder, { recursive: true }));

const read = (fileName: string) => readFile(join(folder, fileName), 'utf8');
const exports = { ase: 'ASE', aco: 'ACO', cls: 'CLS', swatches: 'SWATCHES', gpl: 'GPL' };

test('replaces the chosen file itself, and no file that only derives from it', async () => {
  for (const name of ['Card.gpl', 'Card.ase', 'Card.txt'])
    await writeFile(join(folder, name), 'old');

  const replaced = await writeSingleSwatchExport(join(folder, 'Card.gpl'), exports);
  expect(replaced).toEqual({ filePath: join(folder, 'Card.gpl'), format: 'gpl' });
  expect(await read('Card.gpl')).toBe('GPL');

  const derived = await writeSingleSwatchExport(join(folder, 'Card.txt'), exports);
  expect(derived).toEqual({ filePath: join(folder, 'Card (2).ase'), format: 'ase' });
  expect(await read('Card (2).ase')).toBe('ASE');
  expect([await read('Card.ase'), await read('Card.txt')]).toEqual(['old', 'old']);
});

test('a failed write is told and leaves nothing behind', async () => {
  await mkdir(join(folder, 'Card.gpl'));
  const failed = await writeSingleSwatchExport(join(folder, 'Card.gpl'), exports);
  expect(failed.error).toBeInstanceOf(Error);
  expect(await readdir(folder)).toEqual(['Card.gpl']);
});

test('a batch keeps files that appeared after the folder was listed, and goes on after a failure', async () => {
  await writeFile(join(folder, 'Sky.gpl'), 'somebody else’s');
  const cards = [
    { title: 'Sky', data: new TextEncoder().encode('Sky') },
    { title: 'Broken', data: 5 as never },
    { title: 'Sea', data: 'Sea' },
  ];
  const request = { directoryPath: folder, format: 'gpl' as const, cards };

  const { succeeded, failures } = await writeBatchSwatchExports(request, []);
  expect(succeeded).toEqual(['Sky (2).gpl', 'Sea.gpl']);
  expect(failures).toEqual([{ fileName: 'Broken.gpl', message: expect.any(String) }]);
  expect((await readdir(folder)).sort()).toEqual(['Sea.gpl', 'Sky (2).gpl', 'Sky.gpl']);
  expect([await read('Sky.gpl'), await read('Sky (2).gpl')]).toEqual(['somebody else’s', 'Sky']);
});
