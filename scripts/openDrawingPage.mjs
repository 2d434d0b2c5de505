import { chromium } from 'playwright';
import { loadSource } from './loadSource.mjs';

/** A page that turns shapes into the pixels of a square picture. They lie on the icons' grid, or `grid`. */
export async function openDrawingPage() {
  const { findChromium } = await loadSource('src/desktop/chromium/findChromium.ts');
  const browser = await chromium.launch({ executablePath: findChromium() });
  const page = await browser.newPage();
  return {
    async draw(shapes, side, grid = 48) {
      const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${side}" height="${side}" viewBox="0 0 ${grid} ${grid}">${shapes}</svg>`;
      const pixels = await page.evaluate(readPixels, { svg, side });
      return { width: side, height: side, data: Buffer.from(pixels, 'base64') };
    },
    close: () => browser.close(),
  };
}

/** Runs in the page. */
async function readPixels({ svg, side }) {
  const image = new Image();
  image.src = `data:image/svg+xml,${encodeURIComponent(svg)}`;
  await image.decode();
  const context = new OffscreenCanvas(side, side).getContext('2d');
  context.drawImage(image, 0, 0);
  const { data } = context.getImageData(0, 0, side, side);
  return btoa(Array.from(data, byte => String.fromCharCode(byte)).join(''));
}
