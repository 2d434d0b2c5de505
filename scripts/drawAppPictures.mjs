import { mkdir, writeFile } from 'node:fs/promises';
import { encodePng } from './encodePng.mjs';
import { openDrawingPage } from './openDrawingPage.mjs';

/**
 * Draws a tile for each application that the console knows, into src/assets/icons/app. A tile tells what
 * people do with the application and leaves its maker's logo alone: node scripts/drawAppPictures.mjs
 *
 * The hue tells the trade: photographs are blue to green, films violet to red, paintings yellow.
 */

const line = (d, width = 2.6) =>
  `<path d="${d}" fill="none" stroke="#fff" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;
const full = (d, opacity = 1) => `<path d="${d}" fill="#fff" fill-opacity="${opacity}"/>`;
const disc = (x, y, radius, opacity) =>
  full(
    `M${x - radius} ${y}a${radius} ${radius} 0 0 1 ${2 * radius} 0a${radius} ${radius} 0 0 1-${2 * radius} 0z`,
    opacity,
  );

function drawAperture() {
  const at = (degrees, radius) => {
    const angle = (degrees * Math.PI) / 180;
    return `${24 + radius * Math.cos(angle)} ${24 + radius * Math.sin(angle)}`;
  };
  const blades = [0, 60, 120, 180, 240, 300].map(turn => `M${at(turn, 6)}L${at(turn + 94, 13)}`);
  return line(`M37 24a13 13 0 1 1-26 0 13 13 0 0 1 26 0z${blades.join('')}`, 2.2);
}

const tiles = {
  'Adobe Photoshop': {
    hue: 255,
    symbol: line('M24 11l13 6.5L24 24l-13-6.5zM11 24l13 6.5L37 24M11 30.5L24 37l13-6.5'),
  },
  'Adobe Lightroom': {
    hue: 230,
    symbol:
      line(
        'M14 13h20a3 3 0 0 1 3 3v16a3 3 0 0 1-3 3H14a3 3 0 0 1-3-3V16a3 3 0 0 1 3-3zM12 32l8-9 6 6.5 3.5-3.5 6.5 6',
      ) + disc(29.5, 20, 2.4),
  },
  'Adobe Lightroom Classic': { hue: 200, symbol: drawAperture() },
  'Capture One': { hue: 170, symbol: line('M12 11v25h25M16 32c11-1 8-18 20-19') },
  'Adobe Premiere Pro': {
    hue: 290,
    symbol:
      full(
        'M13 13h10a2 2 0 0 1 0 5H13a2 2 0 0 1 0-5zM16 21.5h6.5v5H16a2 2 0 0 1 0-5zM13 30h6a2 2 0 0 1 0 5h-6a2 2 0 0 1 0-5z',
      ) +
      full(
        'M31 13h5a2 2 0 0 1 0 5h-5zM31 21.5h2a2 2 0 0 1 0 5h-2zM31 30h5a2 2 0 0 1 0 5h-5z',
        0.6,
      ) +
      line('M27 10.5v27', 2.2),
  },
  'Avid Media Composer': {
    hue: 272,
    symbol: line(
      'M11.5 22h25v11a3 3 0 0 1-3 3h-19a3 3 0 0 1-3-3zM11.5 22l-.8-4.6 24.6-5.6.8 4.5zM17.5 15.8l3.5 3.9M25.5 14l3.5 3.9',
    ),
  },
  'Final Cut Pro': {
    hue: 315,
    symbol: line(
      'M14 12h20a2 2 0 0 1 2 2v20a2 2 0 0 1-2 2H14a2 2 0 0 1-2-2V14a2 2 0 0 1 2-2zM18 12v24M30 12v24M18 24h12M12 20h6M12 28h6M30 20h6M30 28h6',
      2.2,
    ),
  },
  CapCut: {
    hue: 345,
    symbol:
      line('M18 10h12a3 3 0 0 1 3 3v22a3 3 0 0 1-3 3H18a3 3 0 0 1-3-3V13a3 3 0 0 1 3-3z') +
      full('M21.5 19v10l8-5z'),
  },
  'DaVinci Resolve': {
    hue: 20,
    symbol:
      line('M36.5 24a12.5 12.5 0 1 1-25 0 12.5 12.5 0 0 1 25 0z') + full('M24 16a8 8 0 0 1 0 16z'),
  },
  'CLIP STUDIO PAINT': {
    hue: 50,
    symbol: line(
      'M15 10.5h18a2 2 0 0 1 2 2v23a2 2 0 0 1-2 2H15a2 2 0 0 1-2-2v-23a2 2 0 0 1 2-2zM13 21l22 3M25.5 22.7L22 37.5',
    ),
  },
  'MediBang Paint Pro': {
    hue: 75,
    symbol:
      line('M35.5 12.5L23 26') +
      full('M20.5 25.5c2.5.3 4 2 4 4.5 0 4-4 6.5-12 6 3-2 2.5-4.5 3.3-7 .7-2.2 2.5-3.7 4.7-3.5z'),
  },
  'Toon Boom Harmony': {
    hue: 135,
    symbol: disc(17, 29, 6.5, 0.35) + disc(22.5, 23.5, 6.5, 0.55) + disc(30, 19, 7.5),
  },
  Others: {
    hue: 260,
    chroma: 0.02,
    symbol:
      full(
        [
          [12.5, 12.5],
          [26, 12.5],
          [12.5, 26],
        ]
          .map(
            ([x, y]) =>
              `M${x + 2.5} ${y}h4.5a2.5 2.5 0 0 1 2.5 2.5v4.5a2.5 2.5 0 0 1-2.5 2.5h-4.5a2.5 2.5 0 0 1-2.5-2.5v-4.5a2.5 2.5 0 0 1 2.5-2.5z`,
          )
          .join(''),
      ) + disc(30.75, 30.75, 4.75),
  },
};

function drawTile({ hue, chroma = 0.115, symbol }) {
  return `
    <linearGradient id="ground" x2="0" y2="1">
      <stop stop-color="oklch(0.72 ${chroma} ${hue})"/>
      <stop offset="1" stop-color="oklch(0.58 ${chroma} ${hue})"/>
    </linearGradient>
    <rect width="48" height="48" rx="11" fill="url(#ground)"/>
    ${symbol}`;
}

const folder = new URL('../src/assets/icons/app/', import.meta.url);
const { draw, close } = await openDrawingPage();
await mkdir(folder, { recursive: true });
for (const [name, tile] of Object.entries(tiles))
  await writeFile(new URL(`${name}.png`, folder), encodePng(await draw(drawTile(tile), 48)));
await close();
