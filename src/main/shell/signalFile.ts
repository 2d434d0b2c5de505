import { mkdirSync } from 'node:fs';
import { dirname } from 'node:path';
import { desktop, perDesktop } from '../../desktop/current';
import type { Timer } from '../../desktop/desktop';
import { logger, logToErrorConsole } from './logger';
import { mergeChanges } from './mergeChanges';
import { removeUnfinishedWrites, replaceFile } from './replaceFile';
import { updateStorageState } from './storageState';
import { readStoredDocument } from './storedDocument';

const WRITE_THROTTLE_MS = 500;
const RETRY_MS = 10_000;

/** One JSON file of the signal store with its document in memory. */
export interface SignalFile {
  readonly path: string;
  /** The newest content, always replaced as a whole. */
  document: unknown;
  /** Up to here all changes are on the disk, perhaps with those of other programs. */
  savedDocument: unknown;
  /** False while there is no file, or none any more. */
  isOnDisk: boolean;
  /** Runs while a change waits for its write. */
  throttleTimer: Timer | undefined;
  lastWriteTime: number;
  /** False while the last write has failed. */
  isWritable: boolean;
  /** One write at a time, the newest last; never rejects. */
  writes: Promise<void>;
}

/** Each file by its path, for good: what could not be written yet outlives the interest in it. */
const files = perDesktop(() => new Map<string, SignalFile>());

/**
 * A file that does not exist yet is created with the default document, and a damaged one is replaced
 * by it. The document counts whether it could be written or not. Fails when the file can't be read.
 */
export async function openSignalFile(path: string, defaultDocument: unknown): Promise<SignalFile> {
  const known = files.get(path);
  if (known) {
    await reloadDocument(known);
    return known;
  }
  const stored = await readStoredDocument(path);
  const openedMeanwhile = files.get(path);
  if (openedMeanwhile) return openedMeanwhile;
  const document = stored ?? defaultDocument;
  const file: SignalFile = {
    path,
    document,
    savedDocument: document,
    isOnDisk: stored !== undefined,
    throttleTimer: undefined,
    lastWriteTime: Number.NEGATIVE_INFINITY,
    isWritable: true,
    writes: Promise.resolve(),
  };
  files.set(path, file);
  if (file.isOnDisk) await removeUnfinishedWrites(path);
  else await writeChanges(file).catch(() => {});
  return file;
}

/** Takes over what another program has written; our own changes are written before. */
export async function reloadDocument(file: SignalFile): Promise<void> {
  try {
    await writeChanges(file);
    const { document } = file;
    const stored = await readStoredDocument(file.path);
    // What has been changed since goes on top of that with its write.
    if (file.document !== document) return;
    file.isOnDisk = stored !== undefined;
    if (file.isOnDisk) {
      file.document = stored;
      file.savedDocument = stored;
    } else {
      // Lost or damaged, but what we have is whole.
      await writeChanges(file);
    }
  } catch (error) {
    // What we have is the newest that can be had.
    logger.warn(`[signal-store] ${file.path} could not be loaded again:`, error);
  }
}

/** Writes at once when the last write is long enough ago, else when it will be. */
export function throttledWrite(file: SignalFile, document: unknown): void {
  file.document = document;
  if (file.throttleTimer !== undefined) return;
  const wait = file.lastWriteTime + WRITE_THROTTLE_MS - desktop.clock.monotonic();
  if (wait <= 0) {
    writeInBackground(file);
    return;
  }
  writeLater(file, wait);
}

function writeLater(file: SignalFile, wait: number): void {
  file.throttleTimer ??= desktop.clock.setTimeout(() => {
    file.throttleTimer = undefined;
    writeInBackground(file);
  }, wait);
}

/** Settles when the file holds the newest document; fails when it can't. */
export async function writeChanges(file: SignalFile): Promise<void> {
  if (file.throttleTimer !== undefined) desktop.clock.clearTimeout(file.throttleTimer);
  file.throttleTimer = undefined;
  await file.writes;
  if (!isSaved(file)) await write(file);
}

/** Also those that nobody uses any more. */
export async function writeAllChanges(): Promise<void> {
  await Promise.all([...files.values()].map(file => writeChanges(file).catch(() => {})));
}

function writeInBackground(file: SignalFile): void {
  file.lastWriteTime = desktop.clock.monotonic();
  write(file).catch(() => {});
}

function write(file: SignalFile): Promise<void> {
  const result = file.writes.then(() => store(file));
  file.writes = result.then(
    () => reportWrite(file, true),
    error => {
      // Once, although it is tried again and again.
      if (file.isWritable) logToErrorConsole('Error writing signal file:', error);
      reportWrite(file, false);
      // There may be no other change before the program is killed.
      writeLater(file, RETRY_MS);
    },
  );
  return result;
}

function reportWrite(file: SignalFile, hasWorked: boolean): void {
  file.isWritable = hasWorked;
  updateStorageState({ isUnsaved: [...files.values()].some(({ isWritable }) => !isWritable) });
}

function isSaved({ document, savedDocument, isOnDisk }: SignalFile): boolean {
  return isOnDisk && document === savedDocument;
}

async function store(file: SignalFile): Promise<void> {
  // On a slow disk the write before has taken the change along.
  if (isSaved(file)) return;
  const { path, document, savedDocument } = file;
  const present = await readStoredDocument(path);
  // Other programs write here, too, and users with an editor: theirs stays, and gets our changes.
  const content = present === undefined ? document : mergeChanges(savedDocument, document, present);
  if (content !== present) {
    mkdirSync(dirname(path), { recursive: true });
    await replaceFile(path, `${JSON.stringify(content, null, 2)}\n`);
  }
  file.savedDocument = document;
  file.isOnDisk = true;
}
