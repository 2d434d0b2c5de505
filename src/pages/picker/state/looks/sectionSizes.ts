/*
 * Supplies the measurements of the colour wheel and hidden colour panel blocks for a size level.
 * Widths, canvases and indicators come from the tables here, while the section heights are those
 * of componentSizes, so a block is as high as the room the workspace reserves for it. The getters
 * keep the tables private, and getLABLayout combines several of them into the whole layout of the
 * hidden colour panel.
 */
import {
  COLOR_PICKER_COLOR_WHEEL_BAR_SECTION_HEIGHTS,
  COLOR_PICKER_COLOR_WHEEL_SECTION_HEIGHTS,
  COLOR_PICKER_HIDDEN_COLOR_SECTION_HEIGHTS,
} from './componentSizes';
import type { BySizeLevel, ColorPickerSizeLevel } from './sizeLevel';

const COLOR_PICKER_SECTION_WIDTHS: BySizeLevel<number> = {
  small: 232,
  medium: 262,
  large: 292,
};
/**
 * Each is 16 less than the section width of its level. The side inset and the width of the
 * lightness axis are derived from these numbers and follow a change by themselves.
 */
const COLOR_PICKER_WORKSPACE_CANVAS_SIZES: BySizeLevel<number> = {
  small: 216,
  medium: 246,
  large: 276,
};
/**
 * The square sits inside the ring, so its diagonal is what has to fit: a side of 110 reaches about
 * 156 from corner to corner.
 */
const COLOR_PICKER_COLOR_WHEEL_SQUARE_SIZES: BySizeLevel<number> = {
  small: 110,
  medium: 124,
  large: 140,
};
const COLOR_PICKER_COLOR_WHEEL_RING_TOP_OFFSETS: BySizeLevel<number> = {
  small: 14,
  medium: 14,
  large: 14,
};
const COLOR_PICKER_WORKSPACE_HUE_RING_WIDTHS: BySizeLevel<number> = {
  small: 18,
  medium: 22,
  large: 26,
};

/** Width and height of the cursor on the hue bar. */
type IndicatorDimensions = readonly [width: number, height: number];

/**
 * The idle height equals the hue ring width of the level, 18, 22 and 26, and hovering adds 2 to
 * the width and 4 to the height. A new ring width therefore needs new numbers here.
 */
const hueIndicatorDimensions: BySizeLevel<{
  idle: IndicatorDimensions;
  hovered: IndicatorDimensions;
}> = {
  small: { idle: [10, 18], hovered: [12, 22] },
  medium: { idle: [12, 22], hovered: [14, 26] },
  large: { idle: [14, 26], hovered: [16, 30] },
};

const hiddenColorDimensions: BySizeLevel<{ axisHeight: number; modeButtonSize: number }> = {
  small: { axisHeight: 18, modeButtonSize: 24 },
  medium: { axisHeight: 22, modeButtonSize: 28 },
  large: { axisHeight: 26, modeButtonSize: 32 },
};

/** Above the content of a block. */
export const COLOR_PICKER_BLOCK_CONTENT_INSET = 8;
/** Left and right of a workspace component. */
export const COLOR_PICKER_WORKSPACE_COMPONENT_HORIZONTAL_INSET = 8;
/** What the wheel's canvas is larger than the wheel, half of it on each side. */
export const COLOR_WHEEL_CANVAS_EXTRA = 14;
export const COLOR_WHEEL_BAR_FOOTER_MARGIN = 10;

export function getColorPickerBlockSectionWidth(level: ColorPickerSizeLevel): number {
  return COLOR_PICKER_SECTION_WIDTHS[level];
}

/**
 * The default branch answers for the ring wheel, so a kind added to the union without a case of
 * its own would get that height with no error.
 */
