import type { BySizeLevel, ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import {
  COLOR_PICKER_EDIT_FOOTER_BUTTON_HEIGHTS,
  COLOR_PICKER_EDIT_FOOTER_TOP_GAP,
  COLOR_PICKER_SWATCH_EMPTY_BUTTON_GAP,
  COLOR_PICKER_SWATCH_MANAGE_LIST_BOTTOM_PADDING,
  COLOR_PICKER_WORKSPACE_CONTENT_BOTTOM_INSET,
  COLOR_PICKER_WORKSPACE_ROW_TOP_OFFSET,
} from './panelSize';

/** Heights of the panel, and of what stands beside it, while the layout is edited. */
const COLOR_PICKER_EDIT_MIN_HEIGHTS: BySizeLevel<number> = {
  small: 486,
  medium: 512,
  large: 538,
};

/** A style length: all of the surrounding box but its lower inset. */
const ROOM_ABOVE_INSET = `calc(100% - ${COLOR_PICKER_WORKSPACE_CONTENT_BOTTOM_INSET}px)`;

export function getColorPickerEditMinimumHeight(size: ColorPickerSizeLevel): number {
  return COLOR_PICKER_EDIT_MIN_HEIGHTS[size];
}

export function getColorPickerEditWorkspaceEmptyHeight(size: ColorPickerSizeLevel): number {
  return (
    COLOR_PICKER_EDIT_MIN_HEIGHTS[size] -
    COLOR_PICKER_WORKSPACE_ROW_TOP_OFFSET -
    COLOR_PICKER_WORKSPACE_CONTENT_BOTTOM_INSET
  );
}

function getColorPickerEditFooterTopGap(): number {
  return COLOR_PICKER_EDIT_FOOTER_TOP_GAP;
}

export function getColorPickerEditFooterHeight(size: ColorPickerSizeLevel): number {
  return COLOR_PICKER_EDIT_FOOTER_BUTTON_HEIGHTS[size] + getColorPickerEditFooterTopGap();
}

export function getColorPickerEditSidePanelMaxHeight(): string {
  return ROOM_ABOVE_INSET;
}

/** As high as the workspace, as far as there is room. */
export function getColorPickerEditSidePanelShellHeight(
  workspaceContentHeight: number,
  size: ColorPickerSizeLevel,
): string {
  const wanted = Math.max(workspaceContentHeight, getColorPickerEditWorkspaceEmptyHeight(size));
  return `min(${ROOM_ABOVE_INSET}, ${wanted}px)`;
}

/** A margin that moves the button of an empty swatch library down to the footer's line. */
export function getColorPickerSwatchEmptyListBottomOffset(): number {
  return (
    COLOR_PICKER_SWATCH_MANAGE_LIST_BOTTOM_PADDING -
    COLOR_PICKER_SWATCH_EMPTY_BUTTON_GAP -
    getColorPickerEditFooterTopGap()
  );
}
