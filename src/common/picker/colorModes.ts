import type { ColorPickMode } from '../protocol/colorPickConfig';

/** What the picker shows: a wheel ("hsv", "hsl") or the hidden colour panel ("cmyk", "full"). */
export const ColorModes = ['hsv', 'hsl', 'cmyk', 'full'] as const satisfies ColorPickMode[];

/** The centre of the wheel; a V-HSV wheel is told to others as "hsv". */
export type ColorWheelMode = 'hsv' | 'hsl' | 'vhsv';
export type ColorWheelStyle = 'ring' | 'bar';

/** "hidden-gamut" leaves out the colours that print cannot show. */
export type HiddenColorPanelMode = 'hidden-gamut' | 'full-gamut';

export function isColorWheelMode(mode: ColorPickMode): mode is 'hsv' | 'hsl' {
  return mode === 'hsv' || mode === 'hsl';
}

export function isLabMode(mode: ColorPickMode): mode is 'cmyk' | 'full' {
  return mode === 'cmyk' || mode === 'full';
}

export function getDefaultColorWheelMode(application?: string): 'hsv' | 'hsl' {
  return application === 'PS' ? 'hsl' : 'hsv';
}

// The device service keeps a component's mode as one of these texts. Reading takes any value, since
// component configurations come from outside.

export function serializeColorWheelMode(mode: string | undefined): 'hsl' | 'hsv' | 'v-hsv' {
  if (mode === 'hsl') return 'hsl';
  return mode === 'vhsv' ? 'v-hsv' : 'hsv';
}

export function deserializeColorWheelMode(text: unknown): ColorWheelMode | undefined {
  if (text === 'hsl' || text === 'hsv') return text;
  return text === 'v-hsv' ? 'vhsv' : undefined;
}

export function serializeHiddenColorPanelMode(mode: string | undefined): 'cmyk' | 'full' {
  return mode === 'full-gamut' ? 'full' : 'cmyk';
}

export function deserializeHiddenColorPanelMode(text: unknown): HiddenColorPanelMode | undefined {
  if (text === 'cmyk') return 'hidden-gamut';
  return text === 'full' ? 'full-gamut' : undefined;
}
