/*
 * Holds the measurements of the workspace components for the three size levels and works out the
 * height of a component from its type. Most types read a height straight from a table. Sliders
 * multiply a row height by their number of channels, and swatch cards leave the count of rows to
 * swatchCardSizes. A type without a rule gets a fixed height, so the layout has a number for it as
 * well.
 */
import type { ColorWheelStyle } from '../../../../common/picker/colorModes';
import { COLOR_VALUE_SLIDER_DEFINITIONS } from '../../color/sliderDefinitions';
import { getColorValueSliderMode } from '../tabs/componentCatalog';
import type { BySizeLevel, ColorPickerSizeLevel } from './sizeLevel';
import {
  getSwatchCardHeight,
  SWATCH_CARD_COLUMNS,
  SWATCH_CARD_VISIBLE_ROWS,
} from './swatchCardSizes';

/** Wheels, in both styles, and the hidden colour panel take the same room. */
const SECTION_HEIGHTS: BySizeLevel<number> = { small: 260, medium: 294, large: 328 };
/**
 * The three names share one object, so a changed number moves the wheel, the bar style and the
 * hidden panel together. A height of its own for one of them takes a separate table.
 */
export const COLOR_PICKER_COLOR_WHEEL_SECTION_HEIGHTS = SECTION_HEIGHTS;
export const COLOR_PICKER_COLOR_WHEEL_BAR_SECTION_HEIGHTS = SECTION_HEIGHTS;
export const COLOR_PICKER_HIDDEN_COLOR_SECTION_HEIGHTS = SECTION_HEIGHTS;

export interface ColorSlotSizeVisual {
  height: number;
  slotHeight: number;
  foregroundSlotWidth: number;
  /** Width of the background and the transparent slot. */
  circleSlotWidth: number;
  containerPaddingX: number;
  gap: number;
  /** Shift of the checkerboard in the transparent slot. */
  checkerOffsetX: number;
}

/**
 * One foreground slot, two circle slots and two gaps add up to the canvas size of the same level
 * in sectionSizes.ts: 96 + 2 · 56 + 2 · 4 = 216 for small. A change to one width has to be made up
 * for in the others to keep that sum.
 */
export const COLOR_SLOT_SIZE_VISUALS: BySizeLevel<ColorSlotSizeVisual> = {
  small: {
    height: 32,
    slotHeight: 20,
    foregroundSlotWidth: 96,
    circleSlotWidth: 56,
    containerPaddingX: 16,
    gap: 4,
    checkerOffsetX: 2,
  },
  medium: {
    height: 34,
    slotHeight: 22,
    foregroundSlotWidth: 106,
    circleSlotWidth: 66,
    containerPaddingX: 16,
    gap: 4,
    checkerOffsetX: -1,
  },
  large: {
    height: 36,
    slotHeight: 24,
    foregroundSlotWidth: 116,
    circleSlotWidth: 76,
    containerPaddingX: 16,
    gap: 4,
    checkerOffsetX: 0,
  },
};

interface HistorySizeVisual {
  height: number;
  dotSize: number;
  hotZone: number;
  containerPaddingX: number;
  containerPaddingY: number;
}

/**
 * The height is the hot zone plus the padding above and below, 22 + 2 · 4 = 30 for small, and the
 * hot zone is 4 larger than the dot. These sums are not computed, so related numbers have to be
 * changed together.
 */
export const COLOR_PICKER_HISTORY_SIZE_VISUALS: BySizeLevel<HistorySizeVisual> = {
  small: { height: 30, dotSize: 18, hotZone: 22, containerPaddingX: 14, containerPaddingY: 4 },
  medium: { height: 33, dotSize: 21, hotZone: 25, containerPaddingX: 14, containerPaddingY: 4 },
  large: { height: 36, dotSize: 24, hotZone: 28, containerPaddingX: 14, containerPaddingY: 4 },
};

export interface ColorValueSliderSizeVisual {
  rowHeight: number;
  /** Above and below the rows. */
  padding: number;
  trackHeight: number;
  thumbSize: number;
  activeThumbSize: number;
  hitAreaHeight: number;
}

/**
 * At each level the hit area is 6 lower than its row and the active thumb 2 larger than the idle
 * one.
 */
export const COLOR_VALUE_SLIDER_SIZE_VISUALS: BySizeLevel<ColorValueSliderSizeVisual> = {
  small: {
    rowHeight: 26,
    padding: 0,
    trackHeight: 6,
    thumbSize: 12,
    activeThumbSize: 14,
    hitAreaHeight: 20,
  },
  medium: {
    rowHeight: 30,
    padding: 0,
    trackHeight: 7,
    thumbSize: 13,
    activeThumbSize: 15,
    hitAreaHeight: 24,
  },
  large: {
    rowHeight: 32,
    padding: 0,
    trackHeight: 8,
    thumbSize: 14,
    activeThumbSize: 16,
    hitAreaHeight: 26,
  },
};

/**
 * The padding counts once for the whole group, not for each row: four channels at large give 2 · 0
 * + 32 · 4 = 128.
 */
export function getColorValueSliderHeight(
  size: ColorPickerSizeLevel,
  channelCount: number,
): number {
  const { padding, rowHeight } = COLOR_VALUE_SLIDER_SIZE_VISUALS[size];
  return 2 * padding + rowHeight * channelCount;
}

const UNKNOWN_COMPONENT_HEIGHT = 80;

/** Height of a component on the workspace; swatch cards have no slot for a new colour in "edit". */
export function getColorPickerComponentHeight(
  type: string,
  size: ColorPickerSizeLevel,
  wheelStyle?: ColorWheelStyle,
  colorCount = SWATCH_CARD_COLUMNS * SWATCH_CARD_VISIBLE_ROWS,
  layoutMode: 'work' | 'edit' = 'work',
): number {
  // Sliders come first because their height depends on the channels of their definition; a type
  // without a slider mode goes on to the switch.
  const sliderMode = getColorValueSliderMode(type);
  if (sliderMode) {
    return getColorValueSliderHeight(
      size,
      COLOR_VALUE_SLIDER_DEFINITIONS[sliderMode].channels.length,
    );
  }
  switch (type) {
    case 'color-wheel':
      // A missing style counts as the ring.
      return wheelStyle === 'bar'
        ? COLOR_PICKER_COLOR_WHEEL_BAR_SECTION_HEIGHTS[size]
        : COLOR_PICKER_COLOR_WHEEL_SECTION_HEIGHTS[size];
    case 'hidden-color-panel':
      return COLOR_PICKER_HIDDEN_COLOR_SECTION_HEIGHTS[size];
    case 'color-slot':
      return COLOR_SLOT_SIZE_VISUALS[size].height;
    case 'history':
      return COLOR_PICKER_HISTORY_SIZE_VISUALS[size].height;
    case 'swatch-card':
      // The default for the count applies to undefined only; a count of 0 is passed on as 0.
      return getSwatchCardHeight(size, colorCount, layoutMode !== 'edit');
    default:
      return UNKNOWN_COMPONENT_HEIGHT;
  }
}
