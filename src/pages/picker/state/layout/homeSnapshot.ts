import type { ColorPickTheme } from '../../../../common/picker/theme';
import type { ColorPickTabPlacement } from '../../../../common/picker/windowRecords';
import type { ColorPickWindowMode } from '../../../../common/protocol/colorPickConfig';
import type { ColorPickerHomeWorkspace } from '../tabs/homeWorkspace';
import type { PenInputMode } from './pageAddress';

/** At the cursor whenever it is shown, pinned where the user left it, or the resident window. */
export type ColorPickerPlacementMode = 'follow-cursor' | 'pinned' | 'resident';
/** Using the picker, or arranging its components. */
export type ColorPickerLayoutMode = 'work' | 'edit';

/**
 * Layout and presentation of the picker page. Immutable: a change makes new records along its path
 * and shares the rest. `revision` grows with every change, and follows the device service's layouts.
 */
export interface ColorPickerHomeSnapshot extends ColorPickerHomeWorkspace {
  readonly windowMode: ColorPickWindowMode;
  readonly placementMode: ColorPickerPlacementMode;
  readonly layoutMode: ColorPickerLayoutMode;
  readonly theme: ColorPickTheme;
  readonly penInputMode: PenInputMode;
  readonly tabPlacement: Readonly<ColorPickTabPlacement>;
  /** 0 to 2. */
  readonly panelSize: number;
  /** Position in the list of open directions. */
  readonly openDirection: number;
}
