/*
 * Each card's colours are turned into hex, regrouped into columns and handed to the drawing
 * function that stands at the card's `id` in `pictures`. The function returns SVG markup, which a
 * Chromium page of the picture's size shows and a screenshot saves at the card's `image` path.
 * What the functions scatter comes from a generator seeded by the `id`, so an added or moved
 * `random()` call shifts the numbers after it and redraws the rest of that picture.
 */
import { fileURLToPath } from 'node:url';
import { chromium } from 'playwright';
import { loadSource } from './loadSource.mjs';

/**
 * Draws the picture of every built-in swatch card from the card's own colours, each of them at least
 * once. Run it after a change of the colours: node scripts/drawSwatchCardPictures.mjs
 *
 * `columns` are the ten columns of a card, each with its three colours from top to bottom.
 */

const { oklchToHex } = await loadSource('src/common/color/oklch.ts');
const { findChromium } = await loadSource('src/desktop/chromium/findChromium.ts');
const { DEFAULT_SWATCH_CARDS } = await loadSource(
  'src/pages/picker/state/cards/defaultSwatchCards.ts',
);

const WIDTH = 960;
const HEIGHT = 640;
const COLUMNS = 10;

/**
 * The order is the mapping: `id` 0 gets the heads, 6 the clouds. An `id` without an entry here
 * makes the call below throw.
 */
const pictures = [
  drawHeads,
  drawFlowers,
  drawForest,
  drawScales,
  drawMountains,
  drawWall,
  drawClouds,
];

function drawHeads(columns) {
  const cell = { width: WIDTH / 5, height: HEIGHT / 2 };
  const heads = columns.map(([light, base, shade], index) => {
    const [, background] = columns[(index + 5) % COLUMNS];
    const clip = `head${index}`;
    const position = `translate(${(index % 5) * cell.width} ${index < 5 ? 0 : cell.height})`;
    return `<g transform="${position}">
      <rect width="${cell.width}" height="${cell.height}" fill="${background}"/>
      <clipPath id="${clip}">
        <path d="M72 160v44c-8 24 -52 20 -60 70v46h168v-46c-8 -50 -52 -46 -60 -70v-44z"/>
        <ellipse cx="96" cy="122" rx="54" ry="72"/>
      </clipPath>
      <g clip-path="url(#${clip})">
        <rect width="${cell.width}" height="${cell.height}" fill="${shade}"/>
        <ellipse cx="80" cy="114" rx="54" ry="76" fill="${base}"/>
        <ellipse cx="64" cy="100" rx="40" ry="54" fill="${light}"/>
        <path d="M0 320v-70q76 -30 150 24v46z" fill="${base}"/>
        <path d="M0 320v-52q50 -22 92 20v32z" fill="${light}"/>
      </g>
    </g>`;
  });
  return heads.join('');
}

function drawFlowers(columns, random) {
  const [pale, green, deepGreen] = columns[4];
  const leaves = Array.from({ length: 60 }, (_, index) => {
    const [x, y] = [random() * WIDTH, random() * HEIGHT];
    const turn = `rotate(${random() * 180} ${x} ${y})`;
    const color = index % 2 ? green : deepGreen;
    return `<ellipse cx="${x}" cy="${y}" rx="64" ry="18" fill="${color}" transform="${turn}"/>`;
  });
  const flowers = columns.map(([light, base, deep], index) => {
    const x = 100 + (index % 5) * 190;
    const y = (index < 5 ? 150 : 450) + (index % 2) * 40;
    const petals = (color, length, offset) =>
      Array.from({ length: 8 }, (_, petal) => {
        // Each petal is drawn upright with its lower end on the flower's centre, so turning it
        // about that point by 45 degrees a step fans out eight.
        const turn = `rotate(${offset + petal * 45} ${x} ${y})`;
        const shape = `cx="${x}" cy="${y - length / 2}" rx="${length / 4.4}" ry="${length / 2}"`;
        return `<ellipse ${shape} fill="${color}" transform="${turn}"/>`;
      }).join('');
    const turn = random() * 45;
    const heart = `<circle cx="${x}" cy="${y}" r="24" fill="${deep}"/>`;
    return petals(base, 118, turn) + petals(light, 85, turn + 22.5) + heart;
  });
  return fill(pale) + leaves.join('') + flowers.join('');
}

function drawForest(columns, random) {
  const row = (tone, ground, height) =>
    columns.map((column, index) => {
      const x = 48 + index * 96 + random() * 30;
      const size = height + random() * 70;
      // The tiers overlap by half, and the last ends on the ground: with size 300 and ground 420
      // the tops lie at 120, 180, 240 and 300, each tier 120 high.
      const tiers = [0, 1, 2, 3].map(tier => {
        const halfWidth = size * (0.12 + tier * 0.05);
        const top = ground - size + tier * size * 0.2;
        return `M${x} ${top}l${halfWidth} ${size * 0.4}h${-2 * halfWidth}z`;
      });
      return `<path d="${tiers.join('')}" fill="${column[tone]}"/>`;
    });
  const mist = columns[9][2];
  return [fill(mist), ...row(2, 420, 300), ...row(1, 560, 330), ...row(0, 700, 330)].join('');
}

function drawScales(columns) {
  const radius = 80;
  const gap = columns[0][0];
  // Rows lie 40 apart and every second one is shifted by a radius, so the circles leave no hole
  // and no background is needed.
  const scales = Array.from({ length: 19 * 8 }, (_, index) => {
    const [row, place] = [Math.floor(index / 8), index % 8];
    const x = place * 2 * radius - (row % 2) * radius;
    const y = (row * radius) / 2;
    // Steps of 3 do not meet the same column twice within a row of eight: row 0 takes 0, 3, 6, 9,
    // 2, 5, 8, 1.
    const [light, base, deep] = columns[(place * 3 + row * 7) % COLUMNS];
    const ring = (color, size) => `<circle cx="${x}" cy="${y}" r="${size}" fill="${color}"/>`;
    return ring(gap, radius) + ring(deep, 75) + ring(base, 56) + ring(light, 35);
  });
  return scales.join('');
}

