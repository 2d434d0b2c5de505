/*
 * Connects the sliders to the colour under edit: it comes in as a signal, and changes go out as
 * previews and commits.
 */
import { signal } from '@preact/signals-react';
import { type ComponentProps, use, useMemo } from 'react';
import { ColorValueSlider } from '../../components/sliders/ColorValueSlider';
import { application } from '../../state/window/pickerSettings';
import { controlledColorInfo } from '../../sync/colors/controlledColor';
import { commitEditedColor, previewEditedColor } from './chooseColor';
import { TabShownContext } from './TabShownContext';

type Given = 'color' | 'application' | 'onPreviewColor' | 'onCommitColor';

/** Sliders for the colour under edit. */
export function LegacyColorValueSliderConnector(
  props: Omit<ComponentProps<typeof ColorValueSlider>, Given>,
) {
  const isShown = use(TabShownContext);
  // A hidden tab gets a signal of its own, which stays at the colour of that moment. The memo
  // keeps it the same between renders, until a change of isShown swaps the live one in.
  const color = useMemo(
    () => (isShown ? controlledColorInfo : signal(controlledColorInfo.peek())),
    [isShown],
  );
  return (
    <ColorValueSlider
      {...props}
      color={color}
      application={application.value}
      onPreviewColor={previewEditedColor}
      onCommitColor={commitEditedColor}
    />
  );
}
