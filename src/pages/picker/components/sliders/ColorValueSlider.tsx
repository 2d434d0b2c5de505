/*
 * Looks up the channels of a mode and stacks one row for each in a block whose height follows from
 * the size level and their number. The remaining props go to the rows untouched. The colour is
 * passed on as a signal and not read here, so a drag that changes only the colour gives this
 * component no reason to render.
 */
import type { ReadonlySignal } from '@preact/signals-react';
import type { ColorInfo } from '../../../../common/color/colorInfo';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import type { ColorPickApplication } from '../../../../common/protocol/colorPickConfig';
import {
  type ColorValueSliderMode,
  getColorValueSliderDefinition,
} from '../../color/sliderDefinitions';
import { okModeEnabled } from '../../state/colors/colorModes';
import {
  COLOR_VALUE_SLIDER_SIZE_VISUALS,
  getColorValueSliderHeight,
} from '../../state/looks/componentSizes';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import type { ColorPickerInteractionScope } from '../../sync/routing/interactionTarget';
import { type ColorValueSliderCallbacks, ColorValueSliderRow } from './ColorValueSliderRow';

/** One colour in the channels of one mode, each with a slider. */
export function ColorValueSlider({
  mode,
  size,
  layoutMode,
  ...row
}: ColorValueSliderCallbacks & {
  /**
   * Goes into the target that each row reports, together with mode and channel.
   */
  scope: ColorPickerInteractionScope;
  /** A signal, so that the rows can follow a drag without being rendered. */
  color: ReadonlySignal<ColorInfo>;
  mode: ColorValueSliderMode;
  size: ColorPickerSizeLevel;
  /**
   * While 'edit' lasts the rows stay visible but take no input.
   */
  layoutMode: 'work' | 'edit';
  theme: ColorPickTheme;
  application?: ColorPickApplication;
}) {
  // Read once for the whole block, so that the title, the channels and the rows' conversions
  // agree.
  const okMode = okModeEnabled.value;
  const { title, channels } = getColorValueSliderDefinition(mode, okMode);
  const sizes = COLOR_VALUE_SLIDER_SIZE_VISUALS[size];
  return (
    <section
      data-color-picker-block="color-value-slider"
      data-color-value-slider-mode={mode}
      className="box-border w-full"
      style={{
        height: getColorValueSliderHeight(size, channels.length),
        paddingBlock: sizes.padding,
      }}
    >
      {channels.map(channel => (
        <ColorValueSliderRow
          key={channel.key}
          {...row}
          {...{ mode, title, channel, okMode, sizes }}
          disabled={layoutMode === 'edit'}
        />
      ))}
    </section>
  );
}
