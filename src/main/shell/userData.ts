import { join } from 'node:path';
import { desktop } from '../../desktop/current';

const USER_DATA_DIR_NAME = '.mv-tmp';

/** Everything that the main process stores lies below this folder. */
export function joinUserDataPath(...parts: string[]): string {
  return join(desktop.app.folders.perUser, USER_DATA_DIR_NAME, ...parts);
}
