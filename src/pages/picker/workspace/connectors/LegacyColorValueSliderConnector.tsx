import type { ComponentProps } from 'react';
import { ColorValueSlider } from '../../components/sliders/ColorValueSlider';
import { application } from '../../state/window/pickerSettings';
import { controlledColorInfo } from '../../sync/colors/controlledColor';
import { commitEditedColor, previewEditedColor } from './chooseColor';

type Given = 'color' | 'application' | 'onPreviewColor' | 'onCommitColor';

/** Sliders for the colour under edit. */
export function LegacyColorValueSliderConnector(
  props: Omit<ComponentProps<typeof ColorValueSlider>, Given>,
) {
  return (
    <ColorValueSlider
      {...props}
      color={controlledColorInfo}
      application={application.value}
      onPreviewColor={previewEditedColor}
      onCommitColor={commitEditedColor}
    />
  );
}
