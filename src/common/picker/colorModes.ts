/** What the picker shows: a wheel ("hsv", "hsl") or the hidden colour panel ("cmyk", "full"). */
export const ColorModes = ['hsv', 'hsl', 'cmyk', 'full'] as const;
export type ColorMode = (typeof ColorModes)[number];

/** The centre of the wheel; V-HSV counts as "hsv" wherever a `ColorMode` is told. */
export type ColorWheelMode = 'hsv' | 'hsl' | 'vhsv';
export type ColorWheelStyle = 'ring' | 'bar';

/** "hidden-gamut" leaves out the colours that print cannot show. */
export type HiddenColorPanelMode = 'hidden-gamut' | 'full-gamut';

export function isColorWheelMode(mode: ColorMode): mode is 'hsv' | 'hsl' {
  return mode === 'hsv' || mode === 'hsl';
}

export function isLabMode(mode: ColorMode): mode is 'cmyk' | 'full' {
  return mode === 'cmyk' || mode === 'full';
}

export function getDefaultColorWheelMode(application?: string): 'hsv' | 'hsl' {
  return application === 'PS' ? 'hsl' : 'hsv';
}

// The device service keeps a component's mode as one of these texts.

export function serializeColorWheelMode(mode: ColorWheelMode | undefined): ColorWheelMode {
  return mode === 'hsl' || mode === 'vhsv' ? mode : 'hsv';
}

export function deserializeColorWheelMode(text: string): ColorWheelMode | undefined {
  return text === 'hsl' || text === 'hsv' || text === 'vhsv' ? text : undefined;
}

export function serializeHiddenColorPanelMode(
  mode: HiddenColorPanelMode | undefined,
): 'cmyk' | 'full' {
  return mode === 'full-gamut' ? 'full' : 'cmyk';
}

export function deserializeHiddenColorPanelMode(text: string): HiddenColorPanelMode | undefined {
  if (text === 'cmyk') return 'hidden-gamut';
  return text === 'full' ? 'full-gamut' : undefined;
}
