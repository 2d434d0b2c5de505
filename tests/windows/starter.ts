/*
 * Runs bin/startElectron.js from a temporary folder, kills it, and checks that the program it
 * started lives on long enough to write a file. The two empty files "started" and "saved" are the
 * only signs the test goes by.
 */
import { spawn } from 'node:child_process';
import { cpSync, existsSync, mkdirSync, mkdtempSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { it } from 'node:test';
import { setTimeout as pause } from 'node:timers/promises';

// Who ends when the starter does. Run by scripts/testOnWine.mjs.

const folder = mkdtempSync(join(tmpdir(), 'starter-'));
const write = (name: string, text: string) => writeFileSync(join(folder, name), text);

/**
 * It has no limit of its own; the test's timeout of 60 seconds ends a wait in vain.
 */
async function untilThereIs(name: string): Promise<void> {
  while (!existsSync(join(folder, name))) await pause(20);
}

it('leaves the program the time to save when it is killed itself', {
  timeout: 60_000,
}, async () => {
  cpSync(join(process.cwd(), 'bin'), join(folder, 'bin'), { recursive: true });
  mkdirSync(join(folder, 'node_modules', 'electron'), { recursive: true });
  // Node.js runs the program in place of Electron.
  write('node_modules/electron/index.js', 'module.exports = process.execPath;');
  write('package.json', '{ "type": "module", "main": "program.js" }');
  // The listener is there before "started" is written, so the kill cannot come too early. The 200
  // ms make the save late: a program that ended together with its starter would leave no "saved".
  write(
    'program.js',
    `import { writeFileSync } from 'node:fs';
    process.on('disconnect', () => setTimeout(() => {
      writeFileSync(new URL('saved', import.meta.url), '');
      process.exit();
    }, 200));
    writeFileSync(new URL('started', import.meta.url), '');`,
  );
  const starter = spawn(process.execPath, [join(folder, 'bin', 'startElectron.js')], {
    stdio: 'ignore',
  });
  await untilThereIs('started');
  starter.kill();
  await untilThereIs('saved');
});
