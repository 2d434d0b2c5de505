import {
  SWATCH_CARD_MANAGE_ROW_GAP,
  SWATCH_CARD_MANAGE_SECTION_GAP,
} from '../../state/looks/swatchCardSizes';

/**
 * Where a card would land that is dropped at `contentY` of the list: before the first row whose middle
 * lies below. Worked out, not measured, since the rows may still be gliding.
 */
export function findManageRowSlot(
  rowHeights: readonly number[],
  headerHeight: number,
  contentY: number,
): number {
  let top = SWATCH_CARD_MANAGE_SECTION_GAP + headerHeight + SWATCH_CARD_MANAGE_ROW_GAP;
  const slot = rowHeights.findIndex(height => {
    const middle = top + height / 2;
    top += height + SWATCH_CARD_MANAGE_ROW_GAP;
    return middle > contentY;
  });
  return slot < 0 ? rowHeights.length : slot;
}
