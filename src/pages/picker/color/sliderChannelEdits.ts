import type { ColorInfo, ProtocolColorInfo } from '../../../common/color/colorInfo';
import type { ColorPickApplication } from '../../../common/protocol/colorPickConfig';
import { getChannelGamutSteps, snapToSrgbGamut, stepInSrgbGamut } from './gamutSteps';
import {
  buildColorInfoFromSliderValuesInternal,
  resolveColorValueSliderValues,
  resolveStoredColorValueSliderValues,
} from './sliderChannelValues';
import { type ColorValueSliderMode, getColorValueSliderChannel } from './sliderDefinitions';
import { quantizeColorValue } from './sliderQuantization';

/*
 * The edits that users make through a value slider. Each gives nothing when the mode has no such
 * channel or the channel has no usable value; the colour then stays as it is.
 */

/** `value` on the channel's steps and, where the application asks for it, inside sRGB. */
export function resolveColorValueSliderSelectableValue(
  color: ProtocolColorInfo,
  mode: ColorValueSliderMode,
  key: string,
  value: number,
  application: ColorPickApplication | undefined,
  okMode: boolean,
): number | undefined {
  const channel = getColorValueSliderChannel(mode, key, okMode);
  if (!channel) return undefined;
  const quantized = quantizeColorValue(value, channel);
  const steps = getChannelGamutSteps(color, mode, channel, application, okMode);
  return steps ? snapToSrgbGamut(steps, channel, quantized) : quantized;
}

/** Hues stop at their ends like every other channel. Stretches outside sRGB are jumped over. */
export function stepColorValueSliderValue(
  color: ProtocolColorInfo,
  mode: ColorValueSliderMode,
  key: string,
  value: number,
  stepCount: number,
  application: ColorPickApplication | undefined,
  okMode: boolean,
): number | undefined {
  const channel = getColorValueSliderChannel(mode, key, okMode);
  if (!channel) return undefined;
  const next = quantizeColorValue(value + stepCount * channel.step, channel);
  const steps = getChannelGamutSteps(color, mode, channel, application, okMode);
  return steps ? stepInSrgbGamut(steps, channel, next, stepCount < 0 ? -1 : 1) : next;
}

/** Sets one channel; the others keep the colour's own numbers. */
export function buildColorInfoWithSliderChannel(
  color: ProtocolColorInfo,
  mode: ColorValueSliderMode,
  key: string,
  value: number,
  application: ColorPickApplication | undefined,
  okMode: boolean,
): ColorInfo | undefined {
  const selectable = resolveColorValueSliderSelectableValue(
    color,
    mode,
    key,
    value,
    application,
    okMode,
  );
  if (selectable === undefined) return undefined;
  const values = resolveStoredColorValueSliderValues(mode, color, okMode);
  // Beside an edited channel, the value of HSV and V-HSV becomes the whole number its slider shows.
  if (mode === 'hsv' || mode === 'vhsv') {
    values.l = resolveColorValueSliderValues(mode, color, okMode).l ?? 0;
  }
  values[key] = selectable;
  return buildColorInfoFromSliderValuesInternal(mode, values, okMode);
}

/** A knob's turn on a slider; nothing also when the channel can't move that way. */
export function adjustColorInfoSliderChannel(
  color: ProtocolColorInfo,
  mode: ColorValueSliderMode,
  key: string,
  stepCount: number,
  application: ColorPickApplication | undefined,
  okMode: boolean,
): ColorInfo | undefined {
  const current = resolveColorValueSliderValues(mode, color, okMode)[key];
  if (current === undefined) return undefined;
  const next = stepColorValueSliderValue(color, mode, key, current, stepCount, application, okMode);
  if (next === undefined || next === current) return undefined;
  return buildColorInfoWithSliderChannel(color, mode, key, next, application, okMode);
}