function drawMountains(columns, random) {
  const [ink, silk, ochre, cinnabar, gamboge, malachite, verdigris, azurite, indigo, rouge] =
    columns;
  const mountain = (tones, x, top, halfWidth) =>
    tones.map((color, step) => {
      // Each tone starts 46 lower and is narrower than the one before, which so stays visible as a
      // band: a top of 210 and a half width of 330 give peaks at 210, 256, 302 and feet of 330,
      // 264, 198.
      const peak = top + step * 46;
      const foot = halfWidth * (1 - step * 0.2);
      const lean = halfWidth * (0.05 + random() * 0.08);
      const left = `C${x - foot * 0.5} ${HEIGHT - 60} ${x - foot * 0.4} ${peak} ${x - lean} ${peak}`;
      const right = `S${x + foot * 0.4} ${HEIGHT - 90} ${x + foot} ${HEIGHT}`;
      return `<path fill="${color}" d="M${x - foot} ${HEIGHT}${left}${right}z"/>`;
    });
  return [
    fill(silk[2]),
    `<circle cx="730" cy="130" r="62" fill="${cinnabar[1]}"/>`,
    ...mountain(rouge, 560, 210, 330),
    ...mountain(indigo, 250, 120, 300),
    ...mountain(azurite, 430, 200, 270),
    ...mountain(verdigris, 860, 250, 290),
    ...mountain(malachite, 90, 290, 280),
    ...mountain(gamboge, 640, 360, 230),
    ...mountain(ochre, 300, 410, 260),
    ...mountain(cinnabar, 880, 450, 220),
    ...mountain(silk, 500, 480, 240),
    ...mountain(ink, 120, 500, 260),
  ].join('');
}

function drawWall(columns, random) {
  const joint = columns[9][2];
  const colors = columns.flat().filter(color => color !== joint);
  const stones = [];
  for (let y = 5; y < HEIGHT; y += 71) {
    // A row starts up to 60 left of the edge, so that joints do not line up; as no stone is
    // narrower than 60, the first still reaches the picture.
    for (let x = -random() * 60; x < WIDTH; ) {
      const width = 60 + random() * 90;
      const shape = `x="${x}" y="${y}" width="${width}" height="63" rx="${14 + random() * 14}"`;
      // With 29 colours left, steps of 7 visit all of them before one repeats: 0, 7, 14, 21, 28, 6
      // and so on.
      stones.push(`<rect ${shape} fill="${colors[(stones.length * 7) % colors.length]}"/>`);
      x += width + 8;
    }
  }
  return fill(joint) + stones.join('');
}

function drawClouds(columns, random) {
  const night = columns.map(column => column[2]);
  const evening = columns.map(column => column[0]);
  const day = columns.map(column => column[1]);
  // From top to bottom this gives the middle colours from column 9 to 0, the first from 0 to 9 and
  // the third from 9 to 0, so the groups meet at the same column.
  const tones = [...night, ...evening.toReversed(), ...day].toReversed();
  const bands = tones.map((color, index) => {
    const y = (index * HEIGHT) / tones.length;
    const [a, b] = [random() * 60 - 30, random() * 60 - 30];
    const crest = `C240 ${y + a} 320 ${y - a} 480 ${y}S720 ${y + b} ${WIDTH} ${y - b / 3}`;
    return `<path fill="${color}" d="M0 ${y + a / 3}${crest}V${HEIGHT}H0z"/>`;
  });
  const sun = `<circle cx="650" cy="196" r="54" fill="${columns[9][1]}"/>`;
  // Band 11 begins near 235 and the sun reaches down to 250, so the bands from there on hide its
  // lower rim.
  return [fill(tones[0]), ...bands.slice(0, 11), sun, ...bands.slice(11)].join('');
}

function fill(color) {
  return `<rect width="${WIDTH}" height="${HEIGHT}" fill="${color}"/>`;
}

/** The same numbers in every run, so that an unchanged card keeps its picture. */
function createRandom(seed) {
  // A state of 0 would stay 0 for ever, so the card with `id` 0 needs the 1 added below. The
  // products stay under 2 to the power of 53 and are exact; seed 1 gives about 0.178 first.
  let state = seed * 7919;
  return () => {
    state = (state * 48271) % 2147483647;
    return state / 2147483647;
  };
}

/**
 * Without the fixed profile, the screen's own could shift the colours in the screenshots.
 */
const browser = await chromium.launch({
  executablePath: findChromium(),
  args: ['--force-color-profile=srgb'],
});
const page = await browser.newPage({ viewport: { width: WIDTH, height: HEIGHT } });
for (const { id, image, colors } of DEFAULT_SWATCH_CARDS) {
  const hexes = colors.map(oklchToHex);
  // The list holds the ten top colours, then the middle, then the bottom ones: column 3 takes
  // entries 3, 13 and 23.
  const columns = hexes
    .slice(0, COLUMNS)
    .map((top, column) => [top, hexes[column + COLUMNS], hexes[column + 2 * COLUMNS]]);
  const drawing = pictures[id](columns, createRandom(id + 1));
  const svg = `<svg width="${WIDTH}" height="${HEIGHT}" style="display:block">${drawing}</svg>`;
  await page.setContent(`<body style="margin:0">${svg}`);
  const file = new URL(`../src/pages/picker/state/cards/${image}`, import.meta.url);
  await page.screenshot({ path: fileURLToPath(file) });
}
await browser.close();
