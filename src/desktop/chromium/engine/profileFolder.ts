import { mkdirSync, readdirSync, rmSync } from 'node:fs';
import { join } from 'node:path';

let count = 0;

/**
 * A new folder for one run of Chromium, which refuses to share its profile. It is named after this
 * process, so that the next program finds and removes what a killed one has left behind.
 */
export function createProfileFolder(userDataFolder: string): string {
  const all = join(userDataFolder, 'Chromium');
  mkdirSync(all, { recursive: true });
  for (const name of readdirSync(all)) {
    if (!isRunning(Number.parseInt(name, 10))) removeProfileFolder(join(all, name));
  }
  count += 1;
  const folder = join(all, `${process.pid}-${count}`);
  removeProfileFolder(folder);
  mkdirSync(folder);
  return folder;
}

/** Chromium may still be writing while it ends; what stays is removed at the next start. */
export function removeProfileFolder(folder: string): void {
  try {
    rmSync(folder, { recursive: true, force: true, maxRetries: 3, retryDelay: 20 });
  } catch {
    // As said above.
  }
}

function isRunning(processId: number): boolean {
  try {
    process.kill(processId, 0);
    return true;
  } catch (error) {
    return (error as NodeJS.ErrnoException).code === 'EPERM';
  }
}
