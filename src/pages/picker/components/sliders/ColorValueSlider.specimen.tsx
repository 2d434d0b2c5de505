import { useSignal } from '@preact/signals-react';
import { hexToColorInfo } from '../../../../common/color/colorInfoConversions';
import type { ColorValueSliderMode } from '../../../../common/color/sliderDefinitions';
import { NumberKeyboardProvider } from '../../../kit/numberKeyboard/NumberKeyboardProvider';
import type { Specimen } from '../../../workbench/specimen';
import { ColorValueSlider } from './ColorValueSlider';

const modes: ColorValueSliderMode[] = ['hsv', 'vhsv', 'lab', 'lch', 'cmyk'];

export const ValueSliders: Specimen = look => {
  const color = useSignal(hexToColorInfo('#e6543c'));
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
