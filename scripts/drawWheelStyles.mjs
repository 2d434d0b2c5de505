import { writeFile } from 'node:fs/promises';
import { chromium } from 'playwright';
import { loadSource } from './loadSource.mjs';

/**
 * Draws the pictures by which a painter chooses the style of a wheel, into src/assets/wheelStyles. They
 * are small wheels, drawn as the large ones are: node scripts/drawWheelStyles.mjs
 */

const { findChromium } = await loadSource('src/desktop/chromium/findChromium.ts');
const { NO_PLANE } = await loadSource('src/workers/wheels/drawHslTriangle.ts');
const { drawLayer, getLayerPlace } = await loadSource('src/workers/wheels/staticLayers.ts');
const { resolveColorWheelGeometry } = await loadSource('src/workers/wheels/wheelGeometry.ts');

const DENSITY = 4;
const HUE = 215;
/** Sides of picture and wheel; all parts of both fall on whole pixels. */
const SIZES = { hsl: [48, 40], hsv: [56, 44], vhsv: [48, 40] };
const BAR_HEIGHT = 6;
const GAP = 4;

/** The pictures of which a wheel is made; it fills a square of its own. */
function layersOf(mode, layoutStyle, wheel) {
  const isRing = layoutStyle === 'ring';
  const squareSize = isRing ? wheel / 2 : wheel - BAR_HEIGHT - GAP;
  const geometry = resolveColorWheelGeometry({
    renderWidth: wheel,
    canvasSize: wheel,
    padding: 0,
    hueRingWidth: 5,
    squareSize,
    ringTopOffset: 0,
    layoutStyle,
    canvasExtra: 0,
  });
  // So small, the gap around the triangle of a ring is too wide.
  if (isRing) geometry.centerAreaRadius = geometry.innerRadius - 2;
  const base = { geometry, renderScale: DENSITY };
  const layers = [{ ...base, type: 'center', mode, hue: HUE, hslPlaneBase: NO_PLANE }];
  if (isRing) layers.push({ ...base, type: 'ring', hueRingSize: wheel, psHueRing: false });
  return layers.map(layer => {
    const { left, top, side } = getLayerPlace(layer);
    const pixels = new Int32Array(side * side);
    drawLayer(pixels, layer);
    return { left, top, side, data: Buffer.from(pixels.buffer).toString('base64') };
  });
}

/** Runs in the page. */
async function draw({ layers, side, wheel, density, barHeight }) {
  const canvas = new OffscreenCanvas(side * density, side * density);
  const context = canvas.getContext('2d');
  const margin = ((side - wheel) / 2) * density;
  context.translate(margin, margin);
  for (const layer of layers) {
    const bytes = Uint8ClampedArray.from(atob(layer.data), char => char.charCodeAt(0));
    const bitmap = await createImageBitmap(new ImageData(bytes, layer.side));
    context.drawImage(bitmap, layer.left, layer.top);
  }
  if (barHeight) {
    context.scale(density, density);
    const hues = context.createLinearGradient(0, 0, wheel, 0);
    for (let sixth = 0; sixth <= 6; sixth++)
      hues.addColorStop(sixth / 6, `hsl(${sixth * 60} 100% 50%)`);
    context.fillStyle = hues;
    context.fillRect(0, wheel - barHeight, wheel, barHeight);
  }
  const blob = await canvas.convertToBlob({ type: 'image/webp', quality: 0.9 });
  return btoa(String.fromCharCode(...new Uint8Array(await blob.arrayBuffer())));
}

const browser = await chromium.launch({ executablePath: findChromium() });
const page = await browser.newPage();
for (const [mode, [side, wheel]] of Object.entries(SIZES)) {
  for (const style of ['ring', 'bar']) {
    const picture = await page.evaluate(draw, {
      layers: layersOf(mode, style, wheel),
      side,
      wheel,
      density: DENSITY,
      barHeight: style === 'bar' ? BAR_HEIGHT : 0,
    });
    const file = new URL(`../src/assets/wheelStyles/${mode}-${style}.webp`, import.meta.url);
    await writeFile(file, Buffer.from(picture, 'base64'));
  }
}
await browser.close();
