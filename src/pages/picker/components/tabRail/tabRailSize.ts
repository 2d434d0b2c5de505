import type { BySizeLevel, ColorPickerSizeLevel } from '../../state/looks/sizeLevel';

/** Height of a tab's box, with its ear zones; the boxes of neighbours overlap by these. */
export const COLOR_PICKER_TAB_ROW_HEIGHTS: BySizeLevel<number> = {
  small: 48,
  medium: 52,
  large: 56,
};
/** Height of the ear zone above and below a tab, in which it widens towards the panel. */
export const COLOR_PICKER_TAB_SHAPE_INSET = 8;

export const COLOR_PICKER_TAB_RAIL_WIDTHS: BySizeLevel<number> = {
  small: 32,
  medium: 36,
  large: 40,
};

/** Distance between the tops of two neighbouring tabs. */
export function getColorPickerTabRowPitch(size: ColorPickerSizeLevel): number {
  return COLOR_PICKER_TAB_ROW_HEIGHTS[size] - 2 * COLOR_PICKER_TAB_SHAPE_INSET;
}

export function getColorPickerTabRailHeight(tabCount: number, size: ColorPickerSizeLevel): number {
  return Math.max(0, tabCount) * getColorPickerTabRowPitch(size) + 2 * COLOR_PICKER_TAB_SHAPE_INSET;
}
