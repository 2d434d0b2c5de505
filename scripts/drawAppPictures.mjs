import { mkdir, writeFile } from 'node:fs/promises';
import { encodePng } from './encodePng.mjs';
import { openDrawingPage } from './openDrawingPage.mjs';

/**
 * Draws a tile for each application that the console knows, into src/assets/icons/app. It bears the letters
 * that stand before the application's functions, on a ground of our own: node scripts/drawAppPictures.mjs
 *
 * The hue tells the trade: photographs are blue to green, films violet to red, paintings yellow.
 */

const tiles = {
  'Adobe Photoshop': { hue: 255, letters: 'Ps' },
  'Adobe Lightroom': { hue: 230, letters: 'Lr' },
  'Adobe Lightroom Classic': { hue: 200, letters: 'LrC' },
  'Capture One': { hue: 170, letters: 'C1' },
  'Adobe Premiere Pro': { hue: 290, letters: 'Pr' },
  'Avid Media Composer': { hue: 272, letters: 'MC' },
  'Final Cut Pro': { hue: 315, letters: 'FCP' },
  CapCut: { hue: 345, letters: 'Cc' },
  'DaVinci Resolve': { hue: 20, letters: 'Dv' },
  'CLIP STUDIO PAINT': { hue: 50, letters: 'CSP' },
  'MediBang Paint Pro': { hue: 75, letters: 'MB' },
  'Toon Boom Harmony': { hue: 135, letters: 'TB' },
  // No file can be named "Max/Msp".
  Max_Msp: { hue: 110, letters: 'Max' },
  Others: { hue: 260, chroma: 0.02, letters: '···' },
};

function drawTile({ hue, chroma = 0.115, letters }) {
  return `
    <linearGradient id="ground" x2="0" y2="1">
      <stop stop-color="oklch(0.66 ${chroma} ${hue})"/>
      <stop offset="1" stop-color="oklch(0.52 ${chroma} ${hue})"/>
    </linearGradient>
    <rect width="48" height="48" rx="11" fill="url(#ground)"/>
    <text x="24" y="${letters.length > 2 ? 30.8 : 32.4}" text-anchor="middle" fill="#fff"
      font-family="Arial, 'Liberation Sans'" font-weight="700" font-size="${letters.length > 2 ? 19 : 24}">${letters}</text>`;
}

const folder = new URL('../src/assets/icons/app/', import.meta.url);
const { draw, close } = await openDrawingPage();
await mkdir(folder, { recursive: true });
for (const [name, tile] of Object.entries(tiles))
  await writeFile(new URL(`${name}.png`, folder), encodePng(await draw(drawTile(tile), 48)));
await close();
