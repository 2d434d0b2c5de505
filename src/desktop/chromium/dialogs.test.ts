import { chmodSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test, vi } from 'vitest';
import { createDialogs } from './dialogs';

const folder = mkdtempSync(join(tmpdir(), 'dialogs-'));
const argumentsFile = join(folder, 'arguments');

afterAll(() => {
  vi.unstubAllEnvs();
  rmSync(folder, { recursive: true });
});

/** A dialog tool that notes what it is asked and prints what "the user" has chosen. */
function installTool(name: string, chosen: string): void {
  const tool = join(folder, name);
  writeFileSync(
    tool,
    `#!/bin/sh\nprintf '%s\\n' "$@" > '${argumentsFile}'\nprintf '${chosen}\\n'\n`,
  );
  chmodSync(tool, 0o755);
  vi.stubEnv('PATH', folder);
}

test('names of files from elsewhere are names, whatever stands in them', async () => {
  const dialogs = createDialogs({ hasDisplay: true, attach: () => () => {}, log() {} });
  installTool('kdialog', '/home/a\\nb.ase\\n/home/c.ase');
  expect(await dialogs.openFiles(undefined, { multiple: true })).toEqual([
    '/home/a\nb.ase',
    '/home/c.ase',
  ]);

  installTool('kdialog', '/home/a\\nb.ase');
  expect(await dialogs.saveFile(undefined, { defaultPath: '--help.ase' })).toBe('/home/a\nb.ase');
  // It is to go where the user was last.
  expect(readFileSync(argumentsFile, 'utf8').split('\n')).toContain('/home/--help.ase');
});

test('files from cameras are offered, too, whose endings are in capitals', async () => {
  const dialogs = createDialogs({ hasDisplay: true, attach: () => () => {}, log() {} });
  installTool('zenity', '/home/IMG_1.JPG');
  const filters = [{ name: 'Images', extensions: ['jpg', '*'] }];
  expect(await dialogs.openFiles(undefined, { filters })).toEqual(['/home/IMG_1.JPG']);
  expect(readFileSync(argumentsFile, 'utf8')).toContain('=Images | *.[jJ][pP][gG] *\n');
});
