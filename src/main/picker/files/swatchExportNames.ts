import { extname } from 'node:path';
import {
  isSwatchFileFormat,
  SWATCH_FILE_FORMATS,
  type SwatchFileFormat,
} from '../../../common/picker/swatchFileFormat';
import type { FileFilter } from '../../../desktop/desktop';

const DIALOG_NAMES: Record<SwatchFileFormat, string> = {
  ase: 'Adobe Swatch Exchange',
  aco: 'Adobe Color Swatch (Photoshop)',
  cls: 'Clip Studio Paint Color Set',
  swatches: 'Procreate Swatches',
  gpl: 'GIMP Palette',
};

export const SWATCH_IMPORT_DIALOG_FILTERS: FileFilter[] = [
  { name: 'Color Swatches', extensions: ['ase', 'gpl', 'aco', 'swatches', 'cls'] },
  { name: 'All Files', extensions: ['*'] },
];

export function getSwatchExportDialogFilters(): FileFilter[] {
  return SWATCH_FILE_FORMATS.map(format => ({
    name: `(.${format}) ${DIALOG_NAMES[format]}`,
    extensions: [format],
  }));
}

/** The ending of the chosen path decides; any other ending gives way to ".ase". */
export function resolveSingleSwatchExportTarget(chosenPath: string): {
  filePath: string;
  format: SwatchFileFormat;
} {
  const extension = extname(chosenPath);
  const format = extension.slice(1).toLowerCase();
  if (isSwatchFileFormat(format)) return { filePath: chosenPath, format };
  const stem = chosenPath.slice(0, chosenPath.length - extension.length);
  return { filePath: `${stem}.ase`, format: 'ase' };
}

const RESERVED_CHARACTERS = '<>:"/\\|?*';
const WINDOWS_RESERVED_STEM = /^(con|prn|aux|nul|com[1-9]|lpt[1-9])(\.|$)/i;
const MAX_STEM_LENGTH = 180;
/** File systems take names of 255 bytes; some of them go to a number and the ending. */
const MAX_STEM_BYTES = 230;

/** A card's title as a file name that every system takes; `ordinal` names a card without title. */
export function sanitizeSwatchExportStem(title: string, ordinal: number): string {
  const characters = [...title].map(character =>
    character < ' ' || RESERVED_CHARACTERS.includes(character) ? '_' : character,
  );
  const stem = characters
    .join('')
    .trim()
    .replace(/[. ]+$/, '');
  const safeStem = WINDOWS_RESERVED_STEM.test(stem) ? `_${stem}` : stem;
  return shorten(safeStem || `未命名色板 ${ordinal}`);
}

/** Cuts between characters, never through one. */
function shorten(stem: string): string {
  const characters = [...stem].slice(0, MAX_STEM_LENGTH);
  while (Buffer.byteLength(characters.join('')) > MAX_STEM_BYTES) characters.pop();
  return characters.join('');
}

/** The name that the save dialog proposes: the page sends a card's title with an ending. */
export function sanitizeSwatchExportName(name: string): string {
  const ending = SWATCH_FILE_FORMATS.map(format => `.${format}`).find(end => name.endsWith(end));
  const title = ending ? name.slice(0, -ending.length) : name;
  return sanitizeSwatchExportStem(title, 1) + (ending ?? '');
}

/** "Sky.gpl", else "Sky (2).gpl" and so on; from then on that name is taken too. */
export function takeFreeFileName(
  stem: string,
  format: SwatchFileFormat,
  taken: Set<string>,
): string {
  let fileName = `${stem}.${format}`;
  for (let count = 2; taken.has(fileNameKey(fileName)); count++) {
    fileName = `${stem} (${count}).${format}`;
  }
  taken.add(fileNameKey(fileName));
  return fileName;
}

/** Equal for names that some file system takes for the same. */
export function fileNameKey(fileName: string): string {
  return fileName.normalize('NFC').toLowerCase();
}
