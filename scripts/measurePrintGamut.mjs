import { spawnSync } from 'node:child_process';
import { writeFile } from 'node:fs/promises';
import { loadSource } from './loadSource.mjs';

/**
 * Measures which colours offset print reaches, into src/assets/gamut/printBoundary.bin: for both spaces
 * of the Lab plane, 101 lightnesses and 240 hues, the largest chroma in 16 bits. Needs Debian's
 * "liblcms2-utils" and "libgs-common": node scripts/measurePrintGamut.mjs
 */

const PROFILE = '/usr/share/color/icc/ghostscript/default_cmyk.icc';
const STEPS = 20;
const LEVELS = 101;
const HUES = 240;
/** The chroma that 65535 stands for, as a part of the plane's width. */
const REACH = 0.4;
/** Greys, too, are to be found among the plane's texels; in the same measure. */
const LEAST_CHROMA = 0.003;
/**
 * Where the compensation of the black point weighs more than the ink. The boundary of a darker level is
 * that of this one, shrinking straight to black.
 */
const DARKEST_MEASURED = { oklab: 0.28, cielab: 16 };

const { LAB_RANGES } = await loadSource('src/workers/lab/labRanges.ts');
const { linearRgbToLab } = await loadSource('src/common/color/cieLab.ts');
const { linearRgbToOklab } = await loadSource('src/common/color/oklab.ts');
const { xyzToLinearRgb } = await loadSource('src/common/color/xyz.ts');

const toPoint = {
  oklab: linear => linearRgbToOklab(linear),
  cielab: linear => {
    const { L: l, a, b } = linearRgbToLab(linear);
    return { l, a, b };
  },
};

/** Two inks vary and two are full or absent: the outermost colours are among these 24 squares. */
function* inkSquares() {
  for (let first = 0; first < 4; first++) {
    for (let second = first + 1; second < 4; second++) {
      const others = [0, 1, 2, 3].filter(ink => ink !== first && ink !== second);
      for (const [x, y] of [
        [0, 0],
        [0, 100],
        [100, 0],
        [100, 100],
      ]) {
        yield Array.from({ length: (STEPS + 1) ** 2 }, (_, i) => {
          const inks = [0, 0, 0, 0];
          inks[first] = ((i % (STEPS + 1)) / STEPS) * 100;
          inks[second] = (Math.floor(i / (STEPS + 1)) / STEPS) * 100;
          inks[others[0]] = x;
          inks[others[1]] = y;
          return inks;
        });
      }
    }
  }
}

/** As linear sRGB, with paper as white and the darkest print as black. */
function print(mixtures) {
  const { stdout, stderr, status } = spawnSync(
    'transicc',
    ['-i', PROFILE, '-o', '*XYZ', '-t', '1', '-b', '-n'],
    { input: mixtures.map(inks => inks.join(' ')).join('\n'), encoding: 'utf8' },
  );
  if (status !== 0) throw new Error(`transicc failed: ${stderr}`);
  const lines = stdout.trim().split('\n');
  if (lines.length !== mixtures.length) throw new Error(`transicc gave ${lines.length} colours`);
  return lines.map(line => xyzToLinearRgb(toDaylight(line.trim().split(/\s+/).map(Number))));
}

/** Profiles see white at 5000 K, screens at 6500 K (Bradford's adaptation). */
function toDaylight([x, y, z]) {
  return {
    x: 0.9555766 * x - 0.0230393 * y + 0.0631636 * z,
    y: -0.0282895 * x + 1.0099416 * y + 0.0210077 * z,
    z: 0.0122982 * x - 0.020483 * y + 1.3299098 * z,
  };
}

function* trianglesOf(square) {
  const side = STEPS + 1;
  for (let i = 0; i < side * STEPS; i++) {
    if (i % side === STEPS) continue;
    yield [square[i], square[i + 1], square[i + side]];
    yield [square[i + 1], square[i + side], square[i + side + 1]];
  }
}

/** Where the triangle's edges pass through a lightness: two points, or none. */
function cut(triangle, l) {
  const points = [];
  for (let i = 0; i < 3; i++) {
    const [from, to] = [triangle[i], triangle[(i + 1) % 3]];
    if (from.l < l === to.l < l) continue;
    const t = (l - from.l) / (to.l - from.l);
    points.push({ a: from.a + t * (to.a - from.a), b: from.b + t * (to.b - from.b) });
  }
  return points;
}

/** Raises the chroma of each hue that the line from p to q passes. */
function widen(chromas, [p, q]) {
  const turn = p.a * q.b - p.b * q.a;
  if (turn === 0) return;
  const [from, to] = turn > 0 ? [p, q] : [q, p];
  const hueOf = ({ a, b }) => (Math.atan2(b, a) / (2 * Math.PI)) * HUES;
  const start = hueOf(from);
  const end = hueOf(to) < start ? hueOf(to) + HUES : hueOf(to);
  for (let hue = Math.ceil(start); hue <= end; hue++) {
    const angle = (hue / HUES) * 2 * Math.PI;
    const [x, y] = [Math.cos(angle), Math.sin(angle)];
    const chroma = Math.abs(turn) / ((to.b - from.b) * x - (to.a - from.a) * y);
    const index = (hue + HUES) % HUES;
    chromas[index] = Math.max(chromas[index], chroma);
  }
}

/** The largest chroma of each hue at one lightness. */
function measureLevel(triangles, l) {
  const chromas = new Array(HUES).fill(0);
  for (const triangle of triangles) {
    const line = cut(triangle, l);
    if (line.length === 2) widen(chromas, line);
  }
  return chromas;
}

const squares = [...inkSquares()];
const printed = print(squares.flat());
const levels = ['oklab', 'cielab'].flatMap(space => {
  const { lMin, lMax, aMin, aMax } = LAB_RANGES[space];
  const points = printed.map(toPoint[space]);
  const triangles = squares.flatMap(({ length }, i) => [
    ...trianglesOf(points.slice(i * length, (i + 1) * length)),
  ]);
  return Array.from({ length: LEVELS }, (_, level) => {
    const l = lMin + (level / (LEVELS - 1)) * (lMax - lMin);
    const measured = Math.max(l, DARKEST_MEASURED[space]);
    return measureLevel(triangles, measured).map(chroma => {
      const part = Math.max(LEAST_CHROMA, (chroma * l) / measured / (aMax - aMin));
      if (part > REACH) throw new Error(`The chroma ${chroma} is beyond reach`);
      return Math.round((part / REACH) * 65535);
    });
  });
});
const file = new URL('../src/assets/gamut/printBoundary.bin', import.meta.url);
await writeFile(file, Uint16Array.from(levels.flat()));
