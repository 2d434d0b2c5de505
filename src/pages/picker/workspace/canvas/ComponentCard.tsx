/*
 * Wraps the content of one component in a list row and an editable frame and makes it a source for
 * drags. The height worked out from size, layout and cards is used twice: as the height of the gap
 * during a drag and as the least height of the frame. Neither dragging nor removing changes
 * anything here; the canvas is told and renders the row again.
 */
import { translateName } from '../../../kit/translations';
import { usePointerDraggable } from '../../drag/usePointerDraggable';
import { canStartColorPickerComponentDrag } from '../../pointer/pickerElements';
import { getBoundSwatchCard } from '../../state/cards/swatchCardBinding';
import { swatchCards } from '../../state/cards/swatchCardStore';
import type { ColorPickerLayoutOperation } from '../../state/layout/homeIntent';
import { getColorPickerComponentTranslationKey } from '../../state/tabs/componentCatalog';
import { createColorPickerComponentDragData } from '../componentDrag/componentDragData';
import { ComponentContent, type ComponentContentProps } from '../content/ComponentContent';
import { getWorkspaceComponentHeight } from '../content/workspaceComponentHeight';
import { EditableComponentFrame } from '../frame/EditableComponentFrame';

export type RemoveComponentOperation = Extract<ColorPickerLayoutOperation, { kind: 'remove' }>;

/** A component in its frame, by which it can be dragged and removed. */
export function ComponentCard({
  index,
  isDragged,
  editVisualEnabled,
  editActionsEnabled,
  interactionsDisabled,
  hoverSuppressed,
  reduceMotion,
  onRemove,
  ...content
}: ComponentContentProps & {
  /**
   * Its place among the components, sent along as `fromIndex` when it is removed.
   */
  index: number;
  /** Keeps its state out of sight, while a picture of it is under the pointer. */
  isDragged: boolean;
  /**
   * Only the look of editing; dragging and removing depend on `editActionsEnabled`.
   */
  editVisualEnabled: boolean;
  editActionsEnabled: boolean;
  interactionsDisabled: boolean;
  hoverSuppressed: boolean;
  reduceMotion: boolean;
  onRemove: (operation: RemoveComponentOperation) => void;
}) {
  const { component, tabId, size, layoutMode, theme } = content;
  const { instanceId, componentType } = component;
  const isSwatchCard = componentType === 'swatch-card';
  // Reading the signal's value while rendering lets the title and the height follow a change of
  // the cards. Where no card is bound, the name falls back to that of the type.
  const card = isSwatchCard ? getBoundSwatchCard(swatchCards.value, component.config) : undefined;
  const height = getWorkspaceComponentHeight(component, size, layoutMode, swatchCards.value);
  const name = card?.title ?? translateName(getColorPickerComponentTranslationKey(componentType));

  // The canvas compares `tabId` with its own before it takes the drag, and finds the row to hide
  // by `instanceId`.
  const { setNodeRef, listeners } = usePointerDraggable({
    data: createColorPickerComponentDragData({
      sourceKind: 'workspace',
      tabId,
      instanceId,
      componentType,
      dragHeight: height,
    }),
    disabled: !editActionsEnabled || interactionsDisabled,
  });

  // Hidden rather than left out, so the content stays mounted through a drag. The attribute on the
  // row is what the drag searches for when it measures the middles of the components.
  return (
    <li data-color-picker-workspace-component-host={instanceId} hidden={isDragged}>
      <EditableComponentFrame
        {...{ name, componentType, instanceId, theme, hoverSuppressed, reduceMotion }}
        interactionsDisabled={interactionsDisabled}
        editing={editVisualEnabled}
        actionsEnabled={editActionsEnabled && !interactionsDisabled && !isDragged}
        // A swatch card knows its height best: it grows with its colours.
        minHeight={isSwatchCard ? undefined : height}
        ref={setNodeRef}
        dragListeners={{
          onPointerDown(event) {
            // Where no drag may start, the press is not passed on and belongs to whatever lies
            // under the pointer.
            if (canStartColorPickerComponentDrag(event.clientX, event.clientY)) {
              listeners.onPointerDown(event);
            }
          },
        }}
        onRemove={() => onRemove({ kind: 'remove', instanceId, fromIndex: index })}
      >
        <ComponentContent {...content} />
      </EditableComponentFrame>
    </li>
  );
}
