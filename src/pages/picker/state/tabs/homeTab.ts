import type {
  ColorWheelMode,
  ColorWheelStyle,
  HiddenColorPanelMode,
} from '../../../../common/picker/colorModes';
import type { ComponentConfig } from '../cards/swatchCardBinding';
import type { ColorPickerComponentType } from './componentCatalog';
import type { ColorPickWorkspaceComponent } from './workspaceSnapshot';

/** Of a colour wheel, or of a hidden colour panel. */
export type ColorPickerComponentMode = ColorWheelMode | HiddenColorPanelMode;

/** A component on a tab of the picker page. */
export interface ColorPickerComponentInstance {
  readonly instanceId: string;
  readonly componentType: ColorPickerComponentType;
  /** Its place in the tab. */
  readonly order: number;
  readonly config?: ComponentConfig;
  readonly mode?: ColorPickerComponentMode;
  /** Of a colour wheel; without one it is a ring. */
  readonly wheelStyle?: ColorWheelStyle;
}

/** A tab of the picker page. */
export interface ColorPickerHomeTab {
  readonly tabId: string;
  readonly title: string;
  /** Panel height that the user set; without one the panel sizes itself. */
  readonly height?: number;
  readonly componentInstances: readonly ColorPickerComponentInstance[];
  /** Components that this page does not know: not shown, but kept for the device service. */
  readonly opaqueComponentInstances?: readonly ColorPickWorkspaceComponent[];
}
