import { spawn } from 'node:child_process';
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { prepare, root } from './prepare.mjs';

/** Type check, lint, order of imports and all tests side by side; each speaks when it is done. */

await prepare({ forTests: true });

/** Also for what the tests leave in the folder for temporary files. */
const folder = mkdtempSync(join(tmpdir(), 'morvane-tests-'));
const testReport = join(folder, 'report.json');

const checks = {
  'Type check': ['node_modules/typescript/bin/tsc', '--noEmit'],
  Lint: ['node_modules/@biomejs/biome/bin/biome', 'check', '--error-on-warnings'],
  Imports: ['scripts/checkImports.mjs'],
  Tests: [
    'node_modules/vitest/vitest.mjs',
    'run',
    '--reporter=default',
    '--reporter=json',
    `--outputFile.json=${testReport}`,
    // The others run the program on X11.
    ...(process.platform === 'linux' ? [] : ['--project=unit', '--project=page']),
    ...process.argv.slice(2),
  ],
};

function runCheck([name, [program, ...args]]) {
  return new Promise(resolve => {
    const child = spawn(process.execPath, [join(root, program), ...args], {
      cwd: root,
      env: { ...process.env, TMPDIR: folder, VITE_CONFIG_NATIVE_IGNORE_WARNING: 'true' },
      stdio: ['ignore', 'pipe', 'pipe'],
    });
    for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => child.kill());
    let output = '';
    for (const stream of [child.stdout, child.stderr]) {
      stream.setEncoding('utf8').on('data', text => {
        output += text;
      });
    }
    child.on('close', code => {
      console.log(`\n${name}: ${code === 0 ? 'good' : 'FAILED'}\n${output.trim()}`);
      resolve(code === 0);
    });
  });
}

console.log('Checking types, style and imports, and running all tests …');
const results = await Promise.all(Object.entries(checks).map(runCheck));
if (existsSync(testReport)) {
  const { numPassedTests, numFailedTests } = JSON.parse(readFileSync(testReport, 'utf8'));
  console.log(`\n${numPassedTests} passed, ${numFailedTests} failed`);
}
rmSync(folder, { recursive: true, force: true, maxRetries: 5 });
process.exit(results.every(Boolean) ? 0 : 1);
