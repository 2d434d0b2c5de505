/*
 * Pins how slider values are rounded, placed on the track, formatted, and read back from typed
 * text. The tables name channels from one shared record, which covers whole numbers, signed
 * ranges, percentages and plain decimals. Rounding is tested first, because formatting and parsing
 * both build on quantizeColorValue.
 */
import { describe, expect, test } from 'vitest';
import {
  type ColorValueSliderMode,
  getColorValueSliderChannel,
} from '../../color/sliderDefinitions';
import {
  getColorValueFromRatio,
  getColorValueRatio,
  quantizeColorValue,
  quantizeResolvedValues,
} from '../../color/sliderQuantization';
import {
  formatColorValue,
  formatColorValueDraft,
  hasColorValueDraftChanged,
  isAcceptedColorValueDraft,
  normalizeColorValueDraft,
} from './sliderValueText';

/**
 * Throws on a wrong key, so a mistake in the record below stops the run with a clear message
 * instead of passing undefined on.
 */
function channel(mode: ColorValueSliderMode, key: string, okMode = false) {
  const found = getColorValueSliderChannel(mode, key, okMode);
  if (!found) throw new Error(`no channel ${key} in ${mode}`);
  return found;
}

const okA = channel('lab', 'a', true);
/**
 * twoDecimals has the grid of okA but no percentage display, so it reaches the code for fields
 * with a decimal point.
 */
const channels = {
  red: channel('rgb', 'r'),
  hue: channel('hsl', 'h'),
  saturation: channel('hsl', 's'),
  labA: channel('lab', 'a'),
  lchC: channel('lch', 'c'),
  okA,
  okC: channel('lch', 'c', true),
  twoDecimals: { ...okA, displayPercent: false },
};
/**
 * Ties the tables to the record, so a misspelt channel name is a type error.
 */
type Name = keyof typeof channels;

describe('values on the grid of their channel', () => {
  // Halves round up, as 200.5 and 0.125 show, and values outside the range end at its nearest
  // bound.
  test.each<[Name, number, number]>([
    ['hue', 200.4, 200],
    ['hue', 200.5, 201],
    ['hue', 400, 359],
    ['saturation', -3, 0],
    ['okA', 0.123, 0.12],
    ['okA', 0.125, 0.13],
    ['okA', -0.9, -0.4],
    ['okA', 0.0099, 0.01],
    ['lchC', 151, 150],
    ['okC', 0.5, 0.37],
  ])('%s: %d becomes %d', (name, value, expected) => {
    expect(quantizeColorValue(value, channels[name])).toBe(expected);
  });

  test('every grid value survives the way over its place on the track and over its text', () => {
    for (const grid of Object.values(channels)) {
      for (let step = 0; grid.min + step * grid.step <= grid.max; step++) {
        const value = quantizeColorValue(grid.min + step * grid.step, grid);
        // toBe allows no rounding error, so both ways back must land on exactly the same number as
        // quantizing did.
        expect(getColorValueFromRatio(getColorValueRatio(value, grid), grid)).toBe(value);
        const draft = formatColorValueDraft(value, grid);
        expect(normalizeColorValueDraft(draft, grid)).toEqual({ draft, value });
      }
    }
  });

  test('a pointer beyond the track stays at its ends', () => {
    expect(getColorValueFromRatio(-1, channels.labA)).toBe(-128);
    expect(getColorValueFromRatio(2, channels.labA)).toBe(127);
    // Zero lies 128 above the minimum of a range that is 255 wide, a little right of the middle.
    expect(getColorValueRatio(0, channels.labA)).toBe(128 / 255);
  });

  test('a record gets exactly the channels of its mode', () => {
    const values = { l: 62.5, a: 0.126, c: 5 };
    // The foreign c is dropped, and the missing b gets the channel's minimum rather than 0.
    expect(quantizeResolvedValues('lab', values, true)).toEqual({ l: 63, a: 0.13, b: -0.4 });
    expect(quantizeResolvedValues('lab', values, false)).toEqual({ l: 63, a: 0, b: -128 });
  });
});

