/** From most to least severe. */
export const LOG_LEVELS = ['error', 'warn', 'info', 'verbose', 'debug', 'silly'] as const;
export type LogLevel = (typeof LOG_LEVELS)[number];

const LOG_FORMAT = '{m}{d} {h}:{i}:{s} {ms} - [{level}] [{processType}] {text}';

/** Carries the lines of the main log to the developer consoles of pages, in development runs. */
export const MAIN_LOG_CHANNEL = 'MainLog';

interface LogRecord {
  time: Date;
  level: LogLevel;
  /** "main", or "renderer" for a page. */
  processType: string;
  text: string;
}

export function isLogLevel(value: unknown): value is LogLevel {
  return LOG_LEVELS.includes(value as LogLevel);
}

export function isAtLeast(level: LogLevel, threshold: LogLevel): boolean {
  return LOG_LEVELS.indexOf(level) <= LOG_LEVELS.indexOf(threshold);
}

/** "0314 09:05:07 042 - [info] [main] Application ready" */
export function formatLogLine({ time, level, processType, text }: LogRecord): string {
  const digits = (value: number, length = 2) => String(value).padStart(length, '0');
  const fields: Record<string, string> = {
    m: digits(time.getMonth() + 1),
    d: digits(time.getDate()),
    h: digits(time.getHours()),
    i: digits(time.getMinutes()),
    s: digits(time.getSeconds()),
    ms: digits(time.getMilliseconds(), 3),
    level,
    processType,
    text,
  };
  return LOG_FORMAT.replace(/\{(\w+)\}/g, (_, name: string) => fields[name] ?? '');
}
