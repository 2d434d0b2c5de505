import { spawnSync } from 'node:child_process';
import {
  chmodSync,
  lstatSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  statSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { replaceFile } from './replaceFile';
import { writeDocumentNow } from './writeDocumentNow';

test('writes the file behind a link, keeps its mode, and clears away what killed programs have left', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'replace-file-'));
  const linked = join(folder, 'synchronised', 'config.json');
  const link = join(folder, 'config.json');
  mkdirSync(join(folder, 'synchronised'));
  writeFileSync(linked, 'old');
  chmodSync(linked, 0o640);
  symlinkSync(linked, link);
  const ended = spawnSync('true').pid;
  for (const id of [ended, process.ppid]) writeFileSync(`${linked}.${id}-1.tmp`, 'half');

  await replaceFile(link, 'new');
  expect(lstatSync(link).isSymbolicLink()).toBe(true);
  expect(readFileSync(linked, 'utf8')).toBe('new');
  expect(statSync(linked).mode & 0o777).toBe(0o640);
  expect(readdirSync(join(folder, 'synchronised'))).toEqual([
    'config.json',
    `config.json.${process.ppid}-1.tmp`,
  ]);
  rmSync(folder, { recursive: true });
});

test.each([
  ['replaceFile', (path: string) => replaceFile(path, '"new"\n')],
  ['writeDocumentNow', async (path: string) => writeDocumentNow(path, () => 'new')],
])('%s never replaces a link whose target is missing', async (_, write) => {
  const folder = mkdtempSync(join(tmpdir(), 'replace-file-'));
  const link = join(folder, 'config.json');
  symlinkSync(join(folder, 'drive', 'config.json'), link);
  await expect(write(link)).rejects.toThrow('ENOENT');
  mkdirSync(join(folder, 'drive'));
  await write(link);
  expect(lstatSync(link).isSymbolicLink()).toBe(true);
  expect(readFileSync(link, 'utf8')).toBe('"new"\n');
  rmSync(folder, { recursive: true });
});

test('two writes at once both end well, and the file is one of them', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'replace-file-'));
  const path = join(folder, 'config.json');
  const contents = ['a', 'b'].map(letter => letter.repeat(1_000_000));
  await Promise.all(contents.map(content => replaceFile(path, content)));
  expect(contents).toContain(readFileSync(path, 'utf8'));
  rmSync(folder, { recursive: true });
});
