import { readdir, readFile, stat } from 'node:fs/promises';
import { basename } from 'node:path';
import { z } from 'zod';
import { SWATCH_FILE_FORMATS } from '../../../common/picker/swatchFileFormat';
import {
  type FileChoiceReply,
  NO_FILE_DIALOG,
  type SwatchBatchExportReply,
  type SwatchExportReply,
  type SwatchFile,
  type SwatchFileReply,
  type SwatchFilesReply,
  type SwatchFolderReply,
} from '../../../common/picker/windowRecords';
import { desktop, perDesktop } from '../../../desktop/current';
import type { DesktopPage, DesktopWindow, FileDialogOptions } from '../../../desktop/desktop';
import { getPortalWindowParent } from '../../portal/portalWindows';
import { getEntryForPage } from '../../registry/lookups';
import { handleRequest } from '../../shell/bridge';
import { logger } from '../../shell/logger';
import { showOpenDialog } from '../focus/fileDialogs';
import { hideManagedColorPickWindow } from '../life/hideWindow';
import {
  getSwatchExportDialogFilters,
  SWATCH_IMPORT_DIALOG_FILTERS,
  sanitizeSwatchExportName,
} from './swatchExportNames';
import { writeBatchSwatchExports, writeSingleSwatchExport } from './writeSwatchExports';

// Pages build and read palette files themselves, but only through dialogs do they reach the disk: a page
// writes into a folder, or opens it, only after its user has chosen that folder.

/** Folders by the id of the page: one chosen for the next export, one used by the last. */
const swatchExportDirectories = perDesktop(
  () => new Map<number, { pending?: string; completed?: string }>(),
);

const MAX_IMPORT_BYTES = 256 * 1024 * 1024;

const IMAGE_FILTERS = [
  {
    name: 'Images (*.png, *.jpg, *.jpeg, *.webp)',
    extensions: ['png', 'jpg', 'jpeg', 'webp'],
  },
  { name: 'All Files', extensions: ['*'] },
];

const contentSchema = z.union([z.string(), z.instanceof(Uint8Array)]);
/** Only the format that the user chooses has to be there. */
const exportRequestSchema = z.object({
  defaultName: z.string(),
  exports: z.record(z.string(), contentSchema.optional().catch(undefined)),
});
const batchExportRequestSchema = z.object({
  directoryPath: z.string(),
  format: z.enum(SWATCH_FILE_FORMATS),
  cards: z.array(z.object({ title: z.string(), data: contentSchema })),
});

export function setupSwatchFileChannels(): void {
  handleRequest('ColorPickSwatchExportSave', exportSwatchCard);
  handleRequest('ColorPickSwatchBatchExportChooseDirectory', chooseSwatchExportDirectory);
  handleRequest('ColorPickSwatchBatchExportSave', exportSwatchCards);
  handleRequest('ColorPickSwatchExportOpenFolder', openSwatchExportFolder);
  handleRequest('ColorPickSwatchImportOpen', importSwatchCards);
  handleRequest('ColorPickSwatchImageImportOpen', importSwatchImage);
  handleRequest('ColorPickSwatchClipboardImageRead', readSwatchClipboardImage);
}

async function exportSwatchCard(sender: DesktopPage, request: unknown): Promise<SwatchExportReply> {
  const entry = getEntryForPage(sender);
  const { data } = exportRequestSchema.safeParse(request);
  if (!entry || !data) return { canceled: true };
  const chosenPath = await desktop.dialogs.saveFile(entry.window, {
    defaultPath: sanitizeSwatchExportName(data.defaultName),
    filters: getSwatchExportDialogFilters(),
  });
  if (!chosenPath) return nothingChosen();
  const { error, ...written } = await writeSingleSwatchExport(chosenPath, data.exports);
  if (error === undefined) return { canceled: false, ...written };
  logger.error(`[color-pick] swatch export failed: ${written.filePath}`, error);
  return { canceled: false, ...written, error: 'write-failed' };
}

async function chooseSwatchExportDirectory(sender: DesktopPage): Promise<SwatchFolderReply> {
  const entry = getEntryForPage(sender);
  const directoryPath = entry && (await desktop.dialogs.chooseFolder(entry.window, {}));
  if (!directoryPath || entry.window.isDestroyed()) return nothingChosen();
  if (!swatchExportDirectories.has(sender.id)) {
    sender.on('destroyed', () => swatchExportDirectories.delete(sender.id));
  }
  const { completed } = swatchExportDirectories.get(sender.id) ?? {};
  swatchExportDirectories.set(sender.id, { pending: directoryPath, completed });
  return { canceled: false, directoryPath };
}

