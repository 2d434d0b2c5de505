/*
 * Paints small pictures in memory and checks the colours and the mosaic that come back. Most tests
 * go through the whole recognition; cell sampling, the capping of samples and the random numbers
 * are also tested alone, because the result of a large picture rests on them.
 */
import { expect, test } from 'vitest';
import { rgbToHex } from '../../common/color/hex';
import { createSeededRandom } from '../../common/createSeededRandom';
import { recognizeSwatchImagePixels } from './recognizeSwatchImagePixels';
import type { SwatchImagePixels } from './records';
import { capSamples, sampleMosaicCells } from './samples';

type Pixel = [r: number, g: number, b: number, alpha?: number];

/**
 * Calls paint with column and row for each pixel, row by row; a colour without alpha is opaque.
 */
function picture(
  width: number,
  height: number,
  paint: (x: number, y: number) => Pixel,
): SwatchImagePixels {
  const data = new Uint8ClampedArray(4 * width * height);
  for (let index = 0; index < width * height; index++) {
    const [r, g, b, alpha = 255] = paint(index % width, Math.floor(index / width));
    data.set([r, g, b, alpha], 4 * index);
  }
  return { width, height, data };
}

/** Colours, and the mosaic row by row, each colour by its place in the list; "-" is an empty cell. */
async function recognize(pixels: SwatchImagePixels, blockSize: number) {
  const result = await recognizeSwatchImagePixels(pixels, blockSize, () => {});
  if (!result) return null;
  const colors = result.colors.map(rgbToHex);
  const { width, height, cells } = result.mosaic;
  const cell = (index: number) => {
    // The subarray runs on to the end, but only its first three bytes are taken. A cell without a
    // sample keeps its zeros, so it reads as "-" only while black is not among the colours.
    const [r = 0, g = 0, b = 0] = cells.subarray(3 * index);
    const place = colors.indexOf(rgbToHex({ r, g, b }));
    return place < 0 ? '-' : String(place);
  };
  const rows = Array.from({ length: height }, (_, y) =>
    Array.from({ length: width }, (_, x) => cell(y * width + x)).join(''),
  );
  return { colors, rows };
}

test('a picture becomes its colours, by hue, and a mosaic painted in them', async () => {
  // Blocks of 2 make 5 by 3 cells, the last row being one pixel high. Blue fills two cells of a
  // row, orange two and grey one; by hue, grey is 0, orange 1 and blue 2, hence 22110.
  const flag = picture(10, 5, x => (x < 4 ? [0, 0, 255] : x < 8 ? [255, 128, 0] : [90, 90, 90]));
  expect(await recognize(flag, 2)).toEqual({
    colors: ['#5a5a5a', '#ff8000', '#0000ff'],
    rows: ['22110', '22110', '22110'],
  });
});

// The size is rounded, then held within 1 to 100. 2.5 must become 3 to cover the picture with one
// cell; a size of 2 would give two.
test.each([
  ['a block larger than the picture', 100, ['0']],
  ['0 as 1', 0, ['000', '000']],
  ['2.5 as 3', 2.5, ['0']],
])('takes %s', async (_what, blockSize, rows) => {
  const red = picture(3, 2, () => [255, 0, 0]);
  expect(await recognize(red, blockSize)).toEqual({ colors: ['#ff0000'], rows });
});

test('clear parts have no colour, and half-clear ones count less', async () => {
  expect(
    await recognize(
      picture(8, 8, () => [255, 0, 0, 0]),
      4,
    ),
  ).toBeNull();
  // The right column's cells hold two pixels each, at a fifth.
  const thin = picture(5, 4, (x, y) => (x === 4 && y > 1 ? [0, 0, 0, 0] : [255, 0, 0, 51]));
  // The first cell weighs 16 × 0.2 = 3.2. The second has 2 × 0.2 = 0.4, below the least weight of
  // 0.5, so it gives no sample and stays empty.
  expect(sampleMosaicCells(thin, 4).samples).toEqual([
    { r: expect.closeTo(255), g: 0, b: 0, weight: expect.closeTo(3.2), cellIndex: 0 },
  ]);
  expect(await recognize(thin, 4)).toEqual({ colors: ['#ff0000'], rows: ['0-'] });
});

test('thirty colours stand for all others, the same ones each time', async () => {
  const rainbow = picture(200, 150, (x, y) => [x, y, (x * y) % 256]);
  const first = await recognizeSwatchImagePixels(rainbow, 1, () => {});
  expect(first?.colors).toHaveLength(30);
  expect(first?.mosaic).toMatchObject({ width: 200, height: 150 });
  // The 30,000 cells exceed the 12,000 samples kept, so random numbers decide which are picked;
  // equal results need the fixed seed.
  expect(await recognizeSwatchImagePixels(rainbow, 1, () => {})).toEqual(first);

  const used = new Set<string>();
  const cells = first?.mosaic.cells ?? new Uint8Array();
  for (let at = 0; at < cells.length; at += 3) used.add(String(cells.subarray(at, at + 3)));
  // A Set compares objects by identity, so the colours are turned into text before they are
  // counted.
  expect(used.size).toBe(new Set(first?.colors.map(({ r, g, b }) => `${r},${g},${b}`)).size);
});

test('heavy samples are picked more often, in their order', () => {
  const samples = Array.from({ length: 24_000 }, (_, cellIndex) => ({
    r: 0,
    g: 0,
    b: 0,
    weight: cellIndex === 5 ? 24_000 : 1,
    cellIndex,
  }));
  // The weights add up to 47,999, which makes the stride just under 4. Sample 5 spans about 24,000
  // / 4 = 6000 strides and is picked that often; the check allows a difference of less than 5.
  const picked = capSamples(samples, () => 0.5).map(({ cellIndex }) => cellIndex);
  expect(picked).toHaveLength(12_000);
  expect(picked.filter(index => index === 5).length).toBeCloseTo(6000, -1);
  expect(picked).toEqual(picked.toSorted((a, b) => a - b));
});

test('progress only grows, from 0 to 1', async () => {
  const ratios: number[] = [];
  const stripes = picture(30, 30, x => [8 * x, 255 - 8 * x, 0]);
  await recognizeSwatchImagePixels(stripes, 1, ratio => ratios.push(ratio));
  // These three are reported before clustering, which then fills the span from 0.32 to 1.
  expect(ratios.slice(0, 3)).toEqual([0, 0.3, 0.32]);
  expect(ratios.at(-1)).toBe(1);
  expect(ratios).toEqual(ratios.toSorted((a, b) => a - b));
});

test('the random numbers are those of Mulberry32', () => {
  const random = createSeededRandom(1);
  // Other numbers would pick other samples, and so could change the colours of large pictures.
  expect([random(), random()]).toEqual([0.6270739405881613, 0.002735721180215478]);
});
