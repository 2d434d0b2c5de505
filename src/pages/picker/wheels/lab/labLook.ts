import type { HiddenColorPanelMode } from '../../../../common/picker/colorModes';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';

/** What a panel's owner settles, and all that its canvases and its drags need of it. */
export interface LabLook {
  mode: HiddenColorPanelMode;
  size: ColorPickerSizeLevel;
  instanceId: string;
  /** While the layout is edited. */
  disabled: boolean;
}
