import type { ColorPickMode } from './colorPickConfig';
import {
  CMYK_HIDDEN_COLOR_PANEL,
  FULL_HIDDEN_COLOR_PANEL,
  HSL_BAR_COLOR_WHEEL,
  HSL_RING_COLOR_WHEEL,
  HSV_BAR_COLOR_WHEEL,
  HSV_RING_COLOR_WHEEL,
  VHSV_BAR_COLOR_WHEEL,
  VHSV_RING_COLOR_WHEEL,
} from './deviceServiceTexts';

/** The picker mode that a component of a tab stands for; sliders, history and cards have none. */
export function javaComponentTypeToColorPickMode(type: string): ColorPickMode | undefined {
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
