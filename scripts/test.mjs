import { spawn } from 'node:child_process';
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { prepare, root } from './prepare.mjs';

/** Type check, lint, order of imports and all tests side by side; each speaks when it is done. */

await prepare({ forTests: true });

/** Also for what the tests leave in the folder for temporary files. */
const folder = mkdtempSync(join(tmpdir(), 'morvane-tests-'));

const checks = {
  'Type check': ['node_modules/typescript/bin/tsc', '--noEmit'],
  Lint: ['node_modules/@biomejs/biome/bin/biome', 'check', '--error-on-warnings'],
  Imports: ['scripts/checkImports.mjs'],
};

const layers = {
  // In another order each time: no test counts on what another has left.
  Rules: ['--project=unit', '--sequence.shuffle.tests'],
  Pages: ['--project=page'],
  // Runs on X11.
  ...(process.platform === 'linux' && { Program: ['--project=system'] }),
};
const reportOf = layer => join(folder, `${layer}.json`);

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

/** One layer after the other: side by side they would only slow each other down. */
async function runTests() {
  const results = [];
  for (const [layer, options] of Object.entries(layers)) {
    const reporters = ['default', 'json'].map(name => `--reporter=${name}`);
    const report = `--outputFile.json=${reportOf(layer)}`;
    const all = [...options, ...reporters, report, '--passWithNoTests', ...process.argv.slice(2)];
    results.push(await runCheck([layer, ['node_modules/vitest/vitest.mjs', 'run', ...all]]));
  }
  return results.every(Boolean);
}

console.log('Checking types, style and imports, and running all tests …');
const results = await Promise.all([...Object.entries(checks).map(runCheck), runTests()]);
const reports = Object.keys(layers)
  .filter(layer => existsSync(reportOf(layer)))
  .map(layer => JSON.parse(readFileSync(reportOf(layer), 'utf8')));
const count = field => reports.reduce((sum, report) => sum + report[field], 0);
console.log(`\n${count('numPassedTests')} passed, ${count('numFailedTests')} failed`);
rmSync(folder, { recursive: true, force: true, maxRetries: 5 });
process.exit(results.every(Boolean) ? 0 : 1);
