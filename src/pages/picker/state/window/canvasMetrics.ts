/*
 * Holds the geometry of the colour wheel's canvas in signals that start from the default size
 * level. Code that draws the wheel can read them one by one, while
 * `updateColorPickerCanvasMetrics` replaces the whole set at once.
 */
import { batch, signal } from '@preact/signals-react';
import type { ColorWheelStyle } from '../../../../common/picker/colorModes';
import { DEFAULT_SIZE_LEVEL } from '../../../../common/picker/sizeLevel';
import {
  COLOR_PICKER_COLOR_WHEEL_RING_TOP_OFFSETS,
  COLOR_PICKER_SECTION_WIDTHS,
  COLOR_PICKER_WORKSPACE_CANVAS_SIZES,
  COLOR_PICKER_WORKSPACE_HUE_RING_WIDTHS,
  COLOR_WHEEL_CANVAS_EXTRA,
} from '../looks/sectionSizes';

/**
 * Serves both as the starting value and as the fallback for metrics that give no offset.
 */
const DEFAULT_RING_TOP_OFFSET = COLOR_PICKER_COLOR_WHEEL_RING_TOP_OFFSETS[DEFAULT_SIZE_LEVEL];

export const colorWheelRenderWidth = signal(COLOR_PICKER_SECTION_WIDTHS[DEFAULT_SIZE_LEVEL]);
export const colorWheelCanvasSize = signal(COLOR_PICKER_WORKSPACE_CANVAS_SIZES[DEFAULT_SIZE_LEVEL]);
export const colorWheelPadding = signal(COLOR_WHEEL_CANVAS_EXTRA / 2);
export const colorWheelHueRingWidth = signal(COLOR_PICKER_WORKSPACE_HUE_RING_WIDTHS.small);
/** Null when the wheel has no square. */
export const colorWheelSquareSize = signal<number | null>(null);
export const colorWheelRingTopOffset = signal(DEFAULT_RING_TOP_OFFSET);
export const colorWheelLayoutStyle = signal<ColorWheelStyle>('ring');

export interface ColorWheelCanvasMetrics {
  renderWidth: number;
  canvasSize: number;
  padding: number;
  hueRingWidth: number;
  /**
   * Leaving out one of these optional fields resets its signal to the default; it does not keep
   * the previous value.
   */
  squareSize?: number | null;
  ringTopOffset?: number;
  layoutStyle?: ColorWheelStyle;
}

/** In one batch, so that a change of geometry draws once. */
export function updateColorPickerCanvasMetrics(metrics: ColorWheelCanvasMetrics): void {
  batch(() => {
    // Without the batch, a reader could run between two assignments and combine the new width with
    // the old canvas size.
    colorWheelRenderWidth.value = metrics.renderWidth;
    colorWheelCanvasSize.value = metrics.canvasSize;
    colorWheelPadding.value = metrics.padding;
    colorWheelHueRingWidth.value = metrics.hueRingWidth;
    colorWheelSquareSize.value = metrics.squareSize ?? null;
    // `??` replaces only null and undefined, so an offset of 0 is kept.
    colorWheelRingTopOffset.value = metrics.ringTopOffset ?? DEFAULT_RING_TOP_OFFSET;
    colorWheelLayoutStyle.value = metrics.layoutStyle ?? 'ring';
  });
}
