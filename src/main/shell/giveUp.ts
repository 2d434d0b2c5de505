import { flushLogFile } from './logFile';
import { logToErrorConsole } from './logger';

/** Ends a start that cannot succeed, with the reason on standard error. */
export async function giveUp(why: string, error: unknown): Promise<void> {
  logToErrorConsole(why, error instanceof Error ? error.message : error);
  await flushLogFile();
  process.exit(1);
}
