import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { bench, describe } from 'vitest';
import { createChromiumDesktop } from '../src/desktop/chromium/createChromiumDesktop';
import { installDesktop } from '../src/desktop/current';
import { applyWindowLayoutTransition } from '../src/main/picker/layout/applyLayout';
import { createManagedColorPickWindow } from '../src/main/picker/life/createWindow';
import { hideManagedColorPickWindow } from '../src/main/picker/life/hideWindow';
import { showManagedColorPickWindow } from '../src/main/picker/life/showWindow';
import { setupColorPick } from '../src/main/picker/setupColorPick';
import { setupPortal } from '../src/main/portal/setupPortal';
import { type ColorPickWindowEntry, colorPickWindows } from '../src/main/registry/pickers';
import { setupI18n } from '../src/main/shell/i18n';
import { openLog } from '../src/main/shell/logger';
import { setupIpcSignals } from '../src/main/shell/signalStore';
import { PAINTING_COLOR, startPainting } from '../tests/desktop/startPainting';
import { startXvfb } from '../tests/desktop/startXvfb';

/*
 * How soon a picker is there, on a virtual screen with a window manager. A picker that exists already
 * should appear within two frames (33 ms) of its page's word, and a window that changes its size
 * should take each step before the next one is due (17 ms).
 */

const deviceId = 'knob';
const folder = join(tmpdir(), 'morvane-bench');
const screen = await startXvfb();
Object.assign(process.env, {
  DISPLAY: screen.name,
  XDG_CONFIG_HOME: folder,
  XDG_DATA_HOME: folder,
});
const { x11, seePixel } = await startPainting(screen.name);

/** What happens between two runs must not count, so the runs say themselves how long they took. */
let measured = 0;
const byStopwatch = (iterations: number) => ({
  now: () => measured,
  time: 0,
  iterations,
  warmupTime: 0,
  warmupIterations: 1,
});

const nextOfHeight = (height: number) =>
  new Promise<number>(resolve => {
    const stop = x11.onEvent(event => {
      if (event.name !== 'ConfigureNotify' || event.height !== height) return;
      stop();
      resolve(performance.now());
    });
  });

const desktop = createChromiumDesktop();
const { onOneWay } = desktop.messages;
let acknowledgedAt = 0;
desktop.messages.onOneWay = (channel, handler) =>
  onOneWay(channel, (...args) => {
    if (channel === 'ColorPickConfigApplied') acknowledgedAt = performance.now();
    return handler(...args);
  });
installDesktop(desktop);
openLog();
await desktop.app.whenReady();
setupIpcSignals();
setupI18n();
setupPortal();
setupColorPick();

const show = (windowId: number) =>
  showManagedColorPickWindow(deviceId, windowId, { data: { windowMode: 'temporary' } });
const { windowId } = createManagedColorPickWindow(deviceId);
await show(windowId);
const entry = colorPickWindows.get(windowId) as ColorPickWindowEntry;

/** Looks at its middle until the picker is there, or has gone. */
async function see(isThere: boolean): Promise<number> {
  const { x, y, width, height } = entry.window.getBounds();
  const middle = { x: x + Math.round(width / 2), y: y + Math.round(height / 2) };
  while (((await seePixel(middle)) !== PAINTING_COLOR) !== isThere);
  return performance.now();
}

/** Answers by how much the slowest step was late on the screen. */
async function animateHeight(height: number): Promise<number> {
  const { window } = entry;
  const setBounds = window.setBounds.bind(window);
  const delays: Promise<number>[] = [];
  window.setBounds = bounds => {
    const askedAt = performance.now();
    delays.push(nextOfHeight(bounds.height).then(seenAt => seenAt - askedAt));
    setBounds(bounds);
  };
  await new Promise(resolve => {
    const { workArea } = desktop.displays.primary();
    const bounds = { ...window.getBounds(), height };
    applyWindowLayoutTransition(entry, workArea, bounds, { onSettled: resolve });
  });
  window.setBounds = setBounds;
  return Math.max(...(await Promise.all(delays)));
}

describe('pickers', () => {
  bench(
    'a hidden picker, from the word of its page',
    async () => {
      hideManagedColorPickWindow(deviceId, windowId);
      await see(false);
      const seen = show(windowId).then(() => see(true));
      measured += (await seen) - acknowledgedAt;
    },
    byStopwatch(50),
  );

  bench(
    'the slowest step of an animated layout',
    async () => {
      const { height } = entry.window.getBounds();
      measured += await animateHeight(height === 312 ? 600 : 312);
    },
    byStopwatch(20),
  );
});
