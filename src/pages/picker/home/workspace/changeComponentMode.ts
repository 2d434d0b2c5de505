/*
 * Changes a component's mode or a wheel's style in the store and reports the result as a message.
 * Both paths take the layout mode and the tab's index from the store's snapshot, and neither
 * reports a change that the store did not make. Only the wheel style is followed by a new look at
 * the content height.
 */
import type { ColorWheelStyle } from '../../../../common/picker/colorModes';
import { colorPickerHomeMockBridge } from '../../state/layout/pickerHomeStore';
import { postColorPickerMessage } from '../../state/messages/messageBus';
import type { ColorPickerComponentMode } from '../../state/tabs/homeTab';
import { getColorPickTabIndex } from '../../state/tabs/tabConfig';
import type { Home } from '../createHome';
import { syncColorPickerWorkspaceContentHeight } from './contentHeight';
import {
  type ComponentModeChangeContext,
  changeColorPickerComponentWheelStyle,
  postColorPickerComponentModeChange,
} from './reportComponentMode';

function readContext(tabId: string): ComponentModeChangeContext {
  const { layoutMode, tabs } = colorPickerHomeMockBridge.getSnapshot();
  return {
    postMessage: postColorPickerMessage,
    layoutMode,
    tabIndex: getColorPickTabIndex(tabs, tabId),
  };
}

export function changeComponentMode(
  tabId: string,
  instanceId: string,
  mode: ColorPickerComponentMode,
): void {
  const changed = colorPickerHomeMockBridge.changeComponentMode(tabId, instanceId, mode);
  if (changed) postColorPickerComponentModeChange(readContext(tabId), changed);
}

export function changeComponentWheelStyle(
  home: Home,
  tabId: string,
  instanceId: string,
  wheelStyle: ColorWheelStyle,
): void {
  const wheel = { tabId, instanceId, wheelStyle };
  // True also while the layout is edited, when the style changes but no message goes out, so the
  // height follows in both modes.
  if (changeColorPickerComponentWheelStyle(colorPickerHomeMockBridge, readContext(tabId), wheel)) {
    syncColorPickerWorkspaceContentHeight(home);
  }
}
