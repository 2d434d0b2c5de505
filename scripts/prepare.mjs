import { spawn } from 'node:child_process';
import { createHash } from 'node:crypto';
import { once } from 'node:events';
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

const isLinux = process.platform === 'linux';

export async function prepare({ forTests = false } = {}) {
  requireNode();
  endWithNpm();
  if (isLinux) await requireChromium();
  await installPackages();
  if (forTests) await installForTests();
  else if (!isLinux) await fetchElectron();
  await build();
}

/** Said here, since the packages' own words for it would be hard to understand. */
function requireNode() {
  const { engines } = JSON.parse(readFileSync(join(root, 'package.json'), 'utf8'));
  const [wanted, present] = [engines.node, process.versions.node].map(version =>
    version.match(/\d+/g).map(Number),
  );
  const isOlder = present[0] < wanted[0] || (present[0] === wanted[0] && present[1] < wanted[1]);
  if (isOlder) stop(`Node.js ${process.versions.node} is too old: it has to be ${engines.node}.`);
}

/** Whoever kills npm means this process, too; the shell between them would not tell. */
function endWithNpm() {
  if (!isLinux || !process.env.npm_execpath) return;
  const findNpm = () =>
    readFileSync(`/proc/${process.ppid}/stat`, 'utf8').split(') ')[1].split(' ')[1];
  const npm = findNpm();
  setInterval(() => {
    if (findNpm() !== npm) process.kill(process.pid, 'SIGTERM');
  }, 250).unref();
}

async function run(command, args, options = {}) {
  const child = spawn(command, args, { cwd: root, stdio: 'inherit', ...options });
  const [status] = await once(child, 'exit');
  if (status !== 0) process.exit(status ?? 1);
}

/** For what would go on for seconds after this process, and be in the way of the next start. */
function runTied(command, args, options) {
  return isLinux
    ? run('setpriv', ['--pdeathsig', 'KILL', command, ...args], options)
    : run(command, args, options);
}

function stop(line) {
  console.error(line);
  process.exit(1);
}

/** Installs what the lock file names, once for each version of that file. */
async function installPackages() {
  const lock = createHash('sha256')
    .update(readFileSync(join(root, 'package-lock.json')))
    .digest('hex');
  const marker = join(root, 'node_modules', '.installed-lock');
  if (existsSync(marker) && readFileSync(marker, 'utf8') === lock) return;
  console.error('Installing packages …');
  // As a script, since Windows starts "npm" itself through a shell only.
  const { npm_execpath: npmScript } = process.env;
  const [npm, ...script] = npmScript ? [process.execPath, npmScript] : ['npm'];
  await runTied(npm, [...script, 'ci', '--no-audit', '--no-fund', '--loglevel=error']);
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

async function aptInstall(packages) {
  console.error(`Installing ${packages.join(', ')} …`);
  const options = {
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    stdio: ['ignore', 'ignore', 'inherit'],
  };
  await run('apt-get', ['update', '-qq'], options);
  await run('apt-get', ['install', '-y', '-qq', '--no-install-recommends', ...packages], options);
}

async function requireChromium() {
  const { MORVANE_CHROMIUM: chosen } = process.env;
  if ((chosen ? [chosen] : chromiumNames).some(isOnPath)) return;
  if (chosen) stop(`MORVANE_CHROMIUM names no program: ${chosen}`);
  // The second shows file dialogs, where KDE has not brought its own.
  else if (canUseApt()) await aptInstall(['chromium', ...(isOnPath('kdialog') ? [] : ['zenity'])]);
  else
    stop(
      'Chromium is missing: install the package "chromium", or name its program in MORVANE_CHROMIUM.',
    );
}

/** In which the other systems show the program. Now, since nobody waits that long for it to start. */
async function fetchElectron() {
  const folder = join(root, 'node_modules', 'electron');
  if (existsSync(join(folder, 'path.txt'))) return;
  console.error('Fetching Electron …');
  await runTied(process.execPath, [join(folder, 'install.js')]);
}

/** Tests of pages need a Chromium, and those of real windows a desktop of their own. */
async function installForTests() {
  if (!isLinux) {
    const playwright = join(root, 'node_modules', 'playwright', 'cli.js');
    return runTied(process.execPath, [playwright, 'install', 'chromium']);
  }
  const missing = await installTools({ Xvfb: 'xvfb', openbox: 'openbox' });
  if (missing) console.error(`${missing} missing: windows on a screen are not tested.`);
}

/** Each with the package that brings it. Answers which are missing all the same. */
export async function installTools(packages) {
  const missing = Object.keys(packages).filter(name => !isOnPath(name));
  if (missing.length > 0 && canUseApt()) {
    await aptInstall(missing.map(name => packages[name]));
    return '';
  }
  return missing.join(' and ');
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
async function build() {
  const marker = join(root, 'dist', '.built');
  const configs = ['vite.config.ts', 'vite.main.config.ts', 'vite.preload.config.ts'];
  // The pages carry the English texts.
  const texts = 'resources/translations/messages/en.json';
  const sources = ['src', texts, 'tests/device-service', 'package-lock.json', 'vite', ...configs];
  const newest = Math.max(...sources.map(source => newestChange(join(root, source))));
  if (existsSync(marker) && statSync(marker).mtimeMs > newest) return;
  console.error('Building …');
  const started = new Date();
  const vite = join(root, 'node_modules', 'vite', 'bin', 'vite.js');
  const options = { env: { ...process.env, VITE_CONFIG_NATIVE_IGNORE_WARNING: 'true' } };
  for (const config of configs) {
    const args = ['build', '--config', config, '--logLevel', 'warn'];
    await runTied(process.execPath, [vite, ...args], options);
  }
  writeFileSync(marker, '');
  utimesSync(marker, started, started);
}
