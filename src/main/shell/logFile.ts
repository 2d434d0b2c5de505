import {
  closeSync,
  fstatSync,
  mkdirSync,
  openSync,
  readSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { appendFile, stat } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { desktop, perDesktop } from '../../desktop/current';

const MAX_LOG_FILE_SIZE = 50 * 1024 * 1024;
const KEEP_LOG_SIZE = MAX_LOG_FILE_SIZE / 2;

/** The first line of an entry; the lines of a stack trace after it do not match. */
const LOG_LINE_START_RE = /(?:^|\n)\d{4} \d{2}:\d{2}:\d{2} \d{3} - /;

export function getLogFilePath(): string {
  return join(desktop.app.folders.applicationData, 'Morvane Console', 'morvane-electron.log');
}

// Cropping

/** Keeps the last `keep` bytes of the file, less the cut entry at their front. */
export function cropLogFile(path: string, keep: number): void {
  writeFileSync(path, alignToLogLineStart(readEnd(path, keep)));
}

function readEnd(path: string, length: number): string {
  const file = openSync(path, 'r');
  try {
    const { size } = fstatSync(file);
    const bytes = Buffer.alloc(Math.min(size, length));
    const count = readSync(file, bytes, 0, bytes.length, size - bytes.length);
    return bytes.toString('utf8', 0, count);
  } finally {
    closeSync(file);
  }
}

/** The text from its first whole entry on. */
function alignToLogLineStart(text: string): string {
  const start = LOG_LINE_START_RE.exec(text);
  if (!start) return '';
  return text.slice(start[0].startsWith('\n') ? start.index + 1 : start.index);
}

/** Runs before the log is open, so it hands its failure back instead of logging it. */
export function cropOversizedLogFile(): unknown {
  try {
    const path = getLogFilePath();
    const size = statSync(path, { throwIfNoEntry: false })?.size ?? 0;
    if (size > MAX_LOG_FILE_SIZE) cropLogFile(path, KEEP_LOG_SIZE);
  } catch (error) {
    return error;
  }
}

// Writing

const log = perDesktop(() => ({
  waitingLines: '',
  writing: undefined as Promise<void> | undefined,
  /** Grows when a crop fails, or every further line would try it again. */
  cropAbove: MAX_LOG_FILE_SIZE,
}));

/** Returns at once; the lines reach the file in order. */
export function appendToLogFile(line: string): void {
  log.waitingLines += `${line}\n`;
  log.writing ??= writeWaitingLines().finally(() => {
    log.writing = undefined;
  });
}

/** Settles when everything logged so far is in the file. */
export async function flushLogFile(): Promise<void> {
  await log.writing;
}

async function writeWaitingLines(): Promise<void> {
  const path = getLogFilePath();
  while (log.waitingLines) {
    const lines = log.waitingLines;
    log.waitingLines = '';
    try {
      mkdirSync(dirname(path), { recursive: true });
      await appendFile(path, lines);
      const { size } = await stat(path);
      if (size > log.cropAbove) cropDuringRun(path, size);
    } catch (error) {
      console.error('Error writing the log file:', (error as Error).message);
    }
  }
}

function cropDuringRun(path: string, size: number): void {
  try {
    cropLogFile(path, KEEP_LOG_SIZE);
    log.cropAbove = MAX_LOG_FILE_SIZE;
  } catch (error) {
    log.cropAbove = size + KEEP_LOG_SIZE;
    throw error;
  }
}
