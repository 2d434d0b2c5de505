/*
 * Shows one colour in five modes below each other. All sliders share a local signal, so dragging
 * in one mode moves the thumbs and numbers of the others as well.
 */
import { useSignal } from '@preact/signals-react';
import { NumberKeyboardProvider } from '../../../kit/numberKeyboard/NumberKeyboardProvider';
import type { Specimen } from '../../../workbench/specimen';
import { hexToColorInfo } from '../../color/colorInfoConversions';
import type { ColorValueSliderMode } from '../../color/sliderDefinitions';
import { ColorValueSlider } from './ColorValueSlider';

/**
 * Each mode also serves as the key and instanceId of its slider, so none may be listed twice.
 */
const modes: ColorValueSliderMode[] = ['hsv', 'vhsv', 'lab', 'lch', 'cmyk'];

export const ValueSliders: Specimen = look => {
  const color = useSignal(hexToColorInfo('#e6543c'));
  // Preview and commit both end here, since nothing beyond the signal keeps the colour.
  const setColor = (next: typeof color.value) => {
    color.value = next;
  };
  return (
    <NumberKeyboardProvider>
      <div className="flex flex-col gap-1 py-4">
        {modes.map(mode => (
          <ColorValueSlider
            key={mode}
            {...look}
            {...{ mode, color }}
            application="PS"
            layoutMode="work"
            scope={{ windowMode: 'temporary', tabId: 'tab', instanceId: mode }}
            onPreviewColor={setColor}
            onCommitColor={setColor}
          />
        ))}
      </div>
    </NumberKeyboardProvider>
  );
};