// The expected texts hold the typographic minus sign, not the hyphen that a draft uses. Zero takes
// no sign, and 99.6 is rounded before it is shown.
test.each<[Name, number, string, string]>([
  ['labA', 12, '+12', '+12'],
  ['labA', -5, '−5', '−5'],
  ['labA', 0, '0', '0'],
  ['hue', 120, '120', '120°'],
  ['saturation', 99.6, '100', '100%'],
  ['okA', 0.12, '+12%', '+12%'],
  ['okC', 0.29, '29%', '29%'],
  ['twoDecimals', 0.1, '+0.10', '+0.10'],
])('%s: %d shows as "%s", with its unit as "%s"', (name, value, bare, withUnit) => {
  const channel = channels[name];
  expect(formatColorValue(value, channel, false)).toBe(bare);
  expect(formatColorValue(value, channel)).toBe(withUnit);
});

describe('typing into a value field', () => {
  // Signs depend on the range: red starts at 0 and refuses "-", while labA takes it. The line
  // break in "1\n" is refused because "$" without the m flag matches just the very end of a text.
  test.each<[Name, string[], string[]]>([
    ['red', ['', '12', '007'], ['-', '-3', '+1', '1.5', 'a', ' 1', '1\n']],
    ['labA', ['', '-', '-0', '12'], ['--1', '1-', '-1.5']],
    ['twoDecimals', ['.5', '-.', '12.', '-0.25'], ['0.125', '1.2.3', '.5-']],
  ])('%s takes only what can become a number', (name, accepted, refused) => {
    const channel = channels[name];
    // Comparing the filtered list with an empty one makes a failure show the offending texts.
    expect(accepted.filter(text => !isAcceptedColorValueDraft(text, channel))).toEqual([]);
    expect(refused.filter(text => isAcceptedColorValueDraft(text, channel))).toEqual([]);
    expect(refused.map(text => normalizeColorValueDraft(text, channel))).toEqual(
      refused.map(() => null),
    );
  });

  // A draft in range stays as typed, so "007" keeps its zeros, while one out of range is rewritten
  // to the bound. Percentages are typed in hundredths: "12" means 0.12, and "50" is above the
  // limit of 37. A lone "-" has no value yet, and a leading point gets its zero.
  test.each<[Name, string, string, number | null]>([
    ['red', '300', '255', 255],
    ['red', '007', '007', 7],
    ['saturation', '99', '99', 99],
    ['saturation', '999', '100', 100],
    ['labA', '-', '-', null],
    ['labA', '', '', null],
    ['labA', '-200', '-128', -128],
    ['okA', '12', '12', 0.12],
    ['okC', '50', '37', 0.37],
    ['twoDecimals', '-.2', '-0.2', -0.2],
    ['twoDecimals', '.', '0.', 0],
  ])('%s: "%s" stands as "%s" for %s', (name, text, draft, value) => {
    expect(normalizeColorValueDraft(text, channels[name])).toEqual({ draft, value });
  });

  test('more digits than a number can have are refused', () => {
    // 400 nines match the digit pattern but become Infinity as a number, which is refused instead
    // of being cut to 255.
    expect(normalizeColorValueDraft('9'.repeat(400), channels.red)).toBeNull();
  });

  test('a change counts when the field would show it', () => {
    // Both values show as 12 in a percentage field, so the small difference doesn't count. Without
    // a previous value the answer is true.
    expect(hasColorValueDraftChanged(0.121, 0.12, channels.okC)).toBe(false);
    expect(hasColorValueDraftChanged(0.12, 0.13, channels.okC)).toBe(true);
    expect(hasColorValueDraftChanged(undefined, 0.12, channels.okC)).toBe(true);
  });
});
