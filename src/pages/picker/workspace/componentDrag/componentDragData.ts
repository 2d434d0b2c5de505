import { createDndPayload, isDndPayload } from '../../../kit/dragPayload';
import type { ColorPickerComponentType } from '../../state/tabs/componentCatalog';

const COLOR_PICKER_COMPONENT_DND_TYPE = 'color-picker.component';

/** "palette": a new component, from the library or the swatch cards. "workspace": one of a tab. */
export type ComponentDragSourceKind = 'palette' | 'workspace';

export interface DraggedComponent {
  sourceKind: ComponentDragSourceKind;
  componentType: ColorPickerComponentType;
  /** Height that the component has, or will have, on the workspace. */
  dragHeight: number;
  /** Of a component on the workspace. */
  tabId?: string;
  instanceId?: string;
  /** Of a swatch card. */
  cardIndex?: number;
  cardId?: number;
}

export type ColorPickerComponentDragData = ReturnType<typeof createColorPickerComponentDragData>;

export function createColorPickerComponentDragData(component: DraggedComponent) {
  const { instanceId, cardIndex, componentType, tabId } = component;
  const isCard = cardIndex !== undefined;
  const source = {
    id: instanceId ?? (isCard ? `swatch-manage-${cardIndex}` : `palette-${componentType}`),
    type: COLOR_PICKER_COMPONENT_DND_TYPE,
    ownerId: tabId ?? (isCard ? 'swatch-manage' : 'component-library'),
  };
  return createDndPayload(COLOR_PICKER_COMPONENT_DND_TYPE, source, component);
}

export function isColorPickerComponentDragData(
  data: unknown,
): data is ColorPickerComponentDragData {
  if (!isDndPayload(data, COLOR_PICKER_COMPONENT_DND_TYPE)) return false;
  const { sourceKind, componentType, dragHeight, tabId, instanceId } = data;
  if (typeof componentType !== 'string' || typeof dragHeight !== 'number') return false;
  if (sourceKind === 'palette') return instanceId === undefined;
  return sourceKind === 'workspace' && typeof tabId === 'string' && typeof instanceId === 'string';
}
