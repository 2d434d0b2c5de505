export type ColorPickTheme = 'dark' | 'light';

export const DEFAULT_THEME: ColorPickTheme = 'dark';

export function isColorPickTheme(value: unknown): value is ColorPickTheme {
  return value === 'dark' || value === 'light';
}

/** `css` is the grey `channel` at opacity `alpha`. */
export interface GamutCanvasBackground {
  css: string;
  channel: number;
  alpha: number;
}

/** Shows where a plane or a slider track has no colour to offer. */
const colorPickerGamutCanvasBackgrounds: Readonly<Record<ColorPickTheme, GamutCanvasBackground>> = {
  dark: { css: 'rgba(255,255,255,0.08)', channel: 255, alpha: 0.08 },
  light: { css: 'rgba(0,0,0,0.05)', channel: 0, alpha: 0.05 },
};

export function getColorPickerGamutCanvasBackground(
  theme: ColorPickTheme = DEFAULT_THEME,
): GamutCanvasBackground {
  return colorPickerGamutCanvasBackgrounds[theme];
}
