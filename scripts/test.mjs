import { spawn } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { prepare, root } from './prepare.mjs';

/** Type check, lint and all tests side by side; each speaks when it is done. */

prepare({ forTests: true });

const reports = mkdtempSync(join(tmpdir(), 'morvane-tests-'));
const testReport = join(reports, 'tests.json');

const checks = {
  'Type check': ['typescript/bin/tsc', '--noEmit'],
  Lint: ['@biomejs/biome/bin/biome', 'check', '--error-on-warnings'],
  Tests: [
    'vitest/vitest.mjs',
    'run',
    '--reporter=default',
    '--reporter=json',
    `--outputFile.json=${testReport}`,
    ...process.argv.slice(2),
  ],
};

function runCheck([name, [program, ...args]]) {
  return new Promise(resolve => {
    const child = spawn(process.execPath, [join(root, 'node_modules', program), ...args], {
      cwd: root,
      stdio: ['ignore', 'pipe', 'pipe'],
    });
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

const results = await Promise.all(Object.entries(checks).map(runCheck));
const { numPassedTests, numFailedTests } = JSON.parse(readFileSync(testReport, 'utf8'));
rmSync(reports, { recursive: true });

console.log(`\n${numPassedTests} passed, ${numFailedTests} failed`);
process.exit(results.every(Boolean) ? 0 : 1);
