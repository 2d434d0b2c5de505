import {
  type ColorSliderValues,
  type ColorValueSliderChannel,
  type ColorValueSliderMode,
  getColorValueSliderDefinition,
} from './sliderDefinitions';

/** The nudge keeps sums such as -0.4 + 41 × 0.01 from landing just below the number they stand for. */
export function roundToPrecision(value: number, precision: number): number {
  const scale = 10 ** precision;
  return Math.round((value + Number.EPSILON) * scale) / scale;
}

export function quantizeColorValue(value: number, channel: ColorValueSliderChannel): number {
  const { min, max, step, precision } = channel;
  const onGrid = min + Math.round((value - min) / step) * step;
  return roundToPrecision(Math.min(max, Math.max(min, onGrid)), precision);
}

/** The value under a pointer on the track; `ratio` is 0 at its left end and 1 at its right end. */
export function getColorValueFromRatio(ratio: number, channel: ColorValueSliderChannel): number {
  const { min, max } = channel;
  return quantizeColorValue(min + Math.min(1, Math.max(0, ratio)) * (max - min), channel);
}

/** Where the thumb stands on the track, 0 to 1. */
export function getColorValueRatio(value: number, channel: ColorValueSliderChannel): number {
  const { min, max } = channel;
  const ratio = (quantizeColorValue(value, channel) - min) / (max - min);
  return Math.min(1, Math.max(0, ratio));
}

/** Every channel of the mode on its grid; a channel that `values` lacks takes its minimum. */
export function quantizeResolvedValues(
  mode: ColorValueSliderMode,
  values: ColorSliderValues,
  okMode: boolean,
): ColorSliderValues {
  const { channels } = getColorValueSliderDefinition(mode, okMode);
  return Object.fromEntries(
    channels.map(channel => [
      channel.key,
      quantizeColorValue(values[channel.key] ?? channel.min, channel),
    ]),
  );
}
