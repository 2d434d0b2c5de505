import { parseArgs } from 'node:util';
import { chromium } from 'playwright';
import { createServer } from 'vite';
import { loadSource } from './loadSource.mjs';

/**
 * The pages in a plain browser, where a stand-in takes the place of the main process.
 *
 *   node scripts/workbench.mjs                                      serves them until Ctrl-C
 *   node scripts/workbench.mjs --show ColorSlot --picture slot.png  draws what "?show=ColorSlot" shows
 *
 * "--scale 1.25" draws as on a display of that scale.
 */
const { values: options } = parseArgs({
  options: {
    show: { type: 'string', default: '' },
    picture: { type: 'string' },
    scale: { type: 'string', default: '1' },
  },
});

const server = await createServer({ server: { port: 5180 }, logLevel: 'error' });
await server.listen();
const address = `${server.resolvedUrls.local[0]}workbench.html?show=${options.show}`;
if (options.picture) await draw(options.picture);
else console.log(`The workbench is at ${address}`);

async function draw(file) {
  const { findChromium } = await loadSource('src/desktop/chromium/findChromium.ts');
  const browser = await chromium.launch({ executablePath: findChromium() });
  const page = await browser.newPage({
    viewport: { width: 960, height: 600 },
    deviceScaleFactor: Number(options.scale),
  });
  page.on('pageerror', error => console.error(error));
  page.on('console', message => message.type() === 'error' && console.error(message.text()));
  await page.goto(address, { timeout: 120_000 });
  // Frames and workers load by themselves, and a worker that was ended never reports that it has.
  await page.waitForLoadState('networkidle', { timeout: 60_000 }).catch(() => {});
  await page.screenshot({ path: file, fullPage: true });
  await browser.close();
  await server.close();
  console.log(`Drawn: ${file}`);
}
