import { spawn } from 'node:child_process';
import { join } from 'node:path';
import { prepare, root } from './prepare.mjs';

/** The program at its job, with the stand-in device service as its partner. */

prepare();

const child = spawn(process.execPath, [join(root, 'dist', 'device-service', 'start.js')], {
  stdio: 'inherit',
});
// The terminal sends Ctrl-C to the child as well; this process only waits for it to tidy up.
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => child.kill(signal));
child.on('close', code => process.exit(code ?? 0));
