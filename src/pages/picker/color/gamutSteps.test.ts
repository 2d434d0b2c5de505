import { expect, test } from 'vitest';
import {
  type GamutSteps,
  getSrgbGamutSegments,
  getStepCount,
  isLinearRgbInSrgb,
  snapToSrgbGamut,
  stepInSrgbGamut,
  valueAtStep,
} from './gamutSteps';
import {
  CIE_LCH_C_CHANNEL,
  type ColorValueSliderChannel,
  OK_LAB_A_CHANNEL,
} from './sliderDefinitions';

/** The steps of a channel of which only the values of these ranges are usable. */
function stepsWith(channel: ColorValueSliderChannel, ranges: [number, number][]): GamutSteps {
  return Array.from({ length: getStepCount(channel) }, (_, index) => {
    const value = valueAtStep(channel, index);
    return ranges.some(([first, last]) => first <= value && value <= last);
  });
}

test('a value outside the gamut goes to the nearest usable one, the lower of two', () => {
  const chroma = stepsWith(CIE_LCH_C_CHANNEL, [
    [10, 10],
    [12, 12],
    [40, 60],
  ]);
  expect(
    [0, 11, 12, 27, 150].map(value => snapToSrgbGamut(chroma, CIE_LCH_C_CHANNEL, value)),
  ).toEqual([10, 10, 12, 40, 60]);
  // Hundredths that binary fractions only come near to.
  for (let index = 1; index < getStepCount(OK_LAB_A_CHANNEL) - 1; index++) {
    const below = valueAtStep(OK_LAB_A_CHANNEL, index - 1);
    const value = valueAtStep(OK_LAB_A_CHANNEL, index);
    const above = valueAtStep(OK_LAB_A_CHANNEL, index + 1);
    const steps = stepsWith(OK_LAB_A_CHANNEL, [
      [below, below],
      [above, above],
    ]);
    expect(snapToSrgbGamut(steps, OK_LAB_A_CHANNEL, value)).toBe(below);
  }
  expect(snapToSrgbGamut(stepsWith(CIE_LCH_C_CHANNEL, []), CIE_LCH_C_CHANNEL, 5)).toBeUndefined();
});

test('a step jumps over a gap in its direction and turns back at the last usable value', () => {
  const steps = stepsWith(CIE_LCH_C_CHANNEL, [
    [5, 20],
    [41, 60],
  ]);
  const step = (value: number, direction: 1 | -1) =>
    stepInSrgbGamut(steps, CIE_LCH_C_CHANNEL, value, direction);
  expect([step(21, 1), step(40, -1), step(50, 1), step(61, 1), step(4, -1)]).toEqual([
    41, 20, 50, 60, 5,
  ]);
  expect(stepInSrgbGamut([], CIE_LCH_C_CHANNEL, 5, 1)).toBeUndefined();
  expect(getSrgbGamutSegments(steps, CIE_LCH_C_CHANNEL)).toEqual([
    [5, 20],
    [41, 60],
  ]);
  expect(getSrgbGamutSegments(stepsWith(CIE_LCH_C_CHANNEL, [[0, 150]]), CIE_LCH_C_CHANNEL)).toEqual(
    [[0, 150]],
  );
});

test('the edge of the gamut has a tolerance of a millionth', () => {
  expect(isLinearRgbInSrgb({ r: -0.0000009, g: 0.5, b: 1.0000009 })).toBe(true);
  expect(isLinearRgbInSrgb({ r: -0.000002, g: 0.5, b: 0.5 })).toBe(false);
  expect(isLinearRgbInSrgb({ r: 0.5, g: 0.5, b: 1.000002 })).toBe(false);
});
