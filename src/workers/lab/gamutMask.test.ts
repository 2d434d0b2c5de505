/*
 * Runs the compiled mask module with the stored print boundary, both loaded once for all tests. It
 * checks known colours on either side of the edge of print, the agreement of the drawn masks with
 * the profiles, how far some hues reach, and how a lightness is rounded to a level.
 */
import { readFileSync } from 'node:fs';
import { beforeAll, describe, expect, it } from 'vitest';
import { labToLch, lchToLab, linearRgbToLab } from '../../common/color/cieLab';
import { hexToLinearRgb } from '../../common/color/hex';
import { linearRgbToOklab } from '../../common/color/oklab';
import type { Rgb } from '../../common/color/spaces';
import address from './assembly/gamutMask.ts?assembly';
import {
  createGamutMask,
  type GamutMask,
  getNearestLevel,
  MASK_LEVELS,
  MASK_RESOLUTION,
} from './gamutMask';
import { LAB_RANGES, type LabColorSpace } from './labRanges';

let mask: GamutMask;
beforeAll(async () => {
  const code = await WebAssembly.compile(await (await fetch(address)).arrayBuffer());
  const file = new URL('../../assets/gamut/printBoundary.bin', import.meta.url);
  mask = createGamutMask({ code, boundary: new Uint8Array(readFileSync(file)) });
});

function isOutOfPrint(space: LabColorSpace, hex: string): boolean {
  const linear = hexToLinearRgb(hex) as Rgb;
  // Both branches yield L, as OKLab calls its lightness l.
  const { L, a, b } =
    space === 'cielab'
      ? linearRgbToLab(linear)
      : (({ l, a, b }) => ({ L: l, a, b }))(linearRgbToOklab(linear));
  return mask.computeMaskProfile(space, a, b)[getNearestLevel(space, L)] === 1;
}

describe.each(['oklab', 'cielab'] as const)('%s', space => {
  it('knows what print can show', () => {
    const printable = ['#ffffff', '#000000', '#808080', '#c83c50', '#f5dc28', '#3c64a0', '#3c965a'];
    const onScreensOnly = ['#ff0000', '#00ff00', '#0000ff', '#ff00ff', '#00ffff'];
    // Filtering leaves the colours that were judged wrongly, so a failure lists them.
    expect(printable.filter(hex => isOutOfPrint(space, hex))).toEqual([]);
    expect(onScreensOnly.filter(hex => !isOutOfPrint(space, hex))).toEqual([]);
  });

  it('answers for each colour what the drawn mask holds there', () => {
    const { aMin, aMax, bMin, bMax } = LAB_RANGES[space];
    // The corners, and places close to the neutral colour, where hue turns fastest. Neutral lies
    // at column 360 and row 360 in OKLab, but near column 361.4 and row 358.6 in CIELab.
    const places = [0, 1, 150, 290, 358, 359, 361, 433, 560, 719].flatMap(column =>
      [0, 77, 222, 359, 360, 444, 719].map(row => ({
        texel: row * MASK_RESOLUTION + column,
        profile: mask.computeMaskProfile(
          space,
          aMin + (column / MASK_RESOLUTION) * (aMax - aMin),
          bMax - (row / MASK_RESOLUTION) * (bMax - bMin),
        ),
      })),
    );
    for (let level = 0; level < MASK_LEVELS; level++) {
      // Each call overwrites the same memory, so a mask is compared before the next is drawn. The
      // profiles are arrays of their own and can be gathered beforehand.
      const drawn = mask.drawMask(space, level);
      expect(places.map(({ texel }) => drawn[texel])).toEqual(
        places.map(({ profile }) => (profile[level] ? 255 : 0)),
      );
    }
  });
});

it('reaches as far as offset print does', () => {
  const largestChroma = (L: number, hue: number) => {
    const isMasked = (c: number) => {
      const { a, b } = lchToLab({ l: L, c, h: hue });
      // L serves as the index because the 101 levels of CIELab are the whole lightnesses from 0 to
      // 100.
      return mask.computeMaskProfile('cielab', a, b)[L] === 1;
    };
    // The first whole chroma from 0 to 127 that print cannot show, or -1 if there is none.
    return Array.from({ length: 128 }, (_, c) => c).findIndex(isMasked);
  };
  const yellow = labToLch({ L: 90, a: -5, b: 92 });
  expect(largestChroma(90, yellow.h)).toBeGreaterThan(85);
  expect(largestChroma(90, yellow.h)).toBeLessThan(98);
  expect(largestChroma(50, 0)).toBeGreaterThan(70);
  expect(largestChroma(90, 300)).toBeLessThan(15);
});

it('takes the nearest lightness, and the higher of two', () => {
  // 49.4 + 0.5 is floored to 49, while 49.5 + 0.5 gives 50. Values off the axis, -5 and 140, are
  // held to its ends.
  const levels = [-5, 0, 49.4, 49.5, 50, 99.9, 140].map(L => getNearestLevel('cielab', L));
  expect(levels).toEqual([0, 0, 49, 50, 50, 100, 100]);
});
