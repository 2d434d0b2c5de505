/*
 * Runs `createDialogs` against small shell scripts that take the place of zenity and kdialog. PATH
 * is narrowed to a script's own folder and the shared one, which holds a link to setpriv, the
 * program that dialogs are started through. A script writes its arguments to one shared file and
 * prints a path, so tests can check both directions.
 */
import { chmodSync, mkdtempSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test, vi } from 'vitest';
import { createRecordingDesktop } from '../recording/createRecordingDesktop';
import { createDialogs } from './dialogs';
import { findOnPath } from './findOnPath';

const folder = mkdtempSync(join(tmpdir(), 'dialogs-'));
const argumentsFile = join(folder, 'arguments');
// Has to come before the first `install`, which replaces the PATH that is searched here.
symlinkSync(findOnPath('setpriv') ?? '', join(folder, 'setpriv'));

afterAll(() => {
  vi.unstubAllEnvs();
  rmSync(folder, { recursive: true });
});

const attach = () => ({ bringToFront() {}, detach() {} });

/** A dialog tool that notes what it is asked and prints what "the user" has chosen. */
function installTool(name: string, chosen: string): void {
  // `chosen` is itself a printf format: `\\n` in a test becomes a line break in the output, and a
  // percent sign would be misread. The arguments are noted one per line.
  install(name, `printf '%s\\n' "$@" > '${argumentsFile}'\nprintf '${chosen}\\n'\n`);
}

/** The only dialog tool that there is from now on. */
function install(name: string, script: string): void {
  // A new folder each time drops the tool installed before from PATH.
  const toolFolder = mkdtempSync(join(folder, 'path-'));
  const tool = join(toolFolder, name);
  writeFileSync(tool, `#!/bin/sh\n${script}`);
  chmodSync(tool, 0o755);
  vi.stubEnv('PATH', `${toolFolder}:${folder}`);
}

test('names of files from elsewhere are names, whatever stands in them', async () => {
  const dialogs = createDialogs({ hasDisplay: true, attach, log() {} });
  // The output is split only at breaks before a slash, so "b.ase" stays part of the first name.
  installTool('kdialog', '/home/a\\nb.ase\\n/home/c.ase');
  expect(await dialogs.openFiles(undefined, { multiple: true })).toEqual([
    '/home/a\nb.ase',
    '/home/c.ase',
  ]);

  installTool('kdialog', '/home/a\\nb.ase');
  // Needs the same `dialogs` as above: the first answer left "/home" as the folder, against which
  // the name is resolved. Beginning with a slash, it cannot pass for an option.
  expect(await dialogs.saveFile(undefined, { defaultPath: '--help.ase' })).toBe('/home/a\nb.ase');
  // It is to go where the user was last.
  expect(readFileSync(argumentsFile, 'utf8').split('\n')).toContain('/home/--help.ase');
});

test('a desktop without a tool for them says so', () => {
  const dialogs = createDialogs({ hasDisplay: true, attach, log() {} });
  install('xdg-open', '');
  expect(dialogs.areMissing()).toBe(true);
  install('kdialog', '');
  expect(dialogs.areMissing()).toBe(false);
});

test('files from cameras are offered, too, whose endings are in capitals', async () => {
  const dialogs = createDialogs({ hasDisplay: true, attach, log() {} });
  installTool('zenity', '/home/IMG_1.JPG');
  const filters = [{ name: 'Images', extensions: ['jpg', '*'] }];
  expect(await dialogs.openFiles(undefined, { filters })).toEqual(['/home/IMG_1.JPG']);
  // Each letter of "jpg" becomes a pair, as in "[jJ]", while "*" stays bare instead of turning
  // into "*.*".
  expect(readFileSync(argumentsFile, 'utf8')).toContain('=Images | *.[jJ][pP][gG] *\n');
});

test('a window has one dialog at a time, which goes when the window does', async () => {
  const bringToFront = vi.fn();
  const dialogs = createDialogs({
    hasDisplay: true,
    attach: () => ({ bringToFront, detach() {} }),
    log() {},
  });
  const { windows, clock } = createRecordingDesktop();
  // Until somebody types a line, which nobody does.
  install('zenity', 'read line');
  const picker = windows.create({ width: 100, height: 100 });
  for (const leave of [() => picker.hide(), () => picker.close()]) {
    // Not awaited, yet already registered for `picker` when the call returns, as nothing before
    // that waits.
    const first = dialogs.openFiles(picker, {});
    expect(await dialogs.saveFile(picker, {})).toBeUndefined();
    expect(bringToFront).toHaveBeenCalledOnce();
    bringToFront.mockClear();
    leave();
    await clock.advance(100);
    // The killed tool counts as cancelled. By now the window's entry is gone, too, so the next
    // round can open a dialog.
    expect(await first).toBeUndefined();
  }
});
