import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { fileURLToPath } from 'node:url';
import { expect, test } from 'vitest';

const loader = fileURLToPath(new URL('../../../../scripts/loadSource.mjs', import.meta.url));

test.each([
  ['Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0)', [null, 'SIGKILL']],
  ['{}', [0, null]],
])('a process whose work is "%s" ends', async (work, end) => {
  const program = `
    import(${JSON.stringify(loader)})
      .then(({ loadSource }) => loadSource('src/desktop/chromium/x11/endIfStuck.ts'))
      .then(({ endIfStuck }) => endIfStuck(() => ${work}, 500));
  `;
  const child = spawn(process.execPath, ['-e', program]);
  expect(await once(child, 'exit')).toEqual(end);
});
