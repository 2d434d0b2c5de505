import { inspect } from 'node:util';
import {
  formatLogLine,
  isAtLeast,
  isLogLevel,
  LOG_LEVELS,
  type LogLevel,
  MAIN_LOG_CHANNEL,
} from '../../common/logLine';
import { desktop, perDesktop } from '../../desktop/current';
import { envDevLogLevel } from './buildFlags';
import { appendToLogFile } from './logFile';

/** One call per level; the first text begins with its area in brackets: "[color-pick] …". */
export const logger = Object.fromEntries(
  LOG_LEVELS.map(level => [level, (...parts: unknown[]) => logFromMain(level, parts)]),
) as Record<LogLevel, (...parts: unknown[]) => void>;

const levels = perDesktop(() => ({
  /** Nothing until the log is open. */
  file: undefined as LogLevel | undefined,
  /** Of standard error and of the developer consoles of pages: off in packaged runs. */
  console: undefined as LogLevel | undefined,
}));

export function openLog(): void {
  const { isPackaged } = desktop.app;
  levels.file = isPackaged ? 'verbose' : envDevLogLevel;
  levels.console = isPackaged ? undefined : envDevLogLevel;
  desktop.messages.onLog((_page, level, text) => {
    if (isLogLevel(level)) writeToFile(level, toLine(level, 'renderer', String(text)));
  });
}

/** Reaches standard error in packaged runs too. */
export function logToErrorConsole(...parts: unknown[]): void {
  logger.error(...parts);
  if (!levels.console) console.error(...parts);
}

function logFromMain(level: LogLevel, parts: unknown[]): void {
  // Most lines are about single messages of devices, which a packaged run does not log.
  if (!levels.file || !isAtLeast(level, levels.file)) return;
  const text = parts
    .map(part => (typeof part === 'string' ? escapeControls(part) : inspect(part)))
    .join(' ');
  const line = toLine(level, 'main', text);
  writeToFile(level, line);
  if (levels.console && isAtLeast(level, levels.console)) writeToConsoles(level, line);
}

/** Texts of outside programs must not look like lines of ours. */
function escapeControls(text: string): string {
  return text.replace(
    /\p{Cc}/gu,
    control => `\\x${control.charCodeAt(0).toString(16).padStart(2, '0')}`,
  );
}

function writeToFile(level: LogLevel, line: string): void {
  if (levels.file && isAtLeast(level, levels.file)) appendToLogFile(line);
}

function writeToConsoles(level: LogLevel, line: string): void {
  // Standard output belongs to the device service, which reads our port and token there.
  process.stderr.write(`${line}\n`);
  for (const { page } of desktop.windows.all()) page.send(MAIN_LOG_CHANNEL, level, line);
}

function toLine(level: LogLevel, processType: string, text: string): string {
  return formatLogLine({ time: new Date(desktop.clock.now()), level, processType, text });
}
