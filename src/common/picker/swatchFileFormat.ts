/** The palette files that are written and read, by their file extensions, in the order of menus. */
export const SWATCH_FILE_FORMATS = ['ase', 'aco', 'cls', 'swatches', 'gpl'] as const;

export type SwatchFileFormat = (typeof SWATCH_FILE_FORMATS)[number];

export function isSwatchFileFormat(value: unknown): value is SwatchFileFormat {
  return SWATCH_FILE_FORMATS.includes(value as SwatchFileFormat);
}
