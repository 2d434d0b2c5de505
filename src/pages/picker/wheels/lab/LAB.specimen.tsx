/*
 * Shows the Lab panel in the workbench, once for each mode that it can start in. Each Panel holds
 * its own mode, so the mode button works there, while one router serves them all.
 */
import { useState } from 'react';
import type { HiddenColorPanelMode } from '../../../../common/picker/colorModes';
import type { Specimen, SpecimenLook } from '../../../workbench/specimen';
import { createColorPickerMorvaneTargetRouter } from '../../sync/routing/createColorPickerMorvaneTargetRouter';
import { LAB } from './LAB';
import { labVolumeData } from './labVolumeData';

const router = createColorPickerMorvaneTargetRouter();

function Panel({ size, theme, start }: SpecimenLook & { start: HiddenColorPanelMode }) {
  const [mode, setMode] = useState(start);
  // The promise is not awaited. As long as there is no mask, only the empty wrapper is rendered,
  // whereas LAB itself could also start with null.
  void labVolumeData.ensure();
  const gamutMask = labVolumeData.data.value;
  return (
    <div className="px-2">
      {gamutMask && (
        <LAB
          gamutMask={gamutMask}
          scope={{ windowMode: 'temporary', tabId: 'tab', instanceId: `${size}-${theme}` }}
          mode={mode}
          size={size}
          theme={theme}
          layoutMode="work"
          interactionPort={router}
          onModeChange={setMode}
        />
      )}
    </div>
  );
}

export const LabHiddenGamut: Specimen = look => <Panel {...look} start="hidden-gamut" />;
export const LabFullGamut: Specimen = look => <Panel {...look} start="full-gamut" />;
