/*
 * Pins down how a colour is read from a protocol record and written back, and how it turns into
 * hex texts and OKLCH. `red` and `black` are complete colours shared by the tests, so a test must
 * leave them unchanged. Several records lack spaces or contradict themselves, because only then
 * does it show which space was read.
 */
import { expect, test } from 'vitest';
import { hexToOklch, vhsvUiToOklch } from '../../../common/color/oklch';
import { colorInfoToHex, colorInfoToOklch, hexToColorInfo } from './colorInfoConversions';
import { createCompleteColorInfo } from './createCompleteColorInfo';
import {
  colorInfoFromHostUpdate,
  colorInfoFromProtocol,
  colorInfoToProtocol,
} from './protocolColor';

const red = createCompleteColorInfo({ type: 'RGB', value: { r: 255, g: 0, b: 0 } });
const black = createCompleteColorInfo({ type: 'RGB', value: { r: 0, g: 0, b: 0 } });

test('a received colour is rebuilt from the space that its type names, and from no other', () => {
  // RGB says red and HSV says blue. As `originalType` is RGB, the blue must leave no trace in any
  // space of the result.
  const contradictory = {
    originalType: 'RGB',
    rgbValue: { r: 255, g: 0, b: 0 },
    hsvValue: { h: 240, s: 100, v: 100 },
  } as const;
  expect(colorInfoFromProtocol(contradictory)).toEqual(red);

  const unusable = {
    originalType: 'HSV',
    hsvValue: null,
    rgbValue: { r: 255, g: 0, b: 0 },
  } as const;
  expect(colorInfoFromProtocol(unusable)).toEqual(black);
  // `toBe` asks for the same object: the previous colour is handed back, not rebuilt.
  expect(colorInfoFromProtocol(unusable, red)).toBe(red);
});

test("a host's own numbers are kept in every space it reported", () => {
  const hsvValue = { h: 0, s: 100, v: 100 };
  // Blue, against the red of `hsvValue`: the derived spaces follow HSV, while RGB stays blue as
  // reported.
  const rgbValue = { r: 0, g: 0, b: 255 };
  const info = colorInfoFromHostUpdate({ originalType: 'HSV', hsvValue, rgbValue });
  const redOfWheel = createCompleteColorInfo({ type: 'HSV', value: hsvValue });
  expect(info).toEqual({ ...redOfWheel, rgbValue });
  // LAB without `labValue` gives no source, so the numbers are those of black, yet the type still
  // reads LAB.
  expect(colorInfoFromHostUpdate({ originalType: 'LAB' })).toEqual({
    ...black,
    originalType: 'LAB',
  });
});

test('a sent colour shares nothing with the colour kept', () => {
  const sent = colorInfoToProtocol(red);
  expect(sent).toEqual(red);
  // Writes into a nested object, which a copy of the outer object alone would still share with
  // `red`.
  sent.labValue.a = 0;
  expect(red.labValue.a).toBeGreaterThan(80);
});

test('colours read and write hex texts', () => {
  for (const text of ['#FF8000', 'ff8000', '#ff8000cc']) {
    const info = hexToColorInfo(text);
    expect(info).toMatchObject({ originalType: 'RGB', rgbValue: { r: 255, g: 128, b: 0 } });
    expect(colorInfoToHex(info)).toBe('#ff8000');
  }
  expect(colorInfoToHex({ originalType: 'RGB', rgbValue: { r: 300, g: -5, b: 10 } })).toBe(
    '#ff000a',
  );
  expect(colorInfoToHex({ originalType: 'OKLCH', oklchValue: red.oklchValue })).toBe('#ff0000');
  // HSV is named but missing, and the OKLCH numbers beside it do not stand in for it.
  expect(colorInfoToHex({ originalType: 'HSV', oklchValue: red.oklchValue })).toBeUndefined();
  expect(hexToOklch('#ff80')).toBeUndefined();
});

test('HSV numbers in place of missing V-HSV numbers are read as V-HSV', () => {
  const hsvValue = { h: 0, s: 100, v: 50 };
  expect(colorInfoToOklch({ originalType: 'VHSV', hsvValue })).toEqual(vhsvUiToOklch(0, 100, 50));
});
