/*
 * Each part's drawing becomes static SVG markup, which a Chromium page turns into pixels at the
 * look's side and `encodePng` packs into a file named after part and look. Drawings and colours
 * are loaded from the TypeScript sources, so a change there shows only after another run. One page
 * draws the pictures in turn, and it has to be closed last, or the browser would keep the script
 * from ending.
 */
import { mkdir, writeFile } from 'node:fs/promises';
import { renderToStaticMarkup } from 'react-dom/server';
import { encodePng } from './encodePng.mjs';
import { loadSource } from './loadSource.mjs';
import { openDrawingPage } from './openDrawingPage.mjs';

/**
 * Draws the controller's controls into src/assets/icons/key, each in the looks in which the console may
 * show it: node scripts/drawKeyPictures.mjs
 */

const { drawIcon } = await loadSource('src/pages/kit/icons/drawIcon.ts');
const { keyPartColors, keyPartDrawings } = await loadSource(
  'src/pages/console/icons/drawings/keyParts.ts',
);
const { keyActions } = await loadSource('src/pages/console/icons/drawings/keyActions.ts');

const looks = {
  colorful: { side: 96, mark: '#fff' },
  dark: { side: 48, color: '#2b2b2c', mark: '#fff' },
  gray: { side: 48, color: '#a3a5ad', mark: '#fff' },
  blue: { side: 48, color: '#376fff', mark: '#fff' },
  black: { side: 40, color: '#000', mark: '#fff' },
  white: { side: 40, color: '#fff', mark: '#2b2b2c' },
};
const looksOf = {
  ball: ['colorful'],
  ballx: ['colorful', 'dark'],
  bally: ['colorful', 'dark'],
  ball_click: ['colorful', 'dark'],
  top_bar_l: ['colorful', 'dark'],
  top_bar_r: ['colorful', 'dark'],
  noset: ['blue', 'dark', 'gray'],
};
const folder = new URL('../src/assets/icons/key/', import.meta.url);

const { draw, close } = await openDrawingPage();
await mkdir(folder, { recursive: true });
for (const [part, drawPart] of Object.entries(keyPartDrawings)) {
  // A part that `looksOf` does not name gets all six looks; `noset` gets three files.
  for (const name of looksOf[part] ?? Object.keys(looks)) {
    const { side, ...look } = looks[name];
    // `colorful` brings no `color`, so the part's own stays; in the other looks `color` is spread
    // later and wins.
    const shapes = renderToStaticMarkup(
      drawIcon(drawPart({ color: keyPartColors[part], ...look })),
    );
    const picture = await draw(shapes, side);
    await writeFile(new URL(`${part}_${name}.png`, folder), encodePng(picture));
  }
}
const doublePress = renderToStaticMarkup(drawIcon(keyActions['double-press']));
const picture = await draw(`<g color="${looks.gray.color}">${doublePress}</g>`, looks.gray.side);
await writeFile(new URL('x2.png', folder), encodePng(picture));
await close();
