/*
 * Checks the CSS strings that the track and thumb builders return, together with the key that
 * tells when a track must be repainted. The expected stops are computed independently through the
 * colour builders that edits use, so a track can't drift from what its slider chooses. The other
 * tests pin exact strings for a plain channel, a hue channel and a channel limited to sRGB.
 */
import { expect, test } from 'vitest';
import { buildColorInfoFromHslUi, buildColorInfoFromRgbUi } from '../../color/colorInfoBuilders';
import { colorInfoToHex } from '../../color/colorInfoConversions';
import {
  buildColorInfoFromSliderValuesInternal,
  resolveStoredColorValueSliderValues,
} from '../../color/sliderChannelValues';
import {
  type ColorValueSliderMode,
  getColorValueSliderDefinition,
} from '../../color/sliderDefinitions';
import { quantizeColorValue } from '../../color/sliderQuantization';
import {
  buildColorValueSliderThumbColor,
  buildColorValueTrackGradient,
  buildColorValueTrackGradientKey,
  buildColorValueTrackStops,
} from './sliderTrack';

const modes: ColorValueSliderMode[] = ['rgb', 'hsl', 'hsv', 'vhsv', 'lab', 'lch', 'cmyk'];

test.each(modes)('the "%s" tracks show the colours that their sliders would choose', mode => {
  for (const okMode of [false, true]) {
    for (let i = 0; i < 20; i++) {
      // The factors scatter twenty repeatable colours over the cube: i = 3 gives 35, 171, 93.
      const color = buildColorInfoFromRgbUi((i * 97) % 256, (i * 57) % 256, (i * 31) % 256);
      const stored = resolveStoredColorValueSliderValues(mode, color, okMode);
      for (const channel of getColorValueSliderDefinition(mode, okMode).channels) {
        // 33 samples span 32 equal gaps, so sample 1 stands at 3.125%.
        const expected = Array.from({ length: 33 }, (_, sample) => {
          const value = channel.min + ((channel.max - channel.min) * sample) / 32;
          const values = { ...stored, [channel.key]: quantizeColorValue(value, channel) };
          const chosen = buildColorInfoFromSliderValuesInternal(mode, values, okMode);
          return `${colorInfoToHex(chosen)} ${(sample * 100) / 32}%`;
        });
        expect(buildColorValueTrackStops(mode, channel, stored, okMode)).toEqual(expected);
      }
    }
  }
});

test('a track runs from its minimum to its maximum', () => {
  const color = buildColorInfoFromRgbUi(10, 20, 30);
  // Green 20 and blue 30 stay as 14 and 1e in each stop while red runs from 00 to ff. The second
  // stop is 255 / 32 = 7.97, rounded to 08.
  expect(buildColorValueTrackGradient(color, 'rgb', 'r', 'PS', false)).toMatch(
    /^linear-gradient\(to right, #00141e 0%, #08141e 3.125%, .*, #ff141e 100%\)$/,
  );
  // Red is missing from its own key, so dragging it doesn't repaint its track.
  expect(buildColorValueTrackGradientKey(color, 'rgb', 'r', 'PS', false)).toBe('g:20|b:30');
});

test('a hue track shows pure hues whatever the colour', () => {
  const [pale, dark] = [buildColorInfoFromHslUi(10, 20, 80), buildColorInfoFromHslUi(90, 90, 10)];
  const track = buildColorValueTrackGradient(pale, 'hsl', 'h', 'PS', false);
  expect(track).toContain('(to right, #ff0000 0%');
  expect(buildColorValueTrackGradient(dark, 'hsl', 'h', 'PS', false)).toBe(track);
  expect(buildColorValueTrackGradientKey(pale, 'hsl', 'h', 'PS', false)).toBe('');
  expect(buildColorValueSliderThumbColor(pale, 'hsl', 'h', 120, 'PS', false)).toBe('#00ff00');
});

test('stretches outside sRGB are blank, from half a step beyond the last colour', () => {
  const blank = 'rgba(0,0,0,0.05)';
  const color = buildColorInfoFromSliderValuesInternal('lch', { l: 50, c: 60, h: 0 }, false);
  const hues = buildColorValueTrackGradient(color, 'lch', 'h', 'SAI', false, 'light');
  // Usable hues: 0 to 72, 116 to 146, 281 to 359.
  const layout = hues.replace(/#\w+ ([\d.]+%)(?:, #\w+ [\d.]+%){31}, #\w+ ([\d.]+%)/g, '$1 to $2');
  // The hue range is 359 wide with step 1: the first band ends at 72.5 / 359 = 20.195% and the
  // next starts at 115.5 / 359 = 32.1727%. The outer bands are cut off at 0% and 100%.
  expect(layout).toBe(
    `linear-gradient(to right, 0% to 20.195%, ${blank} 20.195%, ${blank} 32.1727%, ` +
      `32.1727% to 40.8078%, ${blank} 40.8078%, ${blank} 78.1337%, 78.1337% to 100%)`,
  );
  expect(buildColorValueTrackGradientKey(color, 'lch', 'h', 'SAI', false)).toBe(
    'cie|gamut:0-72,116-146,281-359',
  );
  // Hue 90 lies in the gap between 72 and 116, so the thumb is blank as well. For PS the same
  // value keeps its colour.
  expect(buildColorValueSliderThumbColor(color, 'lch', 'h', 90, 'SAI', false, 'light')).toBe(blank);
  expect(buildColorValueSliderThumbColor(color, 'lch', 'h', 90, 'PS', false)).toMatch(/^#/);

  // At chroma 150 no hue is usable, and the result is the plain background instead of a gradient.
  const beyond = buildColorInfoFromSliderValuesInternal('lch', { l: 50, c: 150, h: 0 }, false);
  expect(buildColorValueTrackGradient(beyond, 'lch', 'h', 'SAI', false, 'light')).toBe(blank);
});
