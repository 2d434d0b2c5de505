import { rm } from 'node:fs/promises';
import { logger } from './logger';
import { joinUserDataPath } from './userData';

/** Where earlier versions kept their logs. */
const LEGACY_LOG_DIR_NAME = 'logs';

export async function removeLegacyLogs(): Promise<void> {
  try {
    await rm(joinUserDataPath(LEGACY_LOG_DIR_NAME), { recursive: true, force: true });
  } catch (error) {
    logger.error('[log] the old log folder could not be removed:', error);
  }
}
