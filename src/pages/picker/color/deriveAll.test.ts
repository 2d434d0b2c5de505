import { converter } from 'culori';
import { expect, test } from 'vitest';
import { labToLch, linearRgbToLab } from '../../../common/color/cieLab';
import { linearRgbToCmyk } from '../../../common/color/cmyk';
import type {
  ColorInfo,
  ColorOriginalType,
  ColorSource,
  ColorSpaceValues,
} from '../../../common/color/colorInfo';
import { linearRgbToHslUi } from '../../../common/color/hsl';
import { linearRgbToHsvUi } from '../../../common/color/hsv';
import { linearRgbToOklab } from '../../../common/color/oklab';
import { linearRgbToOklch } from '../../../common/color/oklch';
import { linearRgbToRgb } from '../../../common/color/srgb';
import { linearRgbToVhsvUi } from '../../../common/color/vhsv';
import { deriveAll, sourceToLinear } from './deriveAll';

/** Colours spread evenly over the ranges of every space, some of them outside sRGB. */
function sampleSources(count: number): ColorSource[] {
  return Array.from({ length: count }, (_, i): ColorSource[] => {
    const x = (i * Math.SQRT2) % 1;
    const y = (i * Math.E) % 1;
    const z = (i * Math.PI) % 1;
    return [
      { type: 'HSV', value: { h: x * 360, s: y * 100, v: z * 100 } },
      { type: 'HSL', value: { h: x * 360, s: y * 100, l: z * 100 } },
      { type: 'VHSV', value: { h: x * 360, s: y * 100, v: z * 100 } },
      { type: 'RGB', value: { r: x * 255, g: y * 255, b: z * 255 } },
      { type: 'CMYK', value: { c: x, m: y, y: z, k: (x + y) / 2 } },
      { type: 'LAB', value: { l: x * 100, a: y * 255 - 128, b: z * 255 - 128 } },
      { type: 'LCH', value: { l: x * 100, c: y * 150, h: z * 360 } },
      { type: 'OKLAB', value: { l: x, a: y * 0.8 - 0.4, b: z * 0.8 - 0.4 } },
      { type: 'OKLCH', value: { l: x, c: y * 0.37, h: z * 360 } },
    ];
  }).flat();
}

test('8-bit colours come back from each of their nine spaces', () => {
  const lost: string[] = [];
  for (let r = 0; r <= 255; r += 5) {
    for (let g = 0; g <= 255; g += 5) {
      for (let b = 0; b <= 255; b += 5) {
        const info = deriveAll({ type: 'RGB', value: { r, g, b } });
        const spaces: ColorSource[] = [
          { type: 'HSV', value: info.hsvValue },
          { type: 'HSL', value: info.hslValue },
          { type: 'VHSV', value: info.vhsvValue },
          { type: 'RGB', value: info.rgbValue },
          { type: 'CMYK', value: info.cmykValue },
          { type: 'LAB', value: info.labValue },
          { type: 'LCH', value: info.lchValue },
          { type: 'OKLAB', value: info.oklabValue },
          { type: 'OKLCH', value: info.oklchValue },
        ];
        for (const source of spaces) {
          const back = linearRgbToRgb(sourceToLinear(source));
          if (back.r !== r || back.g !== g || back.b !== b)
            lost.push(`${source.type} ${r} ${g} ${b}`);
        }
      }
    }
  }
  expect(lost).toEqual([]);
});

test('records agree with another colour library', () => {
  const toHsv = converter('hsv');
  const toHsl = converter('hsl');
  const toLab = converter('lab65');
  const toOklch = converter('oklch');
  for (let i = 0; i < 500; i++) {
    const [r, g, b] = [(i * 97) % 256, (i * 57) % 256, (i * 31 + 5) % 256] as const;
    const color = { mode: 'rgb', r: r / 255, g: g / 255, b: b / 255 } as const;
    const [hsv, hsl, lab, oklch] = [toHsv(color), toHsl(color), toLab(color), toOklch(color)];
    expect(deriveAll({ type: 'RGB', value: { r, g, b } })).toMatchObject({
      hsvValue: { h: closeTo(hsv.h), s: closeTo(hsv.s * 100), v: closeTo(hsv.v * 100) },
      hslValue: { h: closeTo(hsl.h), s: closeTo(hsl.s * 100), l: closeTo(hsl.l * 100) },
      // Its white point and matrices have other digits.
      labValue: { l: closeTo(lab.l, 1), a: closeTo(lab.a, 1), b: closeTo(lab.b, 1) },
      oklchValue: { l: closeTo(oklch.l), c: closeTo(oklch.c), h: closeTo(oklch.h, 3) },
    });
  }
});

