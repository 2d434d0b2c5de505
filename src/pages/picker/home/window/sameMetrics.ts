/*
 * Compares two sets of layout metrics by value, so that a caller can tell whether a new request
 * would ask for anything different.
 */
import type { ColorPickLayoutMetrics } from '../../../../common/picker/windowRecords';

/** The anchor of the visible part follows from the rest. */
export function sameMetrics(
  previous: ColorPickLayoutMetrics | null | undefined,
  next: ColorPickLayoutMetrics,
): boolean {
  // Without previous metrics nothing is the same; a picker offset missing on both sides counts as
  // equal.
  return (
    !!previous &&
    previous.contentWidth === next.contentWidth &&
    previous.contentHeight === next.contentHeight &&
    previous.layoutMode === next.layoutMode &&
    previous.minContentHeight === next.minContentHeight &&
    previous.visibleContentHeight === next.visibleContentHeight &&
    previous.visibleContentOffsetY === next.visibleContentOffsetY &&
    previous.pickerCenterOffset?.x === next.pickerCenterOffset?.x &&
    previous.pickerCenterOffset?.y === next.pickerCenterOffset?.y
  );
}
