/*
 * Six sample wheels, one for each pairing of the modes `hsv`, `vhsv` and `hsl` with the styles
 * `ring` and `bar`. `Wheel` plays the host: it keeps mode and style in state and hands the setters
 * to the wheel, so a choice in the menu shows at once.
 */
import { useState } from 'react';
import type { ColorWheelMode, ColorWheelStyle } from '../../../common/picker/colorModes';
import type { Specimen, SpecimenLook } from '../../workbench/specimen';
import { createColorPickerMorvaneTargetRouter } from '../sync/routing/createColorPickerMorvaneTargetRouter';
import { ColorWheelIndex } from './ColorWheelIndex';

/**
 * Made once for the module, since a port that changed between renders would make the wheel
 * register its target again.
 */
const router = createColorPickerMorvaneTargetRouter();

function Wheel({
  size,
  theme,
  ...start
}: SpecimenLook & { mode: ColorWheelMode; style: ColorWheelStyle }) {
  // `start` only seeds the state; later values of these two props are ignored.
  const [mode, setMode] = useState(start.mode);
  const [style, setStyle] = useState(start.style);
  return (
    <div className="px-2">
      <ColorWheelIndex
        scope={{ windowMode: 'temporary', tabId: 'tab', instanceId: `${size}-${theme}` }}
        mode={mode}
        wheelStyle={style}
        size={size}
        theme={theme}
        layoutMode="work"
        interactionPort={router}
        onModeChange={setMode}
        onWheelStyleChange={setStyle}
      />
    </div>
  );
}

export const WheelHsvRing: Specimen = look => <Wheel {...look} mode="hsv" style="ring" />;
export const WheelVhsvRing: Specimen = look => <Wheel {...look} mode="vhsv" style="ring" />;
export const WheelHslRing: Specimen = look => <Wheel {...look} mode="hsl" style="ring" />;
export const WheelHsvBar: Specimen = look => <Wheel {...look} mode="hsv" style="bar" />;
export const WheelVhsvBar: Specimen = look => <Wheel {...look} mode="vhsv" style="bar" />;
export const WheelHslBar: Specimen = look => <Wheel {...look} mode="hsl" style="bar" />;
