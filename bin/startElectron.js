import { spawn, spawnSync } from 'node:child_process';
import { fileURLToPath } from 'node:url';

/**
 * Runs the program in Electron, for who has started this process: its output is ours, and each ends with
 * the other.
 */

// Electron is fetched on first use and speaks of it on standard output, which is for two lines of ours.
const { output, status } = spawnSync(
  process.execPath,
  ['--eval', "require('node:fs').writeSync(3, require('electron'))"],
  {
    cwd: fileURLToPath(new URL('.', import.meta.url)),
    stdio: ['ignore', process.stderr, process.stderr, 'pipe'],
    encoding: 'utf8',
  },
);
if (status !== 0) process.exit(1);

// Set by programs that run in Electron themselves.
const { ELECTRON_RUN_AS_NODE: _, ...env } = process.env;
const program = spawn(output[3], [fileURLToPath(new URL('..', import.meta.url))], {
  env,
  // Else Windows would kill it with this process, before it has saved anything.
  detached: true,
  stdio: ['ignore', 'inherit', 'inherit', 'ipc'],
});

// Windows has no signals. The end of the connection says the same, also when this process is killed.
for (const signal of ['SIGTERM', 'SIGINT', 'SIGHUP']) {
  process.on(signal, () => {
    if (program.connected) program.disconnect();
  });
}
program.on('exit', code => process.exit(code ?? 1));
