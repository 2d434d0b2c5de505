import type { BySizeLevel, ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import { COLOR_PICKER_PANEL_WIDTHS } from '../panel/panelSize';

// A dialog's window gets its size before its content is drawn, so the content keeps these measures.

export const COLOR_PICKER_DIALOG_BUTTON_HEIGHTS: BySizeLevel<number> = {
  small: 30,
  medium: 32,
  large: 34,
};

/** What a dialog leaves free of the panel on each side. */
const COLOR_PICKER_DIALOG_PANEL_INSET = 24;
const COLOR_PICKER_DIALOG_MAX_WIDTH = 318;
const DIALOG_BORDER_WIDTH = 1;
export const DIALOG_HEADER_HEIGHT = 40;
export const DIALOG_BODY_PADDING_X = 12;
export const DIALOG_BODY_PADDING_TOP = 16;
export const DIALOG_BODY_PADDING_BOTTOM = 12;
export const DIALOG_CONTENT_LINE_HEIGHT = 18;
/** Between message, checkbox and buttons. */
export const DIALOG_ROW_GAP = 16;
export const DIALOG_CHECKBOX_ROW_HEIGHT = 20;
/** The box and its gap, before the checkbox's label. */
export const DIALOG_CHECKBOX_LATERAL_INSET = DIALOG_CHECKBOX_ROW_HEIGHT + 8;

export function getColorPickerDialogWidth(size: ColorPickerSizeLevel): number {
  return COLOR_PICKER_PANEL_WIDTHS[size] - 2 * COLOR_PICKER_DIALOG_PANEL_INSET;
}

/** The width of a dialog over something `anchorWidth` wide. */
export function getColorPickerDialogWidthForWindow(anchorWidth: number): number {
  if (!Number.isFinite(anchorWidth)) return 0;
  const width = Math.round(anchorWidth - 2 * COLOR_PICKER_DIALOG_PANEL_INSET);
  return Math.min(Math.max(0, width), COLOR_PICKER_DIALOG_MAX_WIDTH);
}

/** The width that is left for text. */
export function getDialogContentWidth(dialogWidth: number): number {
  return dialogWidth - 2 * (DIALOG_BORDER_WIDTH + DIALOG_BODY_PADDING_X);
}

export function getColorPickerDialogHeight({
  size,
  checkbox = false,
  checkboxLines = 1,
  contentLines = 1,
}: {
  size: ColorPickerSizeLevel;
  checkbox?: boolean;
  checkboxLines?: number;
  contentLines?: number;
}): number {
  const linesHeight = (lines: number) => DIALOG_CONTENT_LINE_HEIGHT * Math.max(1, Math.ceil(lines));
  const checkboxRow = Math.max(DIALOG_CHECKBOX_ROW_HEIGHT, linesHeight(checkboxLines));
  return (
    2 * DIALOG_BORDER_WIDTH +
    DIALOG_HEADER_HEIGHT +
    DIALOG_BODY_PADDING_TOP +
    linesHeight(contentLines) +
    (checkbox ? DIALOG_ROW_GAP + checkboxRow : 0) +
    DIALOG_ROW_GAP +
    COLOR_PICKER_DIALOG_BUTTON_HEIGHTS[size] +
    DIALOG_BODY_PADDING_BOTTOM
  );
}
