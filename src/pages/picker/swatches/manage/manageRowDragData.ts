/*
 * Tells the drags of library cards from other component drags, so that the list reacts to its own
 * cards only.
 */
import {
  type ColorPickerComponentDragData,
  isColorPickerComponentDragData,
} from '../../workspace/componentDrag/componentDragData';

/** A card that is dragged out of the library's list. */
type ManageCardRowDragData = ColorPickerComponentDragData & {
  cardIndex: number;
  cardId: number;
};

/**
 * Both numbers are checked at run time, as the data arrives untyped; their range is not.
 */
export function isManageCardRowDragData(data: unknown): data is ManageCardRowDragData {
  return (
    isColorPickerComponentDragData(data) &&
    data.sourceKind === 'palette' &&
    data.componentType === 'swatch-card' &&
    typeof data.cardIndex === 'number' &&
    typeof data.cardId === 'number'
  );
}
