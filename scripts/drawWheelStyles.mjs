import { writeFile } from 'node:fs/promises';
import { chromium } from 'playwright';
import { loadSource } from './loadSource.mjs';

/**
 * Draws the pictures by which a painter chooses the style of a wheel, into src/assets/wheelStyles. They
 * are small wheels, drawn as the large ones are: node scripts/drawWheelStyles.mjs
 */

const { findChromium } = await loadSource('src/desktop/chromium/findChromium.ts');
const { drawLayer, getLayerSide } = await loadSource('src/common/wheels/staticLayers.ts');
const { resolveColorWheelGeometry } = await loadSource('src/common/wheels/wheelGeometry.ts');

const DENSITY = 4;
const HUE = 215;
const WHEEL = 40;
const BAR_HEIGHT = 6;
const GAP = 3;

function pictureOf(layer, center, size) {
  const side = getLayerSide(layer);
  const pixels = new Int32Array(side * side);
  drawLayer(pixels, layer);
  const data = Buffer.from(pixels.buffer).toString('base64');
  return { data, side, left: center.x - size / 2, top: center.y - size / 2, size };
}

/** The pictures of which a wheel is made, in a square of its own. */
function layersOf(mode, layoutStyle) {
  const geometry = resolveColorWheelGeometry({
    renderWidth: WHEEL,
    canvasSize: layoutStyle === 'ring' ? WHEEL : WHEEL - BAR_HEIGHT - GAP,
    padding: 0,
    hueRingWidth: 5,
    squareSize: layoutStyle === 'ring' ? 20 : WHEEL - BAR_HEIGHT - GAP,
    ringTopOffset: 0,
    layoutStyle,
    canvasExtra: 0,
  });
  const { centerX, centerY, hslCenterX, squareSize, centerAreaRadius } = geometry;
  // Drawn as on a ring also above a bar: so small, the plane behind the triangle is only a smudge.
  const drawn = {
    ...geometry,
    layoutStyle: 'ring',
    innerRadius: layoutStyle === 'ring' ? geometry.innerRadius : centerAreaRadius,
  };
  const center = { type: 'center', geometry: drawn, mode, hue: HUE, hslPlaneBase: {} };
  const centerSize = mode === 'hsl' ? getLayerSide(center) / 3 : squareSize;
  const middle = { x: mode === 'hsl' ? hslCenterX : centerX, y: centerY };
  const layers = [pictureOf(center, middle, centerSize)];
  if (layoutStyle === 'ring') {
    const ring = { type: 'ring', geometry, hueRingSize: WHEEL, renderScale: DENSITY };
    layers.push(pictureOf(ring, { x: centerX, y: centerY }, WHEEL));
  }
  return layers;
}

/** Runs in the page. */
async function draw({ layers, side, wheel, density, barHeight }) {
  const canvas = new OffscreenCanvas(side * density, side * density);
  const context = canvas.getContext('2d');
  context.imageSmoothingQuality = 'high';
  context.scale(density, density);
  context.translate((side - wheel) / 2, (side - wheel) / 2);
  for (const { data, side: pixels, left, top, size } of layers) {
    const bytes = Uint8ClampedArray.from(atob(data), char => char.charCodeAt(0));
    const bitmap = await createImageBitmap(new ImageData(bytes, pixels));
    context.drawImage(bitmap, left, top, size, size);
  }
  if (barHeight) {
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
for (const mode of ['hsl', 'hsv', 'vhsv']) {
  for (const style of ['ring', 'bar']) {
    const picture = await page.evaluate(draw, {
      layers: layersOf(mode, style),
      side: 48,
      wheel: WHEEL,
      density: DENSITY,
      barHeight: style === 'bar' ? BAR_HEIGHT : 0,
    });
    const file = new URL(`../src/assets/wheelStyles/${mode}-${style}.webp`, import.meta.url);
    await writeFile(file, Buffer.from(picture, 'base64'));
  }
}
await browser.close();
