import { mkdirSync } from 'node:fs';
import { dirname } from 'node:path';
import { isDeepStrictEqual } from 'node:util';
import { desktop, perDesktop } from '../../desktop/current';
import type { Timer } from '../../desktop/desktop';
import { logger, logToErrorConsole } from './logger';
import { mergeChanges } from './mergeChanges';
import { removeUnfinishedWrites, replaceFile } from './replaceFile';
import { updateStorageState } from './storageState';
import { readStoredDocument } from './storedDocument';
import { writeDocumentNow } from './writeDocumentNow';

const WRITE_THROTTLE_MS = 500;
const RETRY_MS = 10_000;

/** Why the main process itself changes a file. */
export type ChangeReason = 'release' | 'name' | 'language' | 'default language';

/** What the main process itself changes, as a function: the file may hold something else when it is written. */
interface OwnChange {
  reason: ChangeReason;
  change: (document: unknown) => unknown;
  /** The document of that moment, and what the function has made of it. */
  before: unknown;
  after: unknown;
}

/** One JSON file of the signal store with its document in memory. */
export interface SignalFile {
  readonly path: string;
  /** The newest content, always replaced as a whole; nothing until the file has been read. */
  document: unknown;
  /** Up to here all changes are on the disk, perhaps with those of other programs. */
  savedDocument: unknown;
  /** Those since the saved document, in their order; what else differs from it has been changed by pages. */
  ownChanges: readonly OwnChange[];
  /** False while there is no file, or none any more: the document stands in for one that may come back. */
  isOnDisk: boolean;
  /** Told when a file that has come back took the place of its stand-in. */
  onReturn: (file: SignalFile) => void;
  /** Runs while a change waits for its write. */
  throttleTimer: Timer | undefined;
  lastWriteTime: number;
  /** False while the last write has failed. */
  isWritable: boolean;
  /** One read or write at a time, the newest last; never rejects. */
  accesses: Promise<void>;
}

/** Each file by its path, for good: what could not be written yet outlives the interest in it. */
const files = perDesktop(() => new Map<string, SignalFile>());

/**
 * The file with all that other programs have written there, and our own changes on top. The default
 * document is for one that does not exist yet, or is damaged. Fails when nobody can tell what it holds.
 */
export async function readSignalFile(
  path: string,
  defaultDocument: unknown,
  onReturn: SignalFile['onReturn'],
): Promise<SignalFile> {
  const file = files.get(path) ?? createSignalFile(path, onReturn);
  await inTurn(file, () => read(file, defaultDocument));
  return file;
}

function createSignalFile(path: string, onReturn: SignalFile['onReturn']): SignalFile {
  const file: SignalFile = {
    path,
    document: undefined,
    savedDocument: undefined,
    ownChanges: [],
    isOnDisk: true,
    onReturn,
    throttleTimer: undefined,
    lastWriteTime: Number.NEGATIVE_INFINITY,
    isWritable: true,
    accesses: Promise.resolve(),
  };
  files.set(path, file);
  return file;
}

async function read(file: SignalFile, defaultDocument: unknown): Promise<void> {
  const isFirst = file.document === undefined;
  try {
    const stored = await readStoredDocument(file.path);
    file.isOnDisk = !isLost(stored, file.document);
    if (isFirst) {
      file.document = stored ?? defaultDocument;
      file.savedDocument = file.document;
      if (file.isOnDisk) await removeUnfinishedWrites(file.path);
    } else if (file.isOnDisk) {
      takeOver(file, stored);
    }
  } catch (error) {
    if (isFirst) throw error;
    // What we have is the newest that can be had.
    logger.warn(`[signal-store] ${file.path} could not be loaded again:`, error);
  }
}

/** A change by the main process itself, which is done anew to whatever the file holds when it is written. */
export function changeDocument(
  file: SignalFile,
  reason: ChangeReason,
  change: OwnChange['change'],
): void {
  const before = file.document;
  file.document = change(before);
  if (isSaved(file)) return;
  file.ownChanges = [...file.ownChanges, { reason, change, before, after: file.document }];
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
  // There may be a newer one after each write.
  while (!isSaved(file)) await write(file);
}

/** Also those that nobody uses any more. */
export async function writeAllChanges(): Promise<void> {
  // `writeAllChangesNow` may have overtaken a write, which then lands on top of the newer one.
  await Promise.all([...files.values()].map(({ accesses }) => accesses));
  const failed = new Set<SignalFile>();
  const findUnsaved = () => [...files.values()].filter(file => !isSaved(file) && !failed.has(file));
  for (let unsaved = findUnsaved(); unsaved.length > 0; unsaved = findUnsaved()) {
    await Promise.all(unsaved.map(file => writeChanges(file).catch(() => failed.add(file))));
  }
}