export function getColorPickerBlockSectionHeight(
  level: ColorPickerSizeLevel,
  kind: 'color-wheel' | 'color-wheel-bar' | 'hidden-color' = 'color-wheel',
): number {
  switch (kind) {
    case 'hidden-color':
      return COLOR_PICKER_HIDDEN_COLOR_SECTION_HEIGHTS[level];
    case 'color-wheel-bar':
      return COLOR_PICKER_COLOR_WHEEL_BAR_SECTION_HEIGHTS[level];
    default:
      return COLOR_PICKER_COLOR_WHEEL_SECTION_HEIGHTS[level];
  }
}

export function getColorPickerBlockCanvasSize(level: ColorPickerSizeLevel): number {
  return COLOR_PICKER_WORKSPACE_CANVAS_SIZES[level];
}

/**
 * Half of what the section has left over, (232 - 216) / 2 = 8 for small, which centres the canvas.
 */
export function getColorPickerBlockCanvasHorizontalInset(level: ColorPickerSizeLevel): number {
  return (COLOR_PICKER_SECTION_WIDTHS[level] - COLOR_PICKER_WORKSPACE_CANVAS_SIZES[level]) / 2;
}

export function getColorPickerBlockColorWheelSquareSize(level: ColorPickerSizeLevel): number {
  return COLOR_PICKER_COLOR_WHEEL_SQUARE_SIZES[level];
}

export function getColorPickerBlockHueRingWidth(level: ColorPickerSizeLevel): number {
  return COLOR_PICKER_WORKSPACE_HUE_RING_WIDTHS[level];
}

export function getColorPickerBlockRingTopOffset(level: ColorPickerSizeLevel): number {
  return COLOR_PICKER_COLOR_WHEEL_RING_TOP_OFFSETS[level];
}

export function getColorPickerBlockModeButtonSize(level: ColorPickerSizeLevel): number {
  return hiddenColorDimensions[level].modeButtonSize;
}

export function getHueIndicatorDimensions(
  level: ColorPickerSizeLevel,
  hovered: boolean,
): IndicatorDimensions {
  return hueIndicatorDimensions[level][hovered ? 'hovered' : 'idle'];
}

/** For the indicator on the hue ring, which stands across it. */
export function getRadialHueIndicatorNodeDimensions(
  level: ColorPickerSizeLevel,
  hovered: boolean,
): IndicatorDimensions {
  // Across the ring the long side lies along the radius, so [10, 18] becomes [18, 10].
  const [width, height] = getHueIndicatorDimensions(level, hovered);
  return [height, width];
}

/**
 * The gap lies between the axis and the button beside it, the margin between the plane and that
 * row.
 */
const LAB_FOOTER_GAP = 10;
const LAB_FOOTER_MARGIN_TOP = 10;

/** The hidden colour panel: a square plane, below it the lightness axis and the mode button. */
export function getLABLayout(level: ColorPickerSizeLevel) {
  const { axisHeight, modeButtonSize } = hiddenColorDimensions[level];
  const mainCanvasSize = COLOR_PICKER_WORKSPACE_CANVAS_SIZES[level];
  // Axis, gap and button together are as wide as the plane: 216 - 10 - 24 = 182 remain for the
  // axis at small. The row is as high as the button, its taller part, which gives a natural height
  // of 216 + 10 + 24 = 250. With the inset of 8 above, that is 258 of the section's 260; the other
  // levels also have 2 to spare, so a larger button, margin or plane needs a higher section.
  return {
    axisHeight,
    modeButtonSize,
    sectionWidth: COLOR_PICKER_SECTION_WIDTHS[level],
    sectionHeight: COLOR_PICKER_HIDDEN_COLOR_SECTION_HEIGHTS[level],
    contentOffsetX: getColorPickerBlockCanvasHorizontalInset(level),
    contentOffsetY: COLOR_PICKER_BLOCK_CONTENT_INSET,
    mainCanvasSize,
    footerGap: LAB_FOOTER_GAP,
    footerMarginTop: LAB_FOOTER_MARGIN_TOP,
    axisWidth: mainCanvasSize - LAB_FOOTER_GAP - modeButtonSize,
    naturalHeight: mainCanvasSize + LAB_FOOTER_MARGIN_TOP + modeButtonSize,
  };
}
