import { mkdirSync } from 'node:fs';
import { readFile, rename } from 'node:fs/promises';
import { dirname } from 'node:path';
import { desktop } from '../../desktop/current';
import type { Timer } from '../../desktop/desktop';
import { logToErrorConsole } from './logger';
import { removeUnfinishedWrites, replaceFile } from './replaceFile';

const WRITE_THROTTLE_MS = 500;
const RETRY_MS = 10_000;
/** Where a later attempt would fare no better, with a file of another user for example. */
const UNREADABLE_CODES = ['EACCES', 'EISDIR'];

/** One JSON file of the signal store with its document in memory. */
export interface SignalFile {
  readonly path: string;
  /** The newest content, always replaced as a whole. */
  document: unknown;
  /** What the file holds. */
  storedDocument: unknown;
  /** Runs while a change waits for its write. */
  throttleTimer: Timer | undefined;
  lastWriteTime: number;
  /** One write at a time, the newest last; never rejects. */
  writes: Promise<void>;
}

/**
 * A file that does not exist yet is created with the default document, and a damaged one is replaced
 * by it. The document counts whether it could be written or not.
 */
export async function loadOrCreateDb(path: string, defaultDocument: unknown): Promise<SignalFile> {
  const stored = await readDocument(path);
  const file: SignalFile = {
    path,
    document: stored ?? defaultDocument,
    storedDocument: stored,
    throttleTimer: undefined,
    lastWriteTime: Number.NEGATIVE_INFINITY,
    writes: Promise.resolve(),
  };
  if (stored === undefined) await store(file).catch(logFailure);
  else await removeUnfinishedWrites(path);
  return file;
}

/** Takes over what another program has written; our own changes are written before. */
export async function reloadDocument(file: SignalFile): Promise<void> {
  try {
    await writeChanges(file);
  } catch (error) {
    // With a full disk, the file is older than what we have.
    logFailure(error);
    return;
  }
  const stored = await readDocument(file.path);
  if (stored === undefined) return;
  file.document = stored;
  file.storedDocument = stored;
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
  if (file.document !== file.storedDocument) await write(file);
}

function writeInBackground(file: SignalFile): void {
  write(file).catch(logFailure);
}

export function logFailure(error: unknown): void {
  logToErrorConsole('Error writing signal file:', error);
}

function write(file: SignalFile): Promise<void> {
  file.lastWriteTime = desktop.clock.monotonic();
  const result = file.writes.then(() => store(file));
  // There may be no other change before the program is killed.
  file.writes = result.catch(() => writeLater(file, RETRY_MS));
  return result;
}

async function store(file: SignalFile): Promise<void> {
  const { path, document, storedDocument } = file;
  // On a slow disk the write before has taken the change along.
  if (document === storedDocument) return;
  mkdirSync(dirname(path), { recursive: true });
  await replaceFile(path, toJson(document));
  file.storedDocument = document;
}

/** Nothing when there is no such file, or none that makes sense: that one is kept under another name. */
async function readDocument(path: string): Promise<unknown> {
  try {
    const text = await readFile(path, 'utf8');
    // Some editors put a byte-order mark first. A file that says null has no settings.
    return JSON.parse(text.replace(/^\uFEFF/, '')) ?? undefined;
  } catch (error) {
    const { code = '' } = error as NodeJS.ErrnoException;
    if (code === 'ENOENT') return undefined;
    if (!(error instanceof SyntaxError || UNREADABLE_CODES.includes(code))) throw error;
    const keptPath = `${path}.damaged-${desktop.clock.now()}`;
    logToErrorConsole(`Damaged signal file, kept as ${keptPath}:`, error);
    // In a folder that cannot be written, it stays where it is.
    await rename(path, keptPath).catch(logFailure);
    return undefined;
  }
}

function toJson(document: unknown): string {
  return `${JSON.stringify(document, null, 2)}\n`;
}