/** Before it returns, for a process that may have no time after that. What fails is left to `writeAllChanges`. */
export function writeAllChangesNow(): void {
  for (const file of files.values()) {
    if (isSaved(file)) continue;
    const { path, document } = file;
    try {
      writeDocumentNow(path, present => addChanges(file, present).document);
      Object.assign(file, { savedDocument: document, ownChanges: [], isOnDisk: true });
    } catch (error) {
      logger.warn(`[signal-store] ${path} could not be written at once:`, error);
    }
  }
}

function writeInBackground(file: SignalFile): void {
  file.lastWriteTime = desktop.clock.monotonic();
  write(file).catch(() => {});
}

async function write(file: SignalFile): Promise<void> {
  try {
    await inTurn(file, () => store(file));
    reportWrite(file, true);
  } catch (error) {
    // Once, although it is tried again and again.
    if (file.isWritable) logToErrorConsole('Error writing signal file:', error);
    reportWrite(file, false);
    // There may be no other change before the program is killed.
    writeLater(file, RETRY_MS);
    throw error;
  }
}

function inTurn<T>(file: SignalFile, access: () => Promise<T>): Promise<T> {
  const result = file.accesses.then(access);
  file.accesses = result.then(
    () => {},
    () => {},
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

async function store(file: SignalFile, isSecondTry = false): Promise<void> {
  // On a slow disk the write before has taken the change along.
  if (isSaved(file)) return;
  file.ownChanges = joinRepeated(file.ownChanges);
  const { path, isOnDisk: wasOnDisk } = file;
  let written = { ...file };
  const present = await readStoredDocument(path);
  file.isOnDisk = !isLost(present, written.document);
  if (file.isOnDisk && !wasOnDisk) {
    takeOver(file, present);
    file.onReturn(file);
    written = { ...file };
  }
  const content = addChanges(written, present).document;
  if (!isDeepStrictEqual(content, present)) {
    mkdirSync(dirname(path), { recursive: true });
    const isNew = present === undefined && !isSecondTry;
    try {
      await replaceFile(path, `${JSON.stringify(content, null, 2)}\n`, { isNew });
    } catch (error) {
      // It has come back in this very moment.
      if (isNew && (error as NodeJS.ErrnoException).code === 'EEXIST') return store(file, true);
      throw error;
    }
  }
  file.savedDocument = written.document;
  file.ownChanges = file.ownChanges.filter(own => !written.ownChanges.includes(own));
  file.isOnDisk = true;
}

/** While the disk is away, the same may be asked for again and again: the last one counts. */
function joinRepeated(changes: readonly OwnChange[]): OwnChange[] {
  const joined: OwnChange[] = [];
  for (const own of changes) {
    const last = joined.at(-1);
    const isRepeated = last?.reason === own.reason && last.after === own.before;
    if (isRepeated) joined.pop();
    joined.push(isRepeated ? { ...own, before: last.before } : own);
  }
  return joined;
}

/** Goes on with what the file holds now, and our changes on top. */
function takeOver(file: SignalFile, stored: unknown): void {
  if (isDeepStrictEqual(stored, file.savedDocument)) return;
  Object.assign(file, addChanges(file, stored), { savedDocument: stored });
}

/** Other programs write there, too, and users with an editor: theirs stays, and gets our changes. */
function addChanges(
  { document, savedDocument, ownChanges }: SignalFile,
  present: unknown,
): Pick<SignalFile, 'document' | 'ownChanges'> {
  if (isLost(present, document)) return { document, ownChanges };
  let known = savedDocument;
  let changed = present;
  const changedAnew = ownChanges.map(own => {
    const before = mergeChanges(known, own.before, changed);
    const after = own.change(before);
    [known, changed] = [own.after, after];
    return { ...own, before, after };
  });
  return { document: mergeChanges(known, document, changed), ownChanges: changedAnew };
}

/** Also a file that was emptied: nobody means to delete all that is known here. */
function isLost(present: unknown, document: unknown): boolean {
  return present === undefined || (isEmpty(present) && !isEmpty(document ?? present));
}

const isEmpty = (document: unknown) =>
  typeof document === 'object' && document !== null && Object.keys(document).length === 0;
