import { formatLogLine, isAtLeast, LOG_LEVELS, type LogLevel } from '../../common/logLine';

/** The page log: everything goes to the page's console, all but debugging to the main log too. */
export const logger = Object.fromEntries(
  LOG_LEVELS.map(level => [level, (...parts: unknown[]) => log(level, parts)]),
) as Record<LogLevel, (...parts: unknown[]) => void>;

const MAIN_LOG_LEVEL: LogLevel = 'verbose';

function log(level: LogLevel, parts: unknown[]): void {
  const text = parts.map(toText).join(' ');
  const line = formatLogLine({ time: new Date(), level, processType: 'renderer', text });
  if (level === 'error' || level === 'warn' || level === 'info') console[level](line);
  else console.debug(line);
  if (isAtLeast(level, MAIN_LOG_LEVEL)) globalThis.desktopTransport?.log(level, text);
}

function toText(part: unknown): string {
  if (typeof part === 'string') return part;
  if (part instanceof Error) return part.stack ?? String(part);
  try {
    return JSON.stringify(part) ?? String(part);
  } catch {
    return String(part);
  }
}
