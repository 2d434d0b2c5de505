import { inspect } from 'node:util';
import {
  formatLogLine,
  isAtLeast,
  isLogLevel,
  LOG_LEVELS,
  type LogLevel,
} from '../../common/logLine';
import { desktop } from '../../desktop/current';
import { envDevLogLevel } from './buildFlags';
import { appendToLogFile } from './logFile';

/** One call per level; the first text begins with its area in brackets: "[color-pick] …". */
export const logger = Object.fromEntries(
  LOG_LEVELS.map(level => [level, (...parts: unknown[]) => logFromMain(level, parts)]),
) as Record<LogLevel, (...parts: unknown[]) => void>;

/** Nothing until the log is open. */
let fileLevel: LogLevel | undefined;
let consoleLevel: LogLevel | undefined;

export function openLog(): void {
  const { isPackaged } = desktop.app;
  fileLevel = isPackaged ? 'verbose' : envDevLogLevel;
  consoleLevel = isPackaged ? undefined : envDevLogLevel;
  desktop.messages.onLog((_page, level, text) => {
    if (isLogLevel(level)) writeToFile(level, toLine(level, 'renderer', String(text)));
  });
}

/** Reaches standard error also in packaged runs, where the log stays off it. */
export function logToErrorConsole(...parts: unknown[]): void {
  logger.error(...parts);
  if (!consoleLevel) console.error(...parts);
}

function logFromMain(level: LogLevel, parts: unknown[]): void {
  if (!fileLevel) return;
  const text = parts.map(part => (typeof part === 'string' ? part : inspect(part))).join(' ');
  const line = toLine(level, 'main', text);
  writeToFile(level, line);
  // Standard output belongs to the device service, which reads our port and token there.
  if (consoleLevel && isAtLeast(level, consoleLevel)) process.stderr.write(`${line}\n`);
}

function writeToFile(level: LogLevel, line: string): void {
  if (fileLevel && isAtLeast(level, fileLevel)) appendToLogFile(line);
}

function toLine(level: LogLevel, processType: string, text: string): string {
  return formatLogLine({ time: new Date(desktop.clock.now()), level, processType, text });
}
