/** Components are drawn in three sizes that follow the width of the picker panel. */
export type ColorPickerSizeLevel = 'small' | 'medium' | 'large';

export type BySizeLevel<T> = Readonly<Record<ColorPickerSizeLevel, T>>;

/** The level before a page has received its configuration. */
export const DEFAULT_SIZE_LEVEL: ColorPickerSizeLevel = 'small';

/** Configured panel width of each level. */
export const SIZE_CONFIGS: BySizeLevel<{ width: number }> = {
  small: { width: 212 },
  medium: { width: 252 },
  large: { width: 292 },
};

export function getSizeLevel(width: number): ColorPickerSizeLevel {
  if (width <= 220) return 'small';
  return width <= 260 ? 'medium' : 'large';
}

export function getSizeConfig(width: number): { width: number } {
  return SIZE_CONFIGS[getSizeLevel(width)];
}
