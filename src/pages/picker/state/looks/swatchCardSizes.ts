/*
 * Gives the pixel sizes of swatch cards and of the image import for each size level. Fixed sizes
 * come from tables, while the height of a card is calculated from its number of colours:
 * `getSwatchCardRowCount` turns colours into rows, and the two height functions multiply these by
 * `hotZone` and add the title and gaps of the level.
 */
import type { BySizeLevel, ColorPickerSizeLevel } from './sizeLevel';

/** Colours per row of a card. */
export const SWATCH_CARD_COLUMNS = 10;
export const SWATCH_CARD_VISIBLE_ROWS = 4;

export const SWATCH_CARD_MANAGE_ROW_GAP = 4;
export const SWATCH_CARD_MANAGE_SECTION_GAP = 4;
/**
 * Used in the library height directly and in the workspace height as `gridBottomGap`, so a change
 * moves both.
 */
export const SWATCH_CARD_MANAGE_CARD_PADDING_BOTTOM = 6;

export const SWATCH_CARD_ICON_SIZES: BySizeLevel<number> = { small: 18, medium: 20, large: 22 };

interface SwatchCardSizeVisual {
  height: number;
  /**
   * Smaller than `hotZone` by 4 at every level, which leaves 4 pixels between neighbouring dots.
   */
  dotSize: number;
  /** Side of the square around a dot that takes the pointer; rows and columns are this far apart. */
  hotZone: number;
  /**
   * Four rows of `hotZone` at every level, such as 4 × 22 = 88 for small; the two have to change
   * together.
   */
  gridHeight: number;
  containerPaddingX: number;
  titleGap: number;
  gridBottomGap: number;
  workspaceTitleWidth: number;
  workspaceTitleHeight: number;
  manageTitleHeight: number;
  fontSize: number;
}

/**
 * The same at every level. It is spread first, so a level could still set its own value after it.
 */
const sharedVisual = {
  containerPaddingX: 14,
  titleGap: 2,
  gridBottomGap: SWATCH_CARD_MANAGE_CARD_PADDING_BOTTOM,
};

export const SWATCH_CARD_SIZE_VISUALS: BySizeLevel<SwatchCardSizeVisual> = {
  small: {
    ...sharedVisual,
    height: 132,
    dotSize: 18,
    hotZone: 22,
    gridHeight: 88,
    workspaceTitleWidth: 228,
    workspaceTitleHeight: 28,
    manageTitleHeight: 32,
    fontSize: 12,
  },
  medium: {
    ...sharedVisual,
    height: 144,
    dotSize: 21,
    hotZone: 25,
    gridHeight: 100,
    workspaceTitleWidth: 258,
    workspaceTitleHeight: 30,
    manageTitleHeight: 34,
    fontSize: 13,
  },
  large: {
    ...sharedVisual,
    height: 156,
    dotSize: 24,
    hotZone: 28,
    gridHeight: 112,
    workspaceTitleWidth: 288,
    workspaceTitleHeight: 32,
    manageTitleHeight: 36,
    fontSize: 14,
  },
};

interface SwatchImageImportSizeVisual {
  backIconSize: number;
  titleFontSize: number;
  labelFontSize: number;
  trackHeight: number;
  thumbSize: number;
  saveButtonHeight: number;
}

export const SWATCH_IMAGE_IMPORT_SIZE_VISUALS: BySizeLevel<SwatchImageImportSizeVisual> = {
  small: {
    backIconSize: 24,
    titleFontSize: 12,
    labelFontSize: 11,
    trackHeight: 6,
    thumbSize: 12,
    saveButtonHeight: 32,
  },
  medium: {
    backIconSize: 26,
    titleFontSize: 13,
    labelFontSize: 12,
    trackHeight: 7,
    thumbSize: 13,
    saveButtonHeight: 34,
  },
  large: {
    backIconSize: 28,
    titleFontSize: 14,
    labelFontSize: 13,
    trackHeight: 8,
    thumbSize: 14,
    saveButtonHeight: 36,
  },
};

/** The slot for a new colour takes a place like a colour. */
export function getSwatchCardRowCount(colorCount: number, withAddSlot = true): number {
  // Ten colours fill one row, but with the slot there are eleven places and so two rows.
  const places = withAddSlot ? colorCount + 1 : colorCount;
  // A card without colours still keeps one row.
  return Math.max(1, Math.ceil(places / SWATCH_CARD_COLUMNS));
}

/** Height of a card on the workspace. */
export function getSwatchCardHeight(
  size: ColorPickerSizeLevel,
  colorCount: number,
  withAddSlot = true,
): number {
  const { workspaceTitleHeight, titleGap, hotZone, gridBottomGap } = SWATCH_CARD_SIZE_VISUALS[size];
  // For a small card with 10 colours and the slot this is 2 × 22 = 44, and the card is 28 + 2 + 44
  // + 6 = 80 high.
  const gridHeight = getSwatchCardRowCount(colorCount, withAddSlot) * hotZone;
  return workspaceTitleHeight + titleGap + gridHeight + gridBottomGap;
}

/** Height of a card in the swatch library. */
export function getSwatchCardManageCardHeight(
  size: ColorPickerSizeLevel,
  colorCount: number,
  collapsed: boolean,
): number {
  const { manageTitleHeight, hotZone } = SWATCH_CARD_SIZE_VISUALS[size];
  // The number of colours does not matter while only the title shows.
  if (collapsed) return manageTitleHeight;
  // The library shows no slot for a new colour. A medium card with 25 colours has 3 rows and is 34
  // + 75 + 6 = 115 high.
  const gridHeight = getSwatchCardRowCount(colorCount, false) * hotZone;
  return manageTitleHeight + gridHeight + SWATCH_CARD_MANAGE_CARD_PADDING_BOTTOM;
}
