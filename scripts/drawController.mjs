import { mkdir, writeFile } from 'node:fs/promises';
import { drawPrints } from './controller/prints.mjs';
import { render } from './controller/render.mjs';
import { lookAt } from './controller/scene.mjs';
import { encodePng } from './encodePng.mjs';
import { openDrawingPage } from './openDrawingPage.mjs';

/**
 * Takes the picture of the controller that the console shows, in a studio made of numbers. It lasts some
 * minutes; "800" gives a quick draft: node scripts/drawController.mjs [800]
 */

/** The part of the table that is seen, in the units of the scene. */
const view = { left: -206, top: -211, width: 412 };
/** Twice the 400 px at which it is shown, for dense displays. */
const SIDE = 800;
const renderSide = Number(process.argv[2] ?? 2 * SIDE);

const { draw, close } = await openDrawingPage();
const shapes = `<g transform="translate(${-view.left} ${-view.top})">${drawPrints()}</g>`;
const prints = await draw(shapes, renderSide, view.width);
await close();
const picture = render({ side: renderSide, view, lookAt, prints: prints.data });

/** Several rendered pixels make one. */
function shrink(pixels, side, wantedSide) {
  const factor = side / wantedSide;
  const data = Buffer.alloc(wantedSide * wantedSide * 4);
  for (let at = 0; at < wantedSide * wantedSide; at++) {
    const left = (at % wantedSide) * factor;
    const top = Math.floor(at / wantedSide) * factor;
    const sum = [0, 0, 0, 0];
    for (let y = top; y < top + factor; y++)
      for (let x = left; x < left + factor; x++) {
        const from = (y * side + x) * 4;
        const alpha = pixels[from + 3];
        for (let part = 0; part < 3; part++) sum[part] += pixels[from + part] * alpha;
        sum[3] += alpha;
      }
    for (let part = 0; part < 3; part++)
      data[at * 4 + part] = sum[3] ? Math.round((sum[part] / sum[3]) * 255) : 0;
    data[at * 4 + 3] = Math.round((sum[3] / factor ** 2) * 255);
  }
  return { width: wantedSide, height: wantedSide, data };
}

const folder = new URL('../src/assets/controller/', import.meta.url);
await mkdir(folder, { recursive: true });
await writeFile(
  new URL('zerin_center_default-g0Wga6bF.png', folder),
  encodePng(shrink(picture, renderSide, SIDE)),
);
