/*
 * Builds the CSS background of a slider's track, the colour of its thumb, and a key that tells
 * when the track must be built again. Track and thumb share the same base values and the same
 * sampling, so the thumb matches the track beneath it. Where getChannelGamutSteps returns steps,
 * the track is split into coloured bands and blank gaps; otherwise it is one even run of samples.
 * The key must cover whatever changes the gradient while a slider lives, or a stale track stays on
 * screen.
 */
import { clamp } from '../../../../common/color/clamp';
import type { ProtocolColorInfo } from '../../../../common/color/colorInfo';
import { linearRgbToHex } from '../../../../common/color/hex';
import {
  type ColorPickTheme,
  DEFAULT_THEME,
  getColorPickerGamutCanvasBackground,
} from '../../../../common/picker/theme';
import type { ColorPickApplication } from '../../../../common/protocol/colorPickConfig';
import {
  type GamutSteps,
  getChannelGamutSteps,
  getSrgbGamutSegments,
  isSrgbGamutColor,
  isSrgbGamutLimitedSlider,
  sliderValuesToLinearRgb,
} from '../../color/gamutSteps';
import {
  resolveColorValueSliderValues,
  resolveStoredColorValueSliderValues,
} from '../../color/sliderChannelValues';
import {
  type ColorSliderValues,
  type ColorValueSliderChannel,
  type ColorValueSliderMode,
  getColorValueSliderChannel,
  getColorValueSliderDefinition,
} from '../../color/sliderDefinitions';
import { quantizeColorValue } from '../../color/sliderQuantization';

/**
 * 33 samples leave 32 equal gaps of 3.125%; the browser blends between them.
 */
const TRACK_SAMPLES = 33;
/** For a channel that the mode lacks. */
const NO_COLOR = 'transparent';

/** "key:value" of every channel that the picture of this channel's track depends on. */
function getColorValueTrackDependencies(
  mode: ColorValueSliderMode,
  key: string,
  values: ColorSliderValues,
  okMode: boolean,
): string[] {
  // buildColorValueTrackBaseValues replaces the other channels of a hue track by fixed ones, so
  // they can't change its picture.
  if (key === 'h') return [];
  // The channel's own value is left out, because the track shows its whole range whatever the
  // value is. For red of 10, 20, 30 this gives "g:20" and "b:30".
  return getColorValueSliderDefinition(mode, okMode)
    .channels.filter(channel => channel.key !== key)
    .map(channel => `${channel.key}:${values[channel.key] ?? 0}`);
}

/** Changes whenever the track looks different, so that a slider repaints it only then. */
export function buildColorValueTrackGradientKey(
  color: ProtocolColorInfo,
  mode: ColorValueSliderMode,
  key: string,
  application: ColorPickApplication | undefined,
  okMode: boolean,
): string {
  const parts: string[] = [];
  // The same numbers mean other colours in the two variants of these modes, so the variant is part
  // of the key.
  if (mode === 'lab' || mode === 'lch') parts.push(okMode ? 'ok' : 'cie');
  const values = resolveColorValueSliderValues(mode, color, okMode);
  parts.push(...getColorValueTrackDependencies(mode, key, values, okMode));
  const channel = getColorValueSliderChannel(mode, key, okMode);
  const steps = channel && getChannelGamutSteps(color, mode, channel, application, okMode);
  // The usable ranges depend on the real colour even for a hue track, whose other parts of the key
  // stay the same. Without them a change of chroma would leave old gaps on the track.
  if (steps) {
    const segments = getSrgbGamutSegments(steps, channel);
    parts.push(`gamut:${segments.map(([first, last]) => `${first}-${last}`).join(',')}`);
  }
  // The theme is not in the key. That holds as long as a slider keeps one theme for its lifetime,
  // as createSliderChannel does.
  return parts.join('|');
}

/** Hue tracks show pure hues, whatever the colour's saturation and lightness. */
function buildColorValueTrackBaseValues(
  mode: ColorValueSliderMode,
  values: ColorSliderValues,
  key: string,
  okMode: boolean,
): ColorSliderValues {
  if (key !== 'h') return values;
  switch (mode) {
    case 'hsl':
      return { ...values, s: 100, l: 50 };
    case 'hsv':
    case 'vhsv':
      return { ...values, s: 100, l: 100 };
    case 'lch':
      // Chroma has a much smaller scale in the ok variant, hence 0.2 in place of 60.
      return { ...values, l: 50, c: okMode ? 0.2 : 60 };
    default:
      return values;
  }
}

function sampleColor(
  mode: ColorValueSliderMode,
  channel: ColorValueSliderChannel,
  value: number,
  baseValues: ColorSliderValues,
  okMode: boolean,
): string {
  // Quantizing first makes the track show a colour that the slider can really choose: 7.97 on a
  // red track is painted as 8.
  const values = { ...baseValues, [channel.key]: quantizeColorValue(value, channel) };
  return linearRgbToHex(sliderValuesToLinearRgb(mode, values, okMode));
}

/**
 * Spreads the samples evenly over the channel's full range. On a channel from 0 to 255, index 8
 * stands at 25% with the value 63.75, before quantizing.
 */
export function buildColorValueTrackStops(
  mode: ColorValueSliderMode,
  channel: ColorValueSliderChannel,
  baseValues: ColorSliderValues,
  okMode: boolean,
): string[] {
  return Array.from({ length: TRACK_SAMPLES }, (_, index) => {
    const ratio = index / (TRACK_SAMPLES - 1);
    const value = channel.min + ratio * (channel.max - channel.min);
    return `${sampleColor(mode, channel, value, baseValues, okMode)} ${ratio * 100}%`;
  });
}

