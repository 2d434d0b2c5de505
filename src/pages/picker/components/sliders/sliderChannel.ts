import { computed, type ReadonlySignal } from '@preact/signals-react';
import type { ColorInfo } from '../../../../common/color/colorInfo';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import type { ColorPickApplication } from '../../../../common/protocol/colorPickConfig';
import {
  buildColorInfoWithSliderChannel,
  resolveColorValueSliderSelectableValue,
  stepColorValueSliderValue,
} from '../../color/sliderChannelEdits';
import { resolveColorValueSliderValues } from '../../color/sliderChannelValues';
import type { ColorValueSliderChannel, ColorValueSliderMode } from '../../color/sliderDefinitions';
import { getColorValueFromRatio, getColorValueRatio } from '../../color/sliderQuantization';
import {
  buildColorValueSliderThumbColor,
  buildColorValueTrackGradient,
  buildColorValueTrackGradientKey,
} from './sliderTrack';
import { hasColorValueDraftChanged } from './sliderValueText';

interface SliderSubject {
  /** What the slider shows and edits. It follows every edit that is handed on. */
  color: ReadonlySignal<ColorInfo>;
  mode: ColorValueSliderMode;
  channel: ColorValueSliderChannel;
  application: ColorPickApplication | undefined;
  okMode: boolean;
  theme: ColorPickTheme;
}

export type SliderChannel = ReturnType<typeof createSliderChannel>;

/** One channel of a colour: what its row shows, and what the colour becomes by an edit. */
export function createSliderChannel({
  color,
  mode,
  channel,
  application,
  okMode,
  theme,
}: SliderSubject) {
  const { key } = channel;
  const value = computed(
    () => resolveColorValueSliderValues(mode, color.value, okMode)[key] ?? channel.min,
  );
  const gradientKey = computed(() =>
    buildColorValueTrackGradientKey(color.value, mode, key, application, okMode),
  );

  /** Nothing when the application can't show any such colour. */
  const withValue = (next: number): ColorInfo | undefined =>
    buildColorInfoWithSliderChannel(color.peek(), mode, key, next, application, okMode);

  return {
    channel,
    value,
    /** Where the thumb stands, from 0 to 1. */
    ratio: computed(() => getColorValueRatio(value.value, channel)),
    thumbColor: computed(() =>
      buildColorValueSliderThumbColor(
        color.value,
        mode,
        key,
        value.value,
        application,
        okMode,
        theme,
      ),
    ),
    /** Built anew only when it looks different: it is the dearest part of a drag. */
    trackGradient: computed(() => {
      gradientKey.value;
      return buildColorValueTrackGradient(color.peek(), mode, key, application, okMode, theme);
    }),

    withRatio: (ratio: number) => withValue(getColorValueFromRatio(ratio, channel)),

    /** Nothing also when the user would see no difference. */
    withTypedValue(typed: number): ColorInfo | undefined {
      const next = resolveColorValueSliderSelectableValue(
        color.peek(),
        mode,
        key,
        typed,
        application,
        okMode,
      );
      const isNew = next !== undefined && hasColorValueDraftChanged(value.peek(), next, channel);
      return isNew ? withValue(next) : undefined;
    },

    /** The value one step above or below another. */
    stepFrom: (from: number, direction: 1 | -1) =>
      stepColorValueSliderValue(color.peek(), mode, key, from, direction, application, okMode),
  };
}
