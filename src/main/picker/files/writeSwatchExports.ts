import { basename, dirname, join } from 'node:path';
import type { SwatchFileFormat } from '../../../common/picker/swatchFileFormat';
import type {
  SwatchBatchExportReply,
  SwatchBatchExportRequest,
  SwatchFileContent,
} from '../../../common/picker/windowRecords';
import { replaceFile } from '../../shell/replaceFile';
import { createFile } from './createFile';
import {
  fileNameKey,
  resolveSingleSwatchExportTarget,
  sanitizeSwatchExportStem,
  takeFreeFileName,
} from './swatchExportNames';

// Only the very path that the user chose in a save dialog is replaced. Every other export takes a name
// that is free, also when somebody else has just taken the name that seemed to be.

/** Writes the content that fits the chosen path; `error` when that failed. */
export async function writeSingleSwatchExport(
  chosenPath: string,
  exports: Partial<Record<SwatchFileFormat, SwatchFileContent>>,
): Promise<{ filePath: string; format: SwatchFileFormat; error?: unknown }> {
  const { filePath, format } = resolveSingleSwatchExportTarget(chosenPath);
  const content = exports[format];
  if (content === undefined) return { filePath, format, error: new Error(`No ${format} content`) };
  if (filePath === chosenPath) {
    const error = await replaceFile(filePath, content).catch((reason: unknown) => reason);
    return { filePath, format, error };
  }
  const directory = dirname(filePath);
  const stem = basename(filePath, `.${format}`);
  const { fileName, error } = await createUnderFreeName(
    { directory, stem, format, taken: new Set() },
    content,
  );
  return { filePath: join(directory, fileName), format, error };
}

/** One file a card, named after its title; a card that fails does not hold up the others. */
export async function writeBatchSwatchExports(
  { directoryPath: directory, format, cards }: SwatchBatchExportRequest,
  existingFileNames: string[],
): Promise<Pick<SwatchBatchExportReply, 'succeeded' | 'failures'>> {
  const taken = new Set(existingFileNames.map(fileNameKey));
  const succeeded: string[] = [];
  const failures: SwatchBatchExportReply['failures'] = [];
  for (const [index, { title, data }] of cards.entries()) {
    const stem = sanitizeSwatchExportStem(title, index + 1);
    const { fileName, error } = await createUnderFreeName({ directory, stem, format, taken }, data);
    if (error === undefined) succeeded.push(fileName);
    else failures.push({ fileName, message: error instanceof Error ? error.message : `${error}` });
  }
  return { succeeded, failures };
}

async function createUnderFreeName(
  place: { directory: string; stem: string; format: SwatchFileFormat; taken: Set<string> },
  content: SwatchFileContent,
): Promise<{ fileName: string; error?: unknown }> {
  const { directory, stem, format, taken } = place;
  for (;;) {
    const fileName = takeFreeFileName(stem, format, taken);
    try {
      if (await createFile(join(directory, fileName), content)) return { fileName };
    } catch (error) {
      return { fileName, error };
    }
  }
}