/** Colours where the channel has usable values, bands of plain background with hard edges elsewhere. */
function buildGamutLimitedTrackGradient(
  mode: ColorValueSliderMode,
  channel: ColorValueSliderChannel,
  steps: GamutSteps,
  baseValues: ColorSliderValues,
  okMode: boolean,
  theme: ColorPickTheme,
): string {
  const blank = getColorPickerGamutCanvasBackground(theme).css;
  const segments = getSrgbGamutSegments(steps, channel);
  // Without a usable value a plain colour is returned, which is a valid CSS background too.
  if (segments.length === 0) return blank;

  const { min, max, step } = channel;
  const stops: string[] = [];
  // The ratio up to which the track is painted so far. The bands must come in rising order for the
  // gaps between them to be found.
  let cursor = 0;
  const addBlankUpTo = (end: number): void => {
    // Two stops of one colour make a flat band, and the next stop at the same percentage makes its
    // edge hard. The tolerance keeps rounding remains from adding a band without width.
    if (end > cursor + 1e-9) stops.push(`${blank} ${percent(cursor)}`, `${blank} ${percent(end)}`);
  };
  for (const [first, last] of segments) {
    // A band reaches half a step beyond its outer values, since places there still round to them.
    // With hues 116 to 146 and step 1 it covers 115.5 to 146.5, and the clamp keeps it on the
    // track.
    const start = clamp((first - step / 2 - min) / (max - min), 0, 1);
    const end = clamp((last + step / 2 - min) / (max - min), start, 1);
    addBlankUpTo(start);
    for (let sample = 0; sample < TRACK_SAMPLES; sample++) {
      const ratio = sample / (TRACK_SAMPLES - 1);
      // The colour runs from first to last while its place runs from start to end, so no unusable
      // value is sampled for the added half steps.
      const color = sampleColor(mode, channel, first + (last - first) * ratio, baseValues, okMode);
      stops.push(`${color} ${percent(start + (end - start) * ratio)}`);
    }
    cursor = end;
  }
  // Fills the rest of the track, and adds nothing when the last band reaches the end.
  addBlankUpTo(1);
  return toGradient(stops);
}

/** At most four decimals. */
function percent(ratio: number): string {
  // Rounding at a millionth of the ratio leaves four decimals of a percentage: 72.5 / 359 becomes
  // 20.195%.
  return `${Math.round(clamp(ratio, 0, 1) * 1e6) / 1e4}%`;
}

function toGradient(stops: string[]): string {
  return `linear-gradient(to right, ${stops.join(', ')})`;
}

/** The background of a slider's track, from the channel's minimum at the left to its maximum. */
export function buildColorValueTrackGradient(
  color: ProtocolColorInfo,
  mode: ColorValueSliderMode,
  key: string,
  application: ColorPickApplication | undefined,
  okMode: boolean,
  theme: ColorPickTheme = DEFAULT_THEME,
): string {
  const channel = getColorValueSliderChannel(mode, key, okMode);
  if (!channel) return NO_COLOR;
  const stored = resolveStoredColorValueSliderValues(mode, color, okMode);
  const baseValues = buildColorValueTrackBaseValues(mode, stored, key, okMode);
  // The steps come from the colour itself and not from baseValues, so a hue track shows pure hues
  // but has the gaps of the real colour.
  const steps = getChannelGamutSteps(color, mode, channel, application, okMode);
  return steps
    ? buildGamutLimitedTrackGradient(mode, channel, steps, baseValues, okMode, theme)
    : toGradient(buildColorValueTrackStops(mode, channel, baseValues, okMode));
}

/** A shown value can lie outside although no edit could choose it: the colour came from elsewhere. */
function isDisplayedSliderValueOutOfGamut(
  color: ProtocolColorInfo,
  mode: ColorValueSliderMode,
  key: string,
  value: number,
  application: ColorPickApplication | undefined,
  okMode: boolean,
): boolean {
  const channel = getColorValueSliderChannel(mode, key, okMode);
  if (!channel || !isSrgbGamutLimitedSlider(mode, application)) return false;
  const values = resolveStoredColorValueSliderValues(mode, color, okMode);
  // The shown value takes the place of the stored one, and the other channels keep their real
  // values, because they decide whether the colour fits.
  values[key] = quantizeColorValue(value, channel);
  return !isSrgbGamutColor(mode, values, okMode);
}

export function buildColorValueSliderThumbColor(
  color: ProtocolColorInfo,
  mode: ColorValueSliderMode,
  key: string,
  value: number,
  application: ColorPickApplication | undefined,
  okMode: boolean,
  theme: ColorPickTheme = DEFAULT_THEME,
): string {
  const channel = getColorValueSliderChannel(mode, key, okMode);
  if (!channel) return NO_COLOR;
  // Comes before the base values are built: a hue thumb painted with its pure hue would hide that
  // the real colour lies outside.
  if (isDisplayedSliderValueOutOfGamut(color, mode, key, value, application, okMode)) {
    return getColorPickerGamutCanvasBackground(theme).css;
  }
  const stored = resolveStoredColorValueSliderValues(mode, color, okMode);
  const baseValues = buildColorValueTrackBaseValues(mode, stored, key, okMode);
  return sampleColor(mode, channel, value, baseValues, okMode);
}