function closeTo(value = 0, digits = 5) {
  return expect.closeTo(value, digits);
}

test('a record holds what each single conversion gives', () => {
  for (const source of sampleSources(200)) {
    const linear = sourceToLinear(source);
    const { L, a, b } = linearRgbToLab(linear);
    const expected = {
      hsvValue: linearRgbToHsvUi(linear),
      hslValue: linearRgbToHslUi(linear),
      rgbValue: linearRgbToRgb(linear),
      cmykValue: linearRgbToCmyk(linear),
      labValue: { l: L, a, b },
      vhsvValue: linearRgbToVhsvUi(linear),
      lchValue: labToLch({ L, a, b }),
      oklabValue: linearRgbToOklab(linear),
      oklchValue: linearRgbToOklch(linear),
    };
    const info = deriveAll(source);
    for (const space of spacesThroughRgb(source.type)) {
      expect(info[space], `${space} of ${JSON.stringify(source)}`).toEqual(expected[space]);
    }
  }
});

/** The spaces that are neither the source's own nor derived directly from it. */
function spacesThroughRgb(type: ColorOriginalType): (keyof ColorSpaceValues)[] {
  const families: [ColorOriginalType[], (keyof ColorSpaceValues)[]][] = [
    [
      ['HSV', 'HSL', 'VHSV'],
      ['hsvValue', 'hslValue', 'vhsvValue'],
    ],
    [
      ['LAB', 'LCH'],
      ['labValue', 'lchValue'],
    ],
    [
      ['OKLAB', 'OKLCH'],
      ['oklabValue', 'oklchValue'],
    ],
    [['RGB'], ['rgbValue']],
    [['CMYK'], ['cmykValue']],
  ];
  return families.flatMap(([types, spaces]) => (types.includes(type) ? [] : spaces));
}

test.each<[name: string, source: ColorSource, expected: Partial<ColorInfo>]>([
  [
    'V-HSV beyond HSV',
    { type: 'VHSV', value: { h: 0, s: 100, v: 50 } },
    {
      vhsvValue: { h: 0, s: 100, v: 50 },
      hsvValue: { h: 0, s: 150, v: 50 },
      hslValue: { h: 0, s: 100, l: 25 },
      rgbValue: { r: 128, g: 0, b: 0 },
    },
  ],
  [
    'its HSV numbers, edited as HSV',
    { type: 'HSV', value: { h: 0, s: 150, v: 50 } },
    {
      hsvValue: { h: 0, s: 150, v: 50 },
      hslValue: { h: 0, s: 100, l: 25 },
      rgbValue: { r: 128, g: 0, b: 0 },
    },
  ],
  [
    'V-HSV at full value',
    { type: 'VHSV', value: { h: 45, s: 30, v: 100 } },
    { hsvValue: { h: 45, s: 30, v: 100 }, rgbValue: { r: 255, g: 236, b: 179 } },
  ],
  [
    'RGB outside its range',
    { type: 'RGB', value: { r: 300, g: -5, b: 10 } },
    { rgbValue: { r: 300, g: -5, b: 10 }, cmykValue: { c: 0, m: 1, y: closeTo(0.96, 2), k: 0 } },
  ],
  [
    'black that keeps its saturation',
    { type: 'HSV', value: { h: 30, s: 100, v: 0 } },
    { vhsvValue: { h: 30, s: 100, v: 0 }, hslValue: { h: 30, s: 0, l: 0 } },
  ],
  [
    'a hue below 0',
    { type: 'HSL', value: { h: -200, s: 50, l: 50 } },
    { hslValue: { h: -200, s: 50, l: 50 }, rgbValue: { r: 64, g: 191, b: 149 } },
  ],
  [
    'white',
    { type: 'RGB', value: { r: 255, g: 255, b: 255 } },
    { hsvValue: { h: 0, s: 0, v: 100 } },
  ],
] as const)('%s', (_name, source, expected) => {
  expect(deriveAll(source)).toMatchObject(expected);
});
