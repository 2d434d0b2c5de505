import type { ColorPickerLayoutOperation } from '../../state/layout/homeIntent';
import { getColorPickerComponentInstanceLimit } from '../../state/tabs/componentCatalog';
import type { ColorPickerComponentInstance } from '../../state/tabs/homeTab';
import type { DraggedComponent } from './componentDragData';

type Components = readonly ColorPickerComponentInstance[];

/** What a drop does to the tab; whoever carries it out names the new component. */
export type ColorPickerLayoutDropOperation =
  | Omit<Extract<ColorPickerLayoutOperation, { kind: 'add' }>, 'temporaryInstanceId'>
  | Extract<ColorPickerLayoutOperation, { kind: 'move' }>;

/** The middle of a component within the scrolled content. */
export interface ColorPickerComponentCenter {
  instanceId: string;
  centerY: number;
}

/** Where a dragged component would land. Places are those in the tab without it. */
export interface ColorPickerDropProjection {
  targetIndex: number;
  /** Where the gap opens; null for none. */
  placeholderIndex: number | null;
  /** Null when the drop changes nothing. */
  operation: ColorPickerLayoutDropOperation | null;
}

export function getColorPickerDropProjection(
  dragged: DraggedComponent,
  components: Components,
  centers: readonly ColorPickerComponentCenter[],
  y: number,
): ColorPickerDropProjection {
  const others = centers.filter(({ instanceId }) => instanceId !== dragged.instanceId);
  const below = others.findIndex(({ centerY }) => centerY > y);
  const targetIndex = below < 0 ? others.length : below;
  const operation = resolveColorPickerLayoutDropAtIndex(dragged, components, targetIndex);
  // A component that comes back to its own place needs its gap, too.
  const hasGap = dragged.sourceKind === 'workspace' || operation !== null;
  return { targetIndex, placeholderIndex: hasGap ? targetIndex : null, operation };
}

function resolveColorPickerLayoutDropAtIndex(
  { sourceKind, componentType, instanceId, cardId }: DraggedComponent,
  components: Components,
  targetIndex: number,
): ColorPickerLayoutDropOperation | null {
  if (sourceKind === 'palette') {
    if (!hasRoomForComponent(componentType, components)) return null;
    return { kind: 'add', componentType, targetIndex, swatchCardId: cardId };
  }
  const fromIndex = components.findIndex(component => component.instanceId === instanceId);
  if (instanceId === undefined || fromIndex < 0 || fromIndex === targetIndex) return null;
  return { kind: 'move', instanceId, fromIndex, targetIndex };
}

export function hasRoomForComponent(componentType: string, components: Components): boolean {
  const sameType = components.filter(component => component.componentType === componentType);
  return sameType.length < getColorPickerComponentInstanceLimit(componentType);
}
