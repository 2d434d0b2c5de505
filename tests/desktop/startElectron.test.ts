/*
 * Checks that the starter and the program it starts end together, on SIGTERM as well as on
 * SIGKILL. A small script in a temporary folder takes the name `electron`, prints its process id
 * and a second line, and exits with code 7 when its channel to the starter closes. Each test gets
 * a new starter and begins once both lines have come through.
 */
import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import { fileURLToPath } from 'node:url';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { isProcessRunning } from '../../src/desktop/isProcessRunning';

// The starter of Windows and macOS, with a Node.js program in the place of Electron.

const STARTER = fileURLToPath(new URL('../../bin/startElectron.js', import.meta.url));

let folder: string;
let starter: ChildProcess;
let lines: string[];

/** It starts no scripts as programs. */
const isWindows = process.platform === 'win32';

beforeEach(async () => {
  if (isWindows) return;
  folder = mkdtempSync(join(tmpdir(), 'electron-'));
  const program = `#!${process.execPath}
    console.log(process.pid);
    console.log('token');
    process.on('disconnect', () => process.exit(7));`;
  writeFileSync(join(folder, 'electron'), program, { mode: 0o755 });
  starter = spawn(process.execPath, [STARTER], {
    env: { ...process.env, ELECTRON_OVERRIDE_DIST_PATH: folder },
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  lines = [];
  createInterface({ input: starter.stdout as NodeJS.ReadableStream }).on('line', line =>
    lines.push(line),
  );
  await expect.poll(() => lines).toHaveLength(2);
});
afterEach(() => {
  if (isWindows) return;
  starter.kill('SIGKILL');
  rmSync(folder, { recursive: true });
});

it.skipIf(isWindows)('asks the program to end and then ends as it did', async () => {
  expect(lines[1]).toBe('token');
  starter.kill('SIGTERM');
  // Exit code and signal: the 7 is the program's own, so the starter has passed it on.
  expect(await once(starter, 'exit')).toEqual([7, null]);
});

it.skipIf(isWindows)('takes the program along when it is killed', async () => {
  const processId = Number(lines[0]);
  expect(isProcessRunning(processId)).toBe(true);
  // This signal cannot be caught, so the starter has no chance to end the program itself; the
  // closed channel has to do it.
  starter.kill('SIGKILL');
  await expect.poll(() => isProcessRunning(processId)).toBe(false);
});
