import {
  isSwatchFileFormat,
  type SwatchFileFormat,
} from '../../../../common/picker/swatchFileFormat';
import { deserializeAco } from './aco';
import { deserializeAse } from './ase';
import { deserializeCls } from './cls';
import { deserializeGpl } from './gpl';
import type { ImportedSwatchCard } from './paletteColor';
import { deserializeProcreate } from './procreate';

/** Why a file gives no card: "no-palette" when it isn't what its extension says. */
type SwatchImportFailure = 'unsupported' | 'corrupt' | 'no-palette' | 'too-many-colors';

/** Room for a hundred thousand colours; to read millions would end the page. */
const MAX_FILE_SIZE = 8 * 1024 * 1024;

type SwatchCardImportResult =
  { ok: true; card: ImportedSwatchCard } | { ok: false; reason: SwatchImportFailure };

type Parser = (bytes: Uint8Array, fallbackTitle: string) => ImportedSwatchCard | undefined;

const SWATCH_IMPORT_PARSERS: Record<SwatchFileFormat, Parser> = {
  ase: deserializeAse,
  aco: deserializeAco,
  cls: deserializeCls,
  swatches: deserializeProcreate,
  gpl: deserializeGpl,
};

export function deserializeSwatchCardImport(
  fileName: string,
  bytes: Uint8Array,
): SwatchCardImportResult {
  const format = resolveImportFormat(fileName);
  if (!format) return { ok: false, reason: 'unsupported' };
  if (bytes.length > MAX_FILE_SIZE) return { ok: false, reason: 'too-many-colors' };
  try {
    const card = SWATCH_IMPORT_PARSERS[format](bytes, fileNameStem(fileName));
    return card ? { ok: true, card } : { ok: false, reason: 'no-palette' };
  } catch {
    return { ok: false, reason: 'corrupt' };
  }
}

function resolveImportFormat(fileName: string): SwatchFileFormat | undefined {
  const extension = fileName.slice(fileName.lastIndexOf('.') + 1).toLowerCase();
  return isSwatchFileFormat(extension) ? extension : undefined;
}

/** The title of a palette that has none of its own. */
function fileNameStem(fileName: string): string {
  const name = fileName.split(/[/\\]/).at(-1) ?? '';
  return name.replace(/\.[^.]+$/, '') || '未命名色卡';
}
