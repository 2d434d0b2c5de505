import { clamp } from '../../../common/color/clamp';
import type { ProtocolColorInfo } from '../../../common/color/colorInfo';
import type { Rgb } from '../../../common/color/spaces';
import type { ColorPickApplication } from '../../../common/protocol/colorPickConfig';
import { sourceToLinear } from './deriveAll';
import { resolveStoredColorValueSliderValues, sliderValuesToSource } from './sliderChannelValues';
import type {
  ColorSliderValues,
  ColorValueSliderChannel,
  ColorValueSliderMode,
} from './sliderDefinitions';
import { roundToPrecision } from './sliderQuantization';

/** These take sRGB colours only, so their Lab and LCh sliders offer no others. */
const SRGB_GAMUT_LIMITED_APPLICATIONS: readonly ColorPickApplication[] = [
  'CSP',
  'UDM',
  'SAI',
  'SAI2',
];

const SRGB_LINEAR_EPSILON = 1e-6;

/** One flag per step of a channel: does the colour with that value lie inside sRGB? */
export type GamutSteps = readonly boolean[];

export function isSrgbGamutLimitedSlider(
  mode: ColorValueSliderMode,
  application: ColorPickApplication | undefined,
): boolean {
  if (mode !== 'lab' && mode !== 'lch') return false;
  return application !== undefined && SRGB_GAMUT_LIMITED_APPLICATIONS.includes(application);
}

export function getStepCount({ min, max, step }: ColorValueSliderChannel): number {
  return Math.round((max - min) / step) + 1;
}

export function valueAtStep(channel: ColorValueSliderChannel, index: number): number {
  const { min, max, step, precision } = channel;
  return clamp(roundToPrecision(min + index * step, precision), min, max);
}

export function sliderValuesToLinearRgb(
  mode: ColorValueSliderMode,
  values: ColorSliderValues,
  okMode: boolean,
): Rgb {
  return sourceToLinear(sliderValuesToSource(mode, values, okMode));
}

export function isLinearRgbInSrgb({ r, g, b }: Rgb): boolean {
  const min = -SRGB_LINEAR_EPSILON;
  const max = 1 + SRGB_LINEAR_EPSILON;
  return r >= min && r <= max && g >= min && g <= max && b >= min && b <= max;
}

export function isSrgbGamutColor(
  mode: ColorValueSliderMode,
  values: ColorSliderValues,
  okMode: boolean,
): boolean {
  if (mode !== 'lab' && mode !== 'lch') return true;
  return isLinearRgbInSrgb(sliderValuesToLinearRgb(mode, values, okMode));
}

/** The steps of `channel` while the other channels stay at `values`. */
function getSrgbGamutSteps(
  mode: ColorValueSliderMode,
  channel: ColorValueSliderChannel,
  values: ColorSliderValues,
  okMode: boolean,
): GamutSteps {
  if (mode !== 'lab' && mode !== 'lch') return [];
  return Array.from({ length: getStepCount(channel) }, (_, index) =>
    isSrgbGamutColor(mode, { ...values, [channel.key]: valueAtStep(channel, index) }, okMode),
  );
}

/** Nothing when the slider may choose any colour. */
export function getChannelGamutSteps(
  color: ProtocolColorInfo,
  mode: ColorValueSliderMode,
  channel: ColorValueSliderChannel,
  application: ColorPickApplication | undefined,
  okMode: boolean,
): GamutSteps | undefined {
  if (!isSrgbGamutLimitedSlider(mode, application)) return undefined;
  const values = resolveStoredColorValueSliderValues(mode, color, okMode);
  return getSrgbGamutSteps(mode, channel, values, okMode);
}

/** The usable value nearest to `value`, the lower one of two equally near. */
export function snapToSrgbGamut(
  steps: GamutSteps,
  channel: ColorValueSliderChannel,
  value: number,
): number | undefined {
  let nearest: number | undefined;
  let nearestDistance = Number.POSITIVE_INFINITY;
  steps.forEach((inGamut, index) => {
    if (!inGamut) return;
    const candidate = valueAtStep(channel, index);
    const distance = Math.abs(candidate - value);
    // Equal distances between hundredths differ in their last bits.
    if (distance < nearestDistance - 1e-9) {
      nearest = candidate;
      nearestDistance = distance;
    }
  });
  return nearest;
}

/** The first usable value from `value` on in that direction, else the nearest on the other side. */
export function stepInSrgbGamut(
  steps: GamutSteps,
  channel: ColorValueSliderChannel,
  value: number,
  direction: 1 | -1,
): number | undefined {
  const start = clamp(Math.round((value - channel.min) / channel.step), 0, steps.length - 1);
  const found = direction > 0 ? steps.indexOf(true, start) : steps.lastIndexOf(true, start);
  return found < 0 ? snapToSrgbGamut(steps, channel, value) : valueAtStep(channel, found);
}

/** First and last value of each run of usable steps. */
export function getSrgbGamutSegments(
  steps: GamutSteps,
  channel: ColorValueSliderChannel,
): [first: number, last: number][] {
  const segments: [number, number][] = [];
  let start = steps.indexOf(true);
  while (start >= 0) {
    const gap = steps.indexOf(false, start);
    const end = gap < 0 ? steps.length : gap;
    segments.push([valueAtStep(channel, start), valueAtStep(channel, end - 1)]);
    start = steps.indexOf(true, end);
  }
  return segments;
}
