import { hexToRgb } from '../../../../common/color/hex';
import { type ColorPickTheme, DEFAULT_THEME } from '../../../../common/picker/theme';
import { getColorPickerSurfaceVisual } from '../../state/looks/surfaces';

/** The fine line inside the panel's edge. */
export const PANEL_BORDER_COLORS: Readonly<Record<ColorPickTheme, string>> = {
  dark: 'rgba(255,255,255,0.14)',
  light: 'rgba(0,0,0,0.1)',
};
/** Along the top edge it has a colour, which fades down to here around the corners. */
export const PANEL_TOP_LINE_END = 14;

const COLOR_PICKER_PANEL_TOP_LINE_COLORS = {
  resident: '#7041ff',
  temporary: '#426bff',
} as const;

export function getColorPickerPanelTopLineColor(resident: boolean): string {
  return COLOR_PICKER_PANEL_TOP_LINE_COLORS[resident ? 'resident' : 'temporary'];
}

/** A CSS background: the surface's colour under its veil. */
export function getColorPickerSurfaceBackground(
  resident: boolean,
  surfaceKind: 'main' | 'secondary' = 'main',
  theme: ColorPickTheme = DEFAULT_THEME,
): string {
  const visual = getColorPickerSurfaceVisual(resident, surfaceKind, theme);
  const base = hexToRgb(visual.baseColor);
  const color = `rgba(${base?.r},${base?.g},${base?.b},${visual.baseOpacity})`;
  if (visual.overlayOpacity === 0) return color;
  const veil = `rgba(${theme === 'light' ? '0,0,0' : '255,255,255'},${visual.overlayOpacity})`;
  return `linear-gradient(${veil}, ${veil}), ${color}`;
}