async function exportSwatchCards(
  sender: DesktopPage,
  request: unknown,
): Promise<SwatchBatchExportReply> {
  const directories = swatchExportDirectories.get(sender.id);
  const pending = directories?.pending;
  // One choice of a folder allows one export, whatever becomes of it.
  if (directories) directories.pending = undefined;

  const nothingWritten = { succeeded: [], failures: [] };
  const { data } = batchExportRequestSchema.safeParse(request);
  const isGranted = getEntryForPage(sender) && data?.directoryPath === pending;
  if (!directories || !data || !isGranted) {
    return { canceled: true, ...nothingWritten, error: 'directory-not-selected' };
  }
  const { directoryPath } = data;
  let existingFileNames: string[];
  try {
    existingFileNames = await readdir(directoryPath);
  } catch (error) {
    logger.error(`[color-pick] 无法读取色卡批量导出目录: ${directoryPath}`, error);
    return { canceled: false, directoryPath, ...nothingWritten, error: 'directory-read-failed' };
  }
  const written = await writeBatchSwatchExports(data, existingFileNames);
  directories.completed = directoryPath;
  if (written.failures.length > 0) {
    logger.error(`[color-pick] swatch exports failed: ${directoryPath}`, written.failures);
  }
  return { canceled: false, directoryPath, ...written };
}

async function openSwatchExportFolder(sender: DesktopPage, path: unknown): Promise<boolean> {
  const completed = swatchExportDirectories.get(sender.id)?.completed;
  if (!getEntryForPage(sender) || !completed || path !== completed) return false;
  return desktop.dialogs.openFolder(completed);
}

async function importSwatchCards(sender: DesktopPage): Promise<SwatchFilesReply> {
  const paths = await chooseFiles(sender, {
    filters: SWATCH_IMPORT_DIALOG_FILTERS,
    multiple: true,
  });
  if (!paths) return { ...nothingChosen(), files: [] };
  const files: SwatchFile[] = [];
  const unreadable: string[] = [];
  for (const path of paths) {
    const file = await readChosenFile(path, '色卡导入读盘失败');
    if (file) files.push(file);
    else unreadable.push(basename(path));
  }
  return { canceled: false, files, ...(unreadable.length > 0 && { unreadable }) };
}

async function importSwatchImage(sender: DesktopPage): Promise<SwatchFileReply> {
  const [path] = (await chooseFiles(sender, { filters: IMAGE_FILTERS })) ?? [];
  if (!path) return nothingChosen();
  const file = await readChosenFile(path, '识图导入读盘失败');
  return file ? { canceled: false, file } : { canceled: false, error: 'read-failed' };
}

/** The user has cancelled, or could not be asked. */
function nothingChosen(): FileChoiceReply {
  return desktop.dialogs.areMissing()
    ? { canceled: true, error: NO_FILE_DIALOG }
    : { canceled: true };
}

/** Nothing when the user cancels, or when the page has no picker window. */
async function chooseFiles(
  sender: DesktopPage,
  options: FileDialogOptions & { multiple?: boolean },
): Promise<string[] | undefined> {
  const entry = getEntryForPage(sender);
  if (!entry) return undefined;
  const paths = await showOpenDialog(entry.window, options, () => {
    hideManagedColorPickWindow(entry.deviceId, entry.windowId);
  });
  return paths?.length ? paths : undefined;
}

async function readChosenFile(path: string, failure: string): Promise<SwatchFile | undefined> {
  try {
    const info = await stat(path);
    // A pipe would be read for ever, and hold up all that the program does with files.
    if (!info.isFile()) throw new Error('It is no file');
    if (info.size > MAX_IMPORT_BYTES) throw new Error(`${info.size} bytes are too many`);
    return { fileName: basename(path), data: await readFile(path) };
  } catch (error) {
    logger.error(`[color-pick] ${failure}: ${path}`, error);
    return undefined;
  }
}

async function readSwatchClipboardImage(sender: DesktopPage): Promise<SwatchFileReply> {
  if (!belongsToPicker(sender)) return { canceled: true };
  try {
    const data = await desktop.clipboard.readImage();
    if (data) return { canceled: false, file: { fileName: 'clipboard.png', data } };
  } catch (error) {
    logger.error('[color-pick] clipboard image could not be read:', error);
  }
  return { canceled: true };
}

/** Picker pages, and the dialogs and guides that they have opened. */
function belongsToPicker(page: DesktopPage): boolean {
  let window: DesktopWindow | undefined = desktop.windows.ofPage(page);
  while (window && !getEntryForPage(window.page)) {
    window = getPortalWindowParent(window);
  }
  return window !== undefined;
}
