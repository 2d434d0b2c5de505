import { describe, expect, test } from 'vitest';
import type { ColorInfo, ColorSource } from '../../../common/color/colorInfo';
import { createCompleteColorInfo } from './createCompleteColorInfo';

const previous = createCompleteColorInfo({ type: 'HSV', value: { h: 200, s: 80, v: 90 } });
const { hslValue, cmykValue, labValue, vhsvValue, lchValue, oklabValue, oklchValue } = previous;

describe('a colour without a hue keeps what it leaves free from the colour it replaces', () => {
  test.each<[name: string, source: ColorSource, expected: Partial<ColorInfo>]>([
    [
      'grey: the hues alone',
      { type: 'RGB', value: { r: 128, g: 128, b: 128 } },
      {
        hsvValue: { h: 200, s: 0, v: expect.closeTo(50.2, 1) },
        hslValue: { h: 200, s: 0, l: expect.closeTo(50.2, 1) },
        vhsvValue: { h: 200, s: 0, v: expect.closeTo(50.2, 1) },
        lchValue: { l: expect.closeTo(53.6, 1), c: 0, h: lchValue.h },
        oklchValue: { l: expect.closeTo(0.6, 2), c: 0, h: oklchValue.h },
        labValue: { l: expect.closeTo(53.6, 1), a: expect.closeTo(0), b: expect.closeTo(0) },
        oklabValue: { l: expect.closeTo(0.6, 2), a: expect.closeTo(0), b: expect.closeTo(0) },
        cmykValue: { c: 0, m: 0, y: 0, k: expect.closeTo(0.498, 3) },
      },
    ],
    [
      'black: every free coordinate',
      { type: 'RGB', value: { r: 0, g: 0, b: 0 } },
      {
        hsvValue: { h: 200, s: vhsvValue.s, v: 0 },
        vhsvValue: { h: 200, s: vhsvValue.s, v: 0 },
        hslValue: { h: 200, s: hslValue.s, l: 0 },
        labValue: { l: 0, a: labValue.a, b: labValue.b },
        oklabValue: { l: 0, a: oklabValue.a, b: oklabValue.b },
        cmykValue: { ...cmykValue, k: 1 },
        rgbValue: { r: 0, g: 0, b: 0 },
      },
    ],
    [
      'white: no HSV saturation and no ink',
      { type: 'RGB', value: { r: 255, g: 255, b: 255 } },
      {
        hsvValue: { h: 200, s: 0, v: 100 },
        vhsvValue: { h: 200, s: 0, v: 100 },
        hslValue: { h: 200, s: hslValue.s, l: expect.closeTo(100) },
        labValue: { l: expect.closeTo(100), a: labValue.a, b: labValue.b },
        oklabValue: { l: expect.closeTo(1), a: oklabValue.a, b: oklabValue.b },
        cmykValue: { c: 0, m: 0, y: 0, k: expect.closeTo(0) },
      },
    ],
    [
      "a grey of the wheel: its own hue in all of the wheel's spaces",
      { type: 'HSL', value: { h: 120, s: 50, l: 100 } },
      {
        hslValue: { h: 120, s: 50, l: 100 },
        hsvValue: { h: 120, s: 0, v: 100 },
        vhsvValue: { h: 120, s: 0, v: 100 },
        lchValue: { l: expect.closeTo(100), c: 0, h: lchValue.h },
      },
    ],
  ])('%s', (_name, source, expected) => {
    expect(createCompleteColorInfo(source, previous)).toMatchObject(expected);
  });
});

test.each<[ColorSource, keyof ColorInfo]>([
  [{ type: 'HSV', value: { h: 30, s: 70, v: 0 } }, 'hsvValue'],
  [{ type: 'VHSV', value: { h: 30, s: 70, v: 0 } }, 'vhsvValue'],
  [{ type: 'HSL', value: { h: 30, s: 70, l: 0 } }, 'hslValue'],
  [{ type: 'RGB', value: { r: 10, g: 10, b: 10.00005 } }, 'rgbValue'],
  [{ type: 'CMYK', value: { c: 0.2, m: 0.3, y: 0.4, k: 1 } }, 'cmykValue'],
  [{ type: 'LAB', value: { l: 0, a: 0.00001, b: 0 } }, 'labValue'],
  [{ type: 'LCH', value: { l: 100, c: 0.00001, h: 120 } }, 'lchValue'],
  [{ type: 'OKLAB', value: { l: 1, a: 0, b: 0.00001 } }, 'oklabValue'],
  [{ type: 'OKLCH', value: { l: 0, c: 0.00001, h: 120 } }, 'oklchValue'],
])("the source's own numbers stay untouched: %o", (source, space) => {
  const info = createCompleteColorInfo(source, previous);
  expect(info[space]).toEqual(source.value);
  expect(info[space]).not.toBe(source.value);
});

test('a colour with a hue takes nothing from the one before', () => {
  const source: ColorSource = { type: 'RGB', value: { r: 10, g: 10, b: 11 } };
  expect(createCompleteColorInfo(source, previous)).toEqual(createCompleteColorInfo(source));
});
