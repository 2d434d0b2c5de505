import type { Size } from '../../../common/geometry';

export interface EngineScreen {
  /** Size of the one display of a run without window system, else nothing. */
  headless?: Size;
  scaleFactor: number;
}

/** Features that speak to the outside, or to a user who is browsing or debugging. */
const DISABLED_FEATURES = [
  'AutofillServerCommunication',
  'DialMediaRouteProvider',
  'GlobalMediaControls',
  'MediaRouter',
  'OptimizationHints',
  'Translate',
];

const PLAIN_SWITCHES = [
  // Remote control without an open port; Chromium ends when the pipe does.
  '--remote-debugging-pipe',
  '--no-first-run',
  '--no-default-browser-check',
  '--password-store=basic',
  '--disable-breakpad',
  '--disable-component-update',
  '--disable-default-apps',
  '--disable-extensions',
  '--disable-sync',
  '--metrics-recording-only',
  '--noerrdialogs',
  // Pages talk to this process only.
  '--disable-background-networking',
  '--disable-domain-reliability',
  '--no-proxy-server',
  '--host-resolver-rules=MAP * ~NOTFOUND, EXCLUDE 127.0.0.1, EXCLUDE localhost',
  // Pages come from this process: a cache gains little, and cuts them off when the disk gets full.
  '--disk-cache-dir=/dev/null',
  // A hidden or covered window keeps its pace, so that it is up to date when it appears.
  '--disable-background-timer-throttling',
  '--disable-backgrounding-occluded-windows',
  '--disable-renderer-backgrounding',
  '--disable-popup-blocking',
  // A press that comes before a page's first frame counts, too.
  '--allow-pre-commit-input',
  '--disable-pinch',
  '--overscroll-history-navigation=0',
  // A turned knob makes hundreds of functions hot at once. With all that they call compiled into them, the
  // page would stand still for a frame or two.
  '--js-flags=--no-maglev-inlining',
  // Wheels and colour planes need WebGL also where there is no graphics card.
  '--enable-unsafe-swiftshader',
];

/** `own` are switches of this program; lists of features are joined with ours. */
export function chromiumSwitches(
  profileFolder: string,
  startAddress: string,
  { headless, scaleFactor }: EngineScreen,
  own: ReadonlyMap<string, string | undefined>,
): string[] {
  const lists = new Map([['disable-features', [...DISABLED_FEATURES]]]);
  const others: string[] = [];
  for (const [name, value] of own) {
    if (name.endsWith('-features') && value) {
      lists.set(name, [...(lists.get(name) ?? []), ...value.split(',')]);
    } else others.push(value === undefined ? `--${name}` : `--${name}=${value}`);
  }
  return [
    ...PLAIN_SWITCHES,
    ...[...lists].map(([name, features]) => `--${name}=${features.join(',')}`),
    ...(headless
      ? ['--headless=new', `--screen-info={${headless.width}x${headless.height}}`]
      : ['--ozone-platform=x11', '--class=morvane-console']),
    `--force-device-scale-factor=${scaleFactor}`,
    // Chromium's sandbox refuses to work for root; the second switch hides the warning about it.
    ...(process.getuid?.() === 0 ? ['--no-sandbox', '--test-type'] : []),
    ...others,
    `--user-data-dir=${profileFolder}`,
    // Windows that an application window opens have no browser controls and any size.
    `--app=${startAddress}`,
  ];
}
