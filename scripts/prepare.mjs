import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import {
  accessSync,
  constants,
  existsSync,
  readdirSync,
  readFileSync,
  statSync,
  utimesSync,
  writeFileSync,
} from 'node:fs';
import { delimiter, join, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';

/**
 * Everything that a fresh machine lacks: packages, Chromium, a build. Uses nothing but Node.js,
 * since the packages may not be there yet.
 */

export const root = fileURLToPath(new URL('..', import.meta.url));

/** As the program looks for them: see src/desktop/chromium/findChromium.ts. */
const chromiumNames = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

export function prepare({ forTests = false } = {}) {
  requireChromium();
  installPackages();
  if (forTests) installDesktopForTests();
  build();
}

function run(command, args, options = {}) {
  const { status, error } = spawnSync(command, args, { cwd: root, stdio: 'inherit', ...options });
  if (error) throw error;
  if (status !== 0) process.exit(status ?? 1);
}

/** For what would go on for seconds after Ctrl-C, and be in the way of the next start. */
function runTied(command, args, options) {
  run('setpriv', ['--pdeathsig', 'KILL', command, ...args], options);
}

function stop(line) {
  console.error(line);
  process.exit(1);
}

/** Installs what the lock file names, once for each version of that file. */
function installPackages() {
  const lock = createHash('sha256')
    .update(readFileSync(join(root, 'package-lock.json')))
    .digest('hex');
  const marker = join(root, 'node_modules', '.installed-lock');
  if (existsSync(marker) && readFileSync(marker, 'utf8') === lock) return;
  console.error('Installing packages …');
  runTied('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error']);
  writeFileSync(marker, lock);
}

function isOnPath(name) {
  return (process.env.PATH ?? '').split(delimiter).some(folder => {
    try {
      const path = resolve(folder, name);
      accessSync(path, constants.X_OK);
      return statSync(path).isFile();
    } catch {
      return false;
    }
  });
}

function canUseApt() {
  return process.getuid?.() === 0 && isOnPath('apt-get') && existsSync('/etc/debian_version');
}

function aptInstall(packages) {
  console.error(`Installing ${packages.join(', ')} …`);
  const options = {
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    stdio: ['ignore', 'ignore', 'inherit'],
  };
  run('apt-get', ['update', '-qq'], options);
  run('apt-get', ['install', '-y', '-qq', '--no-install-recommends', ...packages], options);
}

function requireChromium() {
  const { MORVANE_CHROMIUM: chosen } = process.env;
  if ((chosen ? [chosen] : chromiumNames).some(isOnPath)) return;
  if (chosen) stop(`MORVANE_CHROMIUM names no program: ${chosen}`);
  else if (canUseApt()) aptInstall(['chromium']);
  else
    stop(
      'Chromium is missing: install the package "chromium", or name its program in MORVANE_CHROMIUM.',
    );
}

/** Tests of real windows run on a desktop of their own. */
function installDesktopForTests() {
  const tools = { Xvfb: 'xvfb', openbox: 'openbox' };
  const missing = Object.keys(tools).filter(name => !isOnPath(name));
  if (missing.length === 0) return;
  if (canUseApt()) aptInstall(missing.map(name => tools[name]));
  else console.error(`${missing.join(' and ')} missing: windows on a screen are not tested.`);
}

function newestChange(path) {
  const stats = statSync(path);
  if (!stats.isDirectory()) return stats.mtimeMs;
  return readdirSync(path).reduce(
    (newest, name) => Math.max(newest, newestChange(join(path, name))),
    stats.mtimeMs,
  );
}

/** Builds when a source is newer than the last build. */
function build() {
  const marker = join(root, 'dist', '.built');
  const sources = [
    'src',
    'tests/device-service',
    'package-lock.json',
    'vite',
    'vite.config.ts',
    'vite.main.config.ts',
  ];
  const newest = Math.max(...sources.map(source => newestChange(join(root, source))));
  if (existsSync(marker) && statSync(marker).mtimeMs > newest) return;
  console.error('Building …');
  const started = new Date();
  const vite = join(root, 'node_modules', 'vite', 'bin', 'vite.js');
  const quiet = ['--logLevel', 'warn'];
  const options = { env: { ...process.env, VITE_CONFIG_NATIVE_IGNORE_WARNING: 'true' } };
  runTied(process.execPath, [vite, 'build', ...quiet], options);
  runTied(process.execPath, [vite, 'build', '--config', 'vite.main.config.ts', ...quiet], options);
  writeFileSync(marker, '');
  utimesSync(marker, started, started);
}
