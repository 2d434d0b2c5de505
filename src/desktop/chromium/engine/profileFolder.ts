import {
  lstatSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readlinkSync,
  rmdirSync,
  rmSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { isProcessRunning } from '../../isProcessRunning';

/** The process that made a profile, and how many it had made: whatever else lies there is not ours. */
const PROFILE_NAME = /^(\d+)-\d+$/;
/** The same among the temporary files, each with an ending by chance. */
const TEMPORARY_PREFIX = 'morvane-chromium-';
const TEMPORARY_NAME = /^morvane-chromium-(\d+)-\w+$/;

let count = 0;

/**
 * A new folder for one run of Chromium, which refuses to share its profile. It is named after this
 * process, so that the next program finds and removes what a killed one has left behind.
 */
export function createProfileFolder(userDataFolder: string): string {
  try {
    removeAbandoned(tmpdir(), TEMPORARY_NAME);
  } catch {
    // Not everybody may see what lies there.
  }
  try {
    return createBesideOthers(join(userDataFolder, 'Chromium'));
  } catch {
    // Nothing in a profile has to last.
    count += 1;
    return mkdtempSync(join(tmpdir(), `${TEMPORARY_PREFIX}${process.pid}-`));
  }
}

function createBesideOthers(all: string): string {
  mkdirSync(all, { recursive: true });
  if (lstatSync(all).isSymbolicLink()) throw new Error(`${all} leads to a folder of the user's`);
  removeAbandoned(all, PROFILE_NAME);
  count += 1;
  const folder = join(all, `${process.pid}-${count}`);
  mkdirSync(folder, { mode: 0o700 });
  return folder;
}

function removeAbandoned(all: string, profileName: RegExp): void {
  for (const entry of readdirSync(all, { withFileTypes: true })) {
    const maker = Number(profileName.exec(entry.name)?.[1]);
    if (!maker || !entry.isDirectory()) continue;
    // An earlier process may have had our number.
    const isInUse = maker === process.pid ? count > 0 : isProcessRunning(maker);
    const folder = join(all, entry.name);
    // Others could exchange what lies in a folder of theirs while we remove it.
    if (!isInUse && lstatSync(folder).uid === process.getuid?.()) removeProfileFolder(folder);
  }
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
    const cookie = join(dirname(socket), 'SingletonCookie');
    if (!lstatSync(socket).isSocket() || !lstatSync(cookie).isSymbolicLink()) return;
    for (const file of [socket, cookie]) rmSync(file);
    rmdirSync(dirname(socket));
  } catch {
    // It has ended by itself and taken the socket along.
  }
}
