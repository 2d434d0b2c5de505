/*
 * Starts programs in processes of their own and kills one, to see that its Chromium goes with it
 * while that of the other runs on. Each child prints its folder and origin as JSON; the folder
 * then serves to find its processes in the list of `ps`.
 */
import { type ChildProcess, execFileSync, spawn } from 'node:child_process';
import { once } from 'node:events';
import { readdirSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { afterEach, expect, test } from 'vitest';

const PROGRAM = fileURLToPath(new URL('openWindow.mjs', import.meta.url));

interface Program {
  process: ChildProcess;
  userDataFolder: string;
  origin: string;
}

const programs: Program[] = [];

async function startProgram(): Promise<Program> {
  const { DISPLAY: _, ...env } = process.env;
  const child = spawn(process.execPath, [PROGRAM], { env, stdio: ['ignore', 'pipe', 'inherit'] });
  // Only the first chunk of output is read, so the child must print its line in one go.
  const [line] = await once(child.stdout, 'data');
  const program = { process: child, ...JSON.parse(String(line)) };
  programs.push(program);
  return program;
}

function processesOf({ userDataFolder }: Program): string[] {
  const all = execFileSync('ps', ['-eo', 'args'], { encoding: 'utf8' }).split('\n');
  return all.filter(line => line.includes(userDataFolder));
}

const untilEnded = (program: Program) => expect.poll(() => processesOf(program)).toEqual([]);

afterEach(async () => {
  // Empties the list for the next test. The folder is removed only when no process names it any
  // more.
  for (const program of programs.splice(0)) {
    program.process.kill('SIGKILL');
    await untilEnded(program);
    rmSync(program.userDataFolder, { recursive: true });
  }
});

test('two programs run side by side, and a killed one leaves no Chromium behind', async () => {
  const [first, second] = await Promise.all([startProgram(), startProgram()]);
  expect(first.origin).not.toBe(second.origin);
  expect(processesOf(first)).not.toEqual([]);

  first.process.kill('SIGKILL');
  await untilEnded(first);
  expect(processesOf(second)).not.toEqual([]);
  // Nobody could clean up after a killed program but the next one.
  expect(readdirSync(join(first.userDataFolder, 'Chromium'))).toHaveLength(1);
});
