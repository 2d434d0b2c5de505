import { type Hsv as CuloriHsv, type Rgb as CuloriRgb, converter } from 'culori';
import { bench, describe } from 'vitest';
import type { ColorSource } from '../src/common/color/colorInfo';
import { createCompleteColorInfo } from '../src/pages/picker/color/createCompleteColorInfo';

/*
 * A colour record is built on every pointer move. culori converts the same colours into the seven
 * spaces that it knows; a record holds CMYK and V-HSV as well.
 */

const toRgb = converter('rgb');
const toHsv = converter('hsv');
const toHsl = converter('hsl');
const toLab = converter('lab65');
const toLch = converter('lch65');
const toOklab = converter('oklab');
const toOklch = converter('oklch');

const count = 1000;
const previous = createCompleteColorInfo({ type: 'HSV', value: { h: 200, s: 80, v: 90 } });

const hsvMoves = Array.from({ length: count }, (_, i) => ({
  h: (i * 7) % 360,
  s: (i * 13) % 101,
  v: (i * 29) % 101,
}));
const rgbMoves = Array.from({ length: count }, (_, i) => ({
  r: (i * 7) % 256,
  g: (i * 13) % 256,
  b: (i * 29) % 256,
}));

const ours = {
  hsv: hsvMoves.map((value): ColorSource => ({ type: 'HSV', value })),
  rgb: rgbMoves.map((value): ColorSource => ({ type: 'RGB', value })),
};
const theirs: { hsv: CuloriHsv[]; rgb: CuloriRgb[] } = {
  hsv: hsvMoves.map(({ h, s, v }) => ({ mode: 'hsv', h, s: s / 100, v: v / 100 })),
  rgb: rgbMoves.map(({ r, g, b }) => ({ mode: 'rgb', r: r / 255, g: g / 255, b: b / 255 })),
};

// Results are kept so that no engine can drop the work.
let last: unknown;

for (const space of ['hsv', 'rgb'] as const) {
  describe(`${count} colours edited in ${space.toUpperCase()}`, () => {
    bench('colour records', () => {
      for (const source of ours[space]) last = createCompleteColorInfo(source, previous);
    });

    bench('culori', () => {
      for (const color of theirs[space]) {
        last = {
          rgb: toRgb(color),
          hsv: toHsv(color),
          hsl: toHsl(color),
          lab: toLab(color),
          lch: toLch(color),
          oklab: toOklab(color),
          oklch: toOklch(color),
        };
      }
    });
  });
}

export { last };
