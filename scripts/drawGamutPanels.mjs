/*
 * Renders twelve WebP pictures of a CIELab colour panel: three sizes, with all colours or only the
 * printable ones, in two themes. Node computes the raw pixels of the a/b plane and the lightness
 * strip; a Chromium page then lays them out on a canvas, adds the icon and returns the encoded
 * image as base64 to be written.
 */
import { readFile, writeFile } from 'node:fs/promises';
import { chromium } from 'playwright';
import { loadSource } from './loadSource.mjs';

/**
 * Draws the pictures that stand for the hidden colour panel while a layout is edited, into
 * src/assets/placeholders. Run it after a change of the panel's layout, or of what print reaches:
 * node scripts/drawGamutPanels.mjs
 */

const { findChromium } = await loadSource('src/desktop/chromium/findChromium.ts');
const { labToLinearRgb } = await loadSource('src/common/color/cieLab.ts');
const { linearRgbToRgb } = await loadSource('src/common/color/srgb.ts');
const { getColorPickerGamutCanvasBackground } = await loadSource('src/common/picker/theme.ts');
const { getLABLayout } = await loadSource('src/pages/picker/state/looks/sectionSizes.ts');

const DENSITY = 2;
/**
 * The plane is drawn at this L, the strip at this a and b.
 */
const SHOWN = { L: 62, a: 30, b: 26 };

// As measurePrintGamut.mjs writes it; the CIELab half.
const boundaryFile = await readFile(
  new URL('../src/assets/gamut/printBoundary.bin', import.meta.url),
);
/**
 * For each of 101 lightness levels there are 240 hues, and 65535 stands for a chroma of 102.
 * Copying the Buffer gives the bytes memory of their own, so that `.buffer` starts with the file;
 * the first 24240 numbers are skipped.
 */
const [LEVELS, HUES, REACH] = [101, 240, 0.4 * 255];
const boundary = new Uint16Array(new Uint8Array(boundaryFile).buffer).subarray(LEVELS * HUES);

function isPrintable({ L, a, b }) {
  // Adding HUES keeps the position positive for negative angles, and the modulo below wraps the
  // last hue to the first. For a 30, b 26 it is about 267.28, so hues 27 and 28 are blended, the
  // latter by 0.28.
  const hue = (Math.atan2(b, a) / (2 * Math.PI)) * HUES + HUES;
  const index = Math.floor(hue);
  const [from, to] = [index, index + 1].map(i => boundary[Math.round(L) * HUES + (i % HUES)]);
  const largest = ((from + (hue - index) * (to - from)) / 65535) * REACH;
  return Math.hypot(a, b) <= largest;
}

function pixels(width, height, hidden, labAt) {
  const data = Buffer.alloc(width * height * 4);
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      // Dividing by one less than the size lets both edges reach exactly 0 and 1. With a height of
      // 1, y is 0 / 0, so the strip's `labAt` must not use it.
      const lab = labAt(x / (width - 1), y / (height - 1));
      // Skipped pixels stay transparent, and the background shows through them.
      if (hidden && !isPrintable(lab)) continue;
      const { r, g, b } = linearRgbToRgb(labToLinearRgb(lab));
      data.set([r, g, b, 255], (y * width + x) * 4);
    }
  }
  return { width, height, data: data.toString('base64') };
}

/** Runs in the page. */
async function draw({ plane, axis, layout, density, background, iconColor }) {
  // The function is sent to the browser as source, so whatever it needs from this module must come
  // in its argument.
  const canvas = new OffscreenCanvas(
    layout.mainCanvasSize * density,
    layout.naturalHeight * density,
  );
  const context = canvas.getContext('2d');
  context.scale(density, density);
  const { mainCanvasSize, axisWidth, axisHeight, modeButtonSize, footerMarginTop } = layout;
  const axisTop = mainCanvasSize + footerMarginTop;

  const paint = async ({ width, height, data }, x, y, w, h) => {
    const bytes = Uint8ClampedArray.from(atob(data), char => char.charCodeAt(0));
    const bitmap = await createImageBitmap(new ImageData(bytes, width, height));
    context.fillStyle = background;
    context.fillRect(x, y, w, h);
    context.drawImage(bitmap, x, y, w, h);
  };
  await paint(plane, 0, 0, mainCanvasSize, mainCanvasSize);
  await paint(axis, 0, axisTop, axisWidth, axisHeight);

  // The icon's path is drawn on a grid of 24 units; it sits at the right edge, its middle level
  // with the strip's.
  const unit = modeButtonSize / 24;
  context.translate(mainCanvasSize - modeButtonSize, axisTop - (modeButtonSize - axisHeight) / 2);
  context.scale(unit, unit);
  context.strokeStyle = iconColor;
  context.lineWidth = 1.5;
  context.lineJoin = 'round';
  context.stroke(new Path2D('M3 18 L9.5 7 L13 13 L15 10 L21 18 Z'));

  const blob = await canvas.convertToBlob({ type: 'image/webp', quality: 0.85 });
  return btoa(String.fromCharCode(...new Uint8Array(await blob.arrayBuffer())));
}

const browser = await chromium.launch({ executablePath: findChromium() });
const page = await browser.newPage();
for (const size of ['small', 'medium', 'large']) {
  const layout = getLABLayout(size);
  const side = layout.mainCanvasSize * DENSITY;
  for (const gamut of ['full', 'hidden']) {
    const hidden = gamut === 'hidden';
    // Runs a from -128 to 127 rightwards and b from 127 down to -128, so that positive b is on
    // top.
    const plane = pixels(side, side, hidden, (x, y) => ({
      ...SHOWN,
      a: -128 + 255 * x,
      b: 127 - 255 * y,
    }));
    const axis = pixels(layout.axisWidth * DENSITY, 1, hidden, x => ({ ...SHOWN, L: 100 * x }));
    for (const theme of ['dark', 'light']) {
      const dimmed = theme === 'dark' ? 'rgba(255,255,255,0.45)' : 'rgba(0,0,0,0.45)';
      const picture = await page.evaluate(draw, {
        plane,
        axis,
        layout,
        density: DENSITY,
        background: getColorPickerGamutCanvasBackground(theme).css,
        iconColor: hidden ? '#426BFF' : dimmed,
      });
      const name = `${gamut}-gamut-panel-${theme}-${size}.webp`;
      const file = new URL(`../src/assets/placeholders/${name}`, import.meta.url);
      await writeFile(file, Buffer.from(picture, 'base64'));
    }
  }
}
await browser.close();
