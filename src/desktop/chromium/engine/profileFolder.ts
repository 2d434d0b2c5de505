import { mkdirSync, readdirSync, readlinkSync, rmdirSync, rmSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { isProcessRunning } from '../../isProcessRunning';

let count = 0;

/**
 * A new folder for one run of Chromium, which refuses to share its profile. It is named after this
 * process, so that the next program finds and removes what a killed one has left behind.
 */
export function createProfileFolder(userDataFolder: string): string {
  const all = join(userDataFolder, 'Chromium');
  mkdirSync(all, { recursive: true });
  for (const name of readdirSync(all)) {
    if (!isProcessRunning(Number.parseInt(name, 10))) removeProfileFolder(join(all, name));
  }
  count += 1;
  const folder = join(all, `${process.pid}-${count}`);
  removeProfileFolder(folder);
  mkdirSync(folder, { mode: 0o700 });
  return folder;
}

/** False when parts of Chromium are still writing there. */
export function removeProfileFolder(folder: string): boolean {
  removeSocket(folder);
  try {
    rmSync(folder, { recursive: true, force: true, maxRetries: 3, retryDelay: 20 });
    return true;
  } catch {
    return false;
  }
}

/** A killed Chromium leaves its socket in the folder for temporary files; the profile links to it. */
function removeSocket(profileFolder: string): void {
  try {
    const socket = readlinkSync(join(profileFolder, 'SingletonSocket'));
    for (const file of [socket, join(dirname(socket), 'SingletonCookie')]) rmSync(file);
    rmdirSync(dirname(socket));
  } catch {
    // It has ended by itself and taken the socket along.
  }
}
