/*
 * Checks edits of single channels, both turned by steps and typed as values. Colours are built
 * from slider units, edited, and then read back through the stored values, so that rounding done
 * for display can't hide a wrong number. The first tests use an application without a gamut limit.
 * The last group uses one that takes sRGB only, and compares the edit with a plain search along
 * the channel.
 */
import { describe, expect, test } from 'vitest';
import {
  buildColorInfoFromCmykUi,
  buildColorInfoFromHslUi,
  buildColorInfoFromHsvUi,
  buildColorInfoFromLabUi,
  buildColorInfoFromOklchUi,
  buildColorInfoFromRgbUi,
} from './colorInfoBuilders';
import { isSrgbGamutColor } from './gamutSteps';
import {
  adjustColorInfoSliderChannel,
  buildColorInfoWithSliderChannel,
} from './sliderChannelEdits';
import {
  resolveColorValueSliderValues,
  resolveStoredColorValueSliderValues,
} from './sliderChannelValues';
import { getColorValueSliderDefinition } from './sliderDefinitions';

// 254 + 3 is cut to 255 and 254 - 300 to 0. White already has R at 255, and 359 is the last hue,
// so a step up changes nothing and the edit gives undefined. K of 12.3 shows as 12 and steps from
// there to 13, not to 13.3.
test.each([
  ['R stops at 255', buildColorInfoFromRgbUi(254, 0, 0), 'rgb', 'r', 3, 255],
  ['R stops at 0', buildColorInfoFromRgbUi(254, 0, 0), 'rgb', 'r', -300, 0],
  ['R cannot go on', buildColorInfoFromHsvUi(28, 0, 100), 'rgb', 'r', 1, undefined],
  ['hues do not wrap', buildColorInfoFromHslUi(359, 50, 50), 'hsl', 'h', 1, undefined],
  ['K counts in percent', buildColorInfoFromCmykUi(0, 0, 0, 12.3), 'cmyk', 'k', 1, 13],
] as const)('a knob on a slider: %s', (_name, color, mode, key, stepCount, expected) => {
  const adjusted = adjustColorInfoSliderChannel(color, mode, key, stepCount, 'PS', false);
  expect(adjusted && resolveStoredColorValueSliderValues(mode, adjusted, false)[key]).toBe(
    expected,
  );
});

test('an edited channel leaves the others as stored, but for the value of HSV', () => {
  const hsv = buildColorInfoFromHsvUi(10, 33.3, 44.4);
  // 44.4 shows as 44, so an edit of the hue writes 44 for the value, while the saturation keeps
  // its 33.3.
  expect(buildColorInfoWithSliderChannel(hsv, 'hsv', 'h', 20, 'PS', false)).toMatchObject({
    originalType: 'HSV',
    hsvValue: { h: 20, s: 33.3, v: 44 },
  });
  // Here the value is itself the edited channel, under the key "l": the 50 is written after the
  // rounded 44 and replaces it.
  expect(buildColorInfoWithSliderChannel(hsv, 'hsv', 'l', 50, 'PS', false)).toMatchObject({
    hsvValue: { h: 10, s: 33.3, v: 50 },
  });
  const lab = buildColorInfoFromLabUi(50.5, 10.5, 20.5);
  expect(buildColorInfoWithSliderChannel(lab, 'lab', 'a', 12, 'PS', false)).toMatchObject({
    originalType: 'LAB',
    labValue: { l: 50.5, a: 12, b: 20.5 },
  });
  // "h" is no channel of the Lab sliders, so nothing is built.
  expect(buildColorInfoWithSliderChannel(lab, 'lab', 'h', 12, 'PS', false)).toBeUndefined();
});

test('with OK mode the Lab and LCh sliders work in OKLab and OKLCh', () => {
  const color = buildColorInfoFromOklchUi(62.5, 0.1, 30);
  // A lightness of 0.625 is 62.5 in slider units and rounds up to 63. The chroma already lies on
  // its grid of hundredths.
  expect(resolveColorValueSliderValues('lch', color, true)).toEqual({ l: 63, c: 0.1, h: 30 });
  expect(buildColorInfoWithSliderChannel(color, 'lch', 'l', 63, 'PS', true)).toMatchObject({
    originalType: 'OKLCH',
    oklchValue: { l: 0.63, c: 0.1, h: 30 },
  });
  // Edited through the Lab sliders, the same colour changes its space to OKLab; a and b are the
  // derived numbers, not rounded.
  expect(buildColorInfoWithSliderChannel(color, 'lab', 'l', 63, 'PS', true)).toMatchObject({
    originalType: 'OKLAB',
    oklabValue: { l: 0.63, a: color.oklabValue.a, b: color.oklabValue.b },
  });
});

describe('applications that take sRGB colours only', () => {
  test.each([
    ['lab', false],
    ['lab', true],
    ['lch', false],
    ['lch', true],
  ] as const)('a knob reaches the next usable value of "%s" (OK mode %s)', (mode, okMode) => {
    const { channels } = getColorValueSliderDefinition(mode, okMode);
    for (let i = 0; i < 60; i++) {
      // Fixed factors spread the colours over the byte range and give the same ones on every run.
      const color = buildColorInfoFromRgbUi((i * 97) % 256, (i * 57) % 256, (i * 31) % 256);
      // The search starts at the shown, rounded value, but tries each candidate beside the stored
      // numbers of the other channels, because those are what an edit keeps.
      const stored = resolveStoredColorValueSliderValues(mode, color, okMode);
      const shown = resolveColorValueSliderValues(mode, color, okMode);
      for (const { key, max, step } of channels) {
        // One step after the other, until a colour inside sRGB is found.
        const start = shown[key] ?? 0;
        let next: number | undefined;
        // The extra half step makes room for rounding errors of the repeated sum, which could
        // otherwise skip the last value when the step is 0.01.
        for (let value = start + step; value < max + step / 2; value += step) {
          if (!isSrgbGamutColor(mode, { ...stored, [key]: value }, okMode)) continue;
          next = value;
          break;
        }
        // No usable value lies above the start, so there is nothing to compare with.
        if (next === undefined) continue;
        const adjusted = adjustColorInfoSliderChannel(color, mode, key, 1, 'UDM', okMode);
        const values = adjusted && resolveStoredColorValueSliderValues(mode, adjusted, okMode);
        expect(values?.[key], `${key} from ${JSON.stringify(shown)}`).toBeCloseTo(next, 6);
      }
    }
  });

  test('a typed value outside is brought inside, for these applications alone', () => {
    const color = buildColorInfoFromLabUi(50, 0, 0);
    const typed = (application: 'UDM' | 'PS') =>
      buildColorInfoWithSliderChannel(color, 'lab', 'a', 127, application, false)?.labValue.a;
    expect(typed('PS')).toBe(127);
    // The exact edge of sRGB is left open: 127 only has to come back between 50 and 90.
    expect(typed('UDM')).toBeGreaterThan(50);
    expect(typed('UDM')).toBeLessThan(90);
  });
});
