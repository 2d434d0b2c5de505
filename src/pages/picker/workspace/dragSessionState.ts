import type { ColorPickerComponentType } from '../state/tabs/componentCatalog';
import type { ComponentDragSourceKind } from './componentDrag/componentDragData';

/** A component drag, as the home view and the library know it: "settling" flies into its gap. */
export interface ColorPickerComponentDragSession {
  sourceKind: ComponentDragSourceKind;
  componentType: ColorPickerComponentType;
  phase: 'dragging' | 'settling';
}

/** The room that the gap for a new component needs. */
export interface ColorPickerDragPreviewLayout {
  placeholderHeight: number;
  hasExistingComponents: boolean;
}
