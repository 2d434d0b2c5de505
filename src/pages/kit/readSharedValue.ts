import { logger } from './logger';

/** What the main process holds under the key now; nothing without one, or when it can't be asked. */
export async function readSharedValue(key: string): Promise<unknown> {
  if (!('api' in globalThis)) return undefined;
  try {
    return await api.ipcSignal.get(key);
  } catch (error) {
    logger.error(`[signal-store] ${key} could not be read`, error);
    return undefined;
  }
}
