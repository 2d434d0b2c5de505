/*
 * Gathers the measures of a colour wheel at one size level, once as metrics of the wheel itself
 * and once as the places of its parts in the section. Both functions read the same size helpers
 * with the same level, which keeps drawing and layout in step. The "bar" style is the exception
 * throughout: it has no square, a plain canvas and a section height of its own.
 */
import type { ColorWheelStyle } from '../../../../common/picker/colorModes';
import type { ColorWheelMetrics } from '../../../../workers/wheels/wheelGeometry';
import {
  COLOR_PICKER_BLOCK_CONTENT_INSET,
  COLOR_WHEEL_BAR_FOOTER_MARGIN,
  COLOR_WHEEL_CANVAS_EXTRA,
  getColorPickerBlockCanvasHorizontalInset,
  getColorPickerBlockCanvasSize,
  getColorPickerBlockColorWheelSquareSize,
  getColorPickerBlockHueRingWidth,
  getColorPickerBlockModeButtonSize,
  getColorPickerBlockRingTopOffset,
  getColorPickerBlockSectionHeight,
  getColorPickerBlockSectionWidth,
} from './sectionSizes';
import type { ColorPickerSizeLevel } from './sizeLevel';

/** Around the hue ring. */
const COLOR_WHEEL_PADDING = 7;

export function getColorWheelMetrics(
  level: ColorPickerSizeLevel,
  layoutStyle: ColorWheelStyle,
): ColorWheelMetrics {
  // `squareSize` is null in the "bar" style, so code that reads it has to handle a wheel without a
  // square.
  return {
    renderWidth: getColorPickerBlockSectionWidth(level),
    canvasSize: getColorPickerBlockCanvasSize(level),
    padding: COLOR_WHEEL_PADDING,
    hueRingWidth: getColorPickerBlockHueRingWidth(level),
    squareSize: layoutStyle === 'bar' ? null : getColorPickerBlockColorWheelSquareSize(level),
    ringTopOffset: getColorPickerBlockRingTopOffset(level),
    layoutStyle,
    canvasExtra: COLOR_WHEEL_CANVAS_EXTRA,
  };
}

/** Where the parts of a wheel stand in its section: the canvas, and the row with the mode button. */
export function getColorWheelLayout(level: ColorPickerSizeLevel, style: ColorWheelStyle) {
  const canvasSize = getColorPickerBlockCanvasSize(level);
  const sectionHeight = getColorPickerBlockSectionHeight(
    level,
    style === 'bar' ? 'color-wheel-bar' : 'color-wheel',
  );
  // The padding counts on both sides, so other styles add 14 and the extra to the canvas size.
  const canvasHeight =
    style === 'bar' ? canvasSize : canvasSize + COLOR_WHEEL_CANVAS_EXTRA + 2 * COLOR_WHEEL_PADDING;
  const modeButtonSize = getColorPickerBlockModeButtonSize(level);
  // The hue bar is as high as the hue ring is wide.
  const hueBarHeight = getColorPickerBlockHueRingWidth(level);
  // Outside the "bar" style the canvas is centred, with equal space above and below.
  // `modeLayerTop` is calculated for every style: a button 10 higher than the bar starts 5 above
  // it.
  return {
    sectionWidth: getColorPickerBlockSectionWidth(level),
    sectionHeight,
    canvasHeight,
    canvasTop:
      style === 'bar' ? COLOR_PICKER_BLOCK_CONTENT_INSET : (sectionHeight - canvasHeight) / 2,
    horizontalInset: getColorPickerBlockCanvasHorizontalInset(level),
    hueBarHeight,
    modeButtonSize,
    // The button is higher than the hue bar and stands level with its middle.
    modeLayerTop:
      COLOR_PICKER_BLOCK_CONTENT_INSET +
      canvasSize +
      COLOR_WHEEL_BAR_FOOTER_MARGIN -
      (modeButtonSize - hueBarHeight) / 2,
  };
}
