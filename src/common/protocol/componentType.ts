import { z } from 'zod';

// The device service names a component and its fixed presentation in one text.
export const HSL_BAR_COLOR_WHEEL = 'hsl-bar-color-wheel';
export const HSV_BAR_COLOR_WHEEL = 'hsv-bar-color-wheel';
export const VHSV_BAR_COLOR_WHEEL = 'vhsv-bar-color-wheel';
export const HSL_RING_COLOR_WHEEL = 'hsl-ring-color-wheel';
export const HSV_RING_COLOR_WHEEL = 'hsv-ring-color-wheel';
export const VHSV_RING_COLOR_WHEEL = 'vhsv-ring-color-wheel';
export const CMYK_HIDDEN_COLOR_PANEL = 'cmyk-hidden-color-panel';
export const FULL_HIDDEN_COLOR_PANEL = 'full-hidden-color-panel';

/** A swatch card that names no card: it shows the first card that its tab leaves free. */
export const SWATCH_CARD = 'swatch-card';
export const LEGACY_SWATCH_CARD_TYPE = SWATCH_CARD;
/** A swatch card with the id of its card; card 0 has no such form and travels as `SWATCH_CARD`. */
export const SWATCH_CARD_WITH_ID_PATTERN = /^swatch-card:([1-9]\d*)$/;

/**
 * What a component mode change may name. Tab lists take any text: "vhsv-slider" and the swatch
 * cards travel there although they are not listed here.
 */
export const colorPickJavaComponentTypeSchema = z.enum([
  HSL_BAR_COLOR_WHEEL,
  HSV_BAR_COLOR_WHEEL,
  VHSV_BAR_COLOR_WHEEL,
  HSL_RING_COLOR_WHEEL,
  HSV_RING_COLOR_WHEEL,
  VHSV_RING_COLOR_WHEEL,
  CMYK_HIDDEN_COLOR_PANEL,
  FULL_HIDDEN_COLOR_PANEL,
  'rgb-slider',
  'hsl-slider',
  'hsv-slider',
  'lab-slider',
  'lch-slider',
  'cmyk-slider',
  'history',
  'color-slot',
]);
export type ColorPickJavaComponentType = z.infer<typeof colorPickJavaComponentTypeSchema>;

/** The picker mode that a component stands for; sliders, history and cards stand for none. */
export function javaComponentTypeToColorPickMode(
  type: string,
): 'hsv' | 'hsl' | 'cmyk' | 'full' | undefined {
  switch (type) {
    case HSL_BAR_COLOR_WHEEL:
    case HSL_RING_COLOR_WHEEL:
      return 'hsl';
    case HSV_BAR_COLOR_WHEEL:
    case HSV_RING_COLOR_WHEEL:
    case VHSV_BAR_COLOR_WHEEL:
    case VHSV_RING_COLOR_WHEEL:
      return 'hsv';
    case CMYK_HIDDEN_COLOR_PANEL:
      return 'cmyk';
    case FULL_HIDDEN_COLOR_PANEL:
      return 'full';
  }
}
