/*
 * Switches between the Lab plane, its placeholder and a failure notice, according to the layout
 * mode and the load state of the shared volume data. Outside an edit an effect asks for the data,
 * and the signals read during rendering bring in the result. The plane is hidden rather than
 * removed during an edit once the data are there.
 */
import { useEffect } from 'react';
import type { HiddenColorPanelMode } from '../../../../common/picker/colorModes';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import type { ColorPickerLayoutMode } from '../../state/layout/homeSnapshot';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import type { ColorPickerComponentInstance } from '../../state/tabs/homeTab';
import type { ColorPickerInteractionPort } from '../../sync/routing/createColorPickerMorvaneTargetRouter';
import type { ColorPickerInteractionScope } from '../../sync/routing/interactionTarget';
import { ComponentLABLoadState } from '../../wheels/lab/ComponentLABLoadState';
import { LAB } from '../../wheels/lab/LAB';
import { labVolumeData } from '../../wheels/lab/labVolumeData';
import { ComponentPlaceholder } from './ComponentPlaceholder';

/** The Lab plane. While the layout is edited, a picture stands for it. */
export function HiddenColorPanel({
  component,
  scope,
  size,
  theme,
  layoutMode,
  interactionPort,
  onModeChange,
}: {
  component: ColorPickerComponentInstance;
  scope: ColorPickerInteractionScope;
  size: ColorPickerSizeLevel;
  theme: ColorPickTheme;
  layoutMode: ColorPickerLayoutMode;
  interactionPort: ColorPickerInteractionPort;
  onModeChange: (mode: HiddenColorPanelMode) => void;
}) {
  const isEdited = layoutMode === 'edit';
  useEffect(() => {
    // Runs on mounting and again when an edit ends; a panel that first appears during an edit asks
    // for nothing yet. The promise is dropped because the outcome is read from the signals below.
    if (!isEdited) void labVolumeData.ensure();
  }, [isEdited]);

  // Outside an edit the plane is mounted even while this is still empty. During an edit it stays
  // only if the data have arrived.
  const gamutMask = labVolumeData.data.value;
  const state = labVolumeData.state.value;
  // A failure removes the plane in both layouts, but the notice shows only outside an edit.
  const hasFailed = state === 'failed';
  return (
    <>
      {isEdited && <ComponentPlaceholder component={component} size={size} theme={theme} />}
      {!isEdited && hasFailed && <ComponentLABLoadState state={state} theme={theme} />}
      {(gamutMask || !isEdited) && !hasFailed && (
        // Stays, so that it need not start anew after an edit.
        <div hidden={isEdited}>
          <LAB
            gamutMask={gamutMask}
            scope={scope}
            mode={component.mode === 'full-gamut' ? component.mode : 'hidden-gamut'}
            size={size}
            theme={theme}
            layoutMode={layoutMode}
            interactionPort={interactionPort}
            onModeChange={onModeChange}
          />
        </div>
      )}
    </>
  );
}
