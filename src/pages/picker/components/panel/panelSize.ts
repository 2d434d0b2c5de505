import type { BySizeLevel, ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import { COLOR_PICKER_TAB_RAIL_WIDTHS } from '../tabRail/tabRailSize';

export const COLOR_PICKER_PANEL_WIDTHS: BySizeLevel<number> = {
  small: 248,
  medium: 278,
  large: 308,
};
export const COLOR_PICKER_EDIT_FOOTER_BUTTON_HEIGHTS: BySizeLevel<number> = {
  small: 32,
  medium: 34,
  large: 36,
};

export const COLOR_PICKER_PANEL_CORNER_RADIUS = 16;
/** Transparent margin around the panel, inside the window, for its shadow. */
export const COLOR_PICKER_SHADOW_MARGIN = 16;
/** By how much a window is higher than its panel. */
export const COLOR_PICKER_OUTER_VERTICAL_INSET = 2 * COLOR_PICKER_SHADOW_MARGIN;
/** Room of the panel's header, above the first row of the workspace. */
export const COLOR_PICKER_WORKSPACE_ROW_TOP_OFFSET = 40;
export const COLOR_PICKER_WORKSPACE_CONTENT_BOTTOM_INSET = 8;
export const COLOR_PICKER_WORKSPACE_COMPONENT_GAP = 4;
/** The strips along the panel's top and bottom edges by which it is resized. */
export const COLOR_PICKER_EDGE_RESIZE_HIT_HEIGHT = 10;
/** How far the edit side panel reaches under the main panel. */
export const COLOR_PICKER_EDIT_PANEL_OVERLAP = 8;
export const COLOR_PICKER_EDIT_FOOTER_TOP_GAP = 4;

const COLOR_PICKER_NOTICE_TOAST_EDIT_MAX_WIDTH = 320;
const COLOR_PICKER_NOTICE_TOAST_WORK_INSET = 16;

export const COLOR_PICKER_SWATCH_MANAGE_LIST_BOTTOM_PADDING = 8;
export const COLOR_PICKER_SWATCH_EMPTY_BUTTON_GAP = 8;

/** The size level of a configured width; `getSizeLevel` gives the same for the three that there are. */
export function getColorPickerPanelSize(width: number): ColorPickerSizeLevel {
  if (width <= 246) return 'small';
  return width <= 283 ? 'medium' : 'large';
}

// These take the configured width.

export function getColorPickerPanelWidth(width: number): number {
  return COLOR_PICKER_PANEL_WIDTHS[getColorPickerPanelSize(width)];
}

export function getColorPickerEditSidePanelWidth(width: number): number {
  return getColorPickerPanelWidth(width) - COLOR_PICKER_EDIT_PANEL_OVERLAP;
}

export function getColorPickerTabRailWidth(width: number): number {
  return COLOR_PICKER_TAB_RAIL_WIDTHS[getColorPickerPanelSize(width)];
}

export function getColorPickerNoticeToastMaxWidth(
  size: ColorPickerSizeLevel,
  editing: boolean,
): number {
  return editing
    ? COLOR_PICKER_NOTICE_TOAST_EDIT_MAX_WIDTH
    : COLOR_PICKER_PANEL_WIDTHS[size] - 2 * COLOR_PICKER_NOTICE_TOAST_WORK_INSET;
}
