import type { ColorWheelStyle } from '../../../../common/picker/colorModes';
import type { ColorPickerComponentType } from '../tabs/componentCatalog';
import type { ColorPickerComponentMode } from '../tabs/homeTab';
import type { ColorPickWorkspaceSnapshot } from '../tabs/workspaceSnapshot';
import type { ColorPickerLayoutMode, ColorPickerPlacementMode } from './homeSnapshot';

/** One edit of a tab's components. Places are those before the edit. */
export type ColorPickerLayoutOperation =
  | {
      kind: 'add';
      /** Id of the new instance. */
      temporaryInstanceId: string;
      componentType: ColorPickerComponentType;
      targetIndex: number;
      /** Without one, a swatch card shows the first card that the tab does not show yet. */
      swatchCardId?: number;
    }
  | { kind: 'move'; instanceId: string; fromIndex: number; targetIndex: number }
  | { kind: 'remove'; instanceId: string; fromIndex: number };

/** What the user asks of the picker's layout and presentation. */
export type ColorPickerHomeIntent =
  | { kind: 'tab-change'; tabId: string }
  | { kind: 'layout-mode-change'; layoutMode: ColorPickerLayoutMode }
  /** No height, or none above 0, lets the panel size itself again. */
  | { kind: 'tab-height-change'; tabId: string; height?: number }
  | { kind: 'layout-operation'; tabId: string; operation: ColorPickerLayoutOperation }
  | {
      kind: 'component-mode-change';
      tabId: string;
      instanceId: string;
      mode: ColorPickerComponentMode;
    }
  | {
      kind: 'component-wheel-style-change';
      tabId: string;
      instanceId: string;
      wheelStyle: ColorWheelStyle;
    }
  | {
      kind: 'component-swatch-card-id-change';
      tabId: string;
      instanceId: string;
      cardId: number;
    }
  /** `cardIndex` finds the components that still name the card by its place in the list. */
  | { kind: 'component-swatch-card-instances-remove'; cardId: number; cardIndex?: number }
  | { kind: 'clear-tab'; tabId: string }
  | { kind: 'placement-mode-change'; placementMode: ColorPickerPlacementMode }
  | { kind: 'window-control'; action: 'close-resident' }
  | { kind: 'layout-edit-complete'; action: 'save'; workspace: ColorPickWorkspaceSnapshot }
  | { kind: 'layout-edit-complete'; action: 'cancel' };
