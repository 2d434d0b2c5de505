import {
  type ColorWheelStyle,
  serializeColorWheelMode,
  serializeHiddenColorPanelMode,
} from '../../../../common/picker/colorModes';
import {
  type ColorPickJavaComponentType,
  colorPickJavaComponentTypeSchema,
} from '../../../../common/protocol/colorPickConfig';
import type { ColorPickerHomeStore } from '../../state/layout/createHomeStore';
import type { ColorPickerLayoutMode } from '../../state/layout/homeSnapshot';
import {
  ColorPickerMessageKey,
  type ColorPickerMessageListener,
} from '../../state/messages/messageBus';
import { getColorPickerComponentWheelMode } from '../../state/tabs/componentCatalog';
import type { ColorPickerComponentInstance } from '../../state/tabs/homeTab';
import { workspaceComponentToJavaType } from '../../state/tabs/javaComponentType';

// The device service keeps the layout in its own terms, so it hears of every new mode at once. Of an
// edited layout it hears as a whole.

export interface ComponentModeChangeContext {
  postMessage: ColorPickerMessageListener;
  layoutMode: ColorPickerLayoutMode;
  tabIndex: number;
}

/** Null when there is nothing to tell. Throws for a type that the device service does not know. */
export function createColorPickerComponentModeChangeData(
  { layoutMode, tabIndex }: Omit<ComponentModeChangeContext, 'postMessage'>,
  { componentType, mode, wheelStyle }: ColorPickerComponentInstance,
): { mode: { tabIndex: number; componentType: ColorPickJavaComponentType } } | null {
  if (layoutMode !== 'work') return null;
  const config =
    componentType === 'color-wheel'
      ? { mode: serializeColorWheelMode(getColorPickerComponentWheelMode({ mode })), wheelStyle }
      : componentType === 'hidden-color-panel' && mode
        ? { mode: serializeHiddenColorPanelMode(mode) }
        : null;
  if (!config) return null;
  const javaType = workspaceComponentToJavaType(componentType, config);
  return { mode: { tabIndex, componentType: colorPickJavaComponentTypeSchema.parse(javaType) } };
}

/** True when a message was posted. */
export function postColorPickerComponentModeChange(
  context: ComponentModeChangeContext,
  instance: ColorPickerComponentInstance,
): boolean {
  const data = createColorPickerComponentModeChangeData(context, instance);
  if (!data) return false;
  context.postMessage({
    type: 'sync',
    sender: 'web',
    payload: { key: ColorPickerMessageKey.ModeChange, data },
  });
  return true;
}

/** True when the wheel has changed. */
export function changeColorPickerComponentWheelStyle(
  store: Pick<ColorPickerHomeStore, 'changeComponentWheelStyle'>,
  context: ComponentModeChangeContext,
  wheel: { tabId: string; instanceId: string; wheelStyle: ColorWheelStyle },
): boolean {
  const { tabId, instanceId, wheelStyle } = wheel;
  const changed = store.changeComponentWheelStyle(tabId, instanceId, wheelStyle);
  if (changed) postColorPickerComponentModeChange(context, changed);
  return changed !== null;
}
