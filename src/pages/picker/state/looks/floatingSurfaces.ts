import type { CSSProperties } from 'react';
import { hexToRgb, rgbToHex } from '../../../../common/color/hex';
import { hexToOklch, oklchToHex } from '../../../../common/color/oklch';
import type { Lch, Rgb } from '../../../../common/color/spaces';
import { type ColorPickTheme, DEFAULT_THEME } from '../../../../common/picker/theme';
import { colorPickerHomeMockBridge } from '../layout/pickerHomeStore';
import { backdropBlur, FLOATING_SHADOW, getColorPickerSurfaceVisual } from './surfaces';

/**
 * Over a dark panel, whatever floats has that panel's own hue, and is lighter the nearer it is to the user:
 * its ground by its lightness, where the panel has 0.22, and by the white of the veil over that.
 */
const surfaces = {
  numberKeyboard: { ground: 0.24, veil: 0.08, light: '#f4f5fa' },
  dialog: { ground: 0.27, veil: 0.05, light: '#fbfcff' },
  menu: { ground: 0.355, veil: 0, light: 'rgba(242,245,255,0.97)' },
  draggedItem: { ground: 0.355, veil: 0, light: 'rgba(255,255,255,0.8)' },
  /** Stands for the host application where nothing shines through a window's idle tabs. */
  behindIdleTabs: { ground: 0.42, veil: 0, light: '#808080' },
  notice: { ground: 0.355, veil: 0.1, light: '#ffffff' },
  tooltip: { ground: 0.355, veil: 0.1, light: 'rgba(32,36,60,0.95)' },
};
type FloatingSurface = keyof typeof surfaces;

/** The background of what floats over the panel of this window. */
export function getFloatingBackground(
  surface: FloatingSurface,
  theme: ColorPickTheme,
  resident = colorPickerHomeMockBridge.snapshot.value.windowMode === 'resident',
): string {
  const { ground, veil, light } = surfaces[surface];
  if (theme === 'light') return light;
  const { baseColor, overlayOpacity } = getColorPickerSurfaceVisual(resident, 'main', theme);
  const panel = hexToOklch(addWhite(baseColor, overlayOpacity)) as Lch;
  return addWhite(oklchToHex({ ...panel, l: ground }), veil);
}

function addWhite(hex: string, opacity: number): string {
  const { r, g, b } = hexToRgb(hex) as Rgb;
  const mix = (channel: number) => channel + (255 - channel) * opacity;
  return rgbToHex({ r: mix(r), g: mix(g), b: mix(b) });
}

export function getColorPickerWarningToastVisual(
  theme: ColorPickTheme = DEFAULT_THEME,
): CSSProperties {
  return {
    ...backdropBlur(40),
    background: getFloatingBackground('notice', theme),
    borderRadius: 8,
    boxShadow: `inset 0 0 0 1px ${theme === 'light' ? 'rgba(0,0,0,0.1)' : 'rgba(255,255,255,0.08)'}, ${FLOATING_SHADOW}`,
  };
}

export function getColorPickerWarningToastIconBackground(
  theme: ColorPickTheme = DEFAULT_THEME,
): string {
  return theme === 'light' ? 'rgba(0,0,0,0.08)' : 'rgba(255,255,255,0.15)';
}
