import { isAbsolute, relative } from 'node:path';
import { setImmediate as nextTurn } from 'node:timers/promises';
import { type FileSyncValue, isFileSyncValue } from '../../common/fileSyncValue';
import { desktop, perDesktop } from '../../desktop/current';
import type { DesktopPage } from '../../desktop/desktop';
import { handleOneWay, handleRequest } from './bridge';
import { logger } from './logger';
import {
  getSignal,
  setSignalValue,
  subscribe,
  takeFirstSet,
  unsubscribe,
  unsubscribeFromAll,
} from './sharedValues';
import {
  openSignalFile,
  reloadDocument,
  type SignalFile,
  throttledWrite,
  writeAllChanges,
  writeChanges,
} from './signalFile';
import { updateStorageState } from './storageState';
import { joinUserDataPath } from './userData';

const RELOAD_MS = 2000;

/** The file that a key is bound to. */
const files = perDesktop(() => new Map<string, SignalFile>());
/** The value that each key would have if its file could be read. */
const unreadValues = perDesktop(() => new Map<string, FileSyncValue>());
/** The last set of each key that still waits for the disk. */
const unfinishedSets = perDesktop(() => new Map<string, Promise<unknown>>());

export function setupIpcSignals(): void {
  handleRequest('IpcSignalGet', (_page, key) => getForPage(String(key)));
  handleRequest('IpcSignalSet', (page, key, value) => setFromPage(page, String(key), value));
  handleRequest('IpcSignalSubscribe', (page, key) => subscribe(page, String(key)));
  handleOneWay('IpcSignalUnsubscribe', (page, key) => unsubscribe(page, String(key)));
  handleOneWay('IpcSignalCleanup', unsubscribeFromAll);
}

// For the main process

/** Reads the value from its file, which is created with `content` when there is none. */
export function loadFileSignal(
  key: string,
  {
    saveFileName,
    saveFilePath = '',
    content = {},
  }: Partial<FileSyncValue> & { saveFileName: string },
): Promise<FileSyncValue> {
  return updateFileSignal(key, { saveFileName, saveFilePath, content, isLoaded: false });
}

/** Saves the content of a value with `isLoaded`; answers the value that the key now has. */
export function updateFileSignal(key: string, value: FileSyncValue): Promise<FileSyncValue> {
  return afterEarlierSets(key, async () => {
    const current = (await handleFileSyncOnSet(key, value, false)) ?? value;
    setSignalValue(key, current);
    return current;
  });
}

/**
 * Changes a file on top of what pages have just changed in it, and tells them at once: what they change
 * next has this in it, too. Settles when the file holds it.
 */
export function changeFileSignal(
  key: string,
  value: FileSyncValue,
  change: (content: unknown) => unknown,
): Promise<void> {
  return afterEarlierSets(key, async () => {
    if (!files.has(key)) await handleFileSyncOnSet(key, { ...value, isLoaded: false }, false);
    const file = files.get(key) as SignalFile;
    file.document = change(file.document);
    setSignalValue(key, { ...value, content: file.document, isLoaded: true });
    await writeChanges(file);
  });
}

/** Before the process ends: changes that wait for their write are written now. */
export async function flushSignalFiles(): Promise<void> {
  while (unfinishedSets.size > 0) {
    await Promise.allSettled(unfinishedSets.values());
    // Who has waited for a set may go on with the next.
    await nextTurn();
  }
  await writeAllChanges();
}

// Pages

/** With what was set before, also while that waits for the disk. */
async function getForPage(key: string): Promise<unknown> {
  await unfinishedSets.get(key)?.catch(() => {});
  return getSignal(key)?.value;
}

async function setFromPage(page: DesktopPage, key: string, value: unknown): Promise<unknown> {
  const isInit = takeFirstSet(page, key);
  try {
    return await afterEarlierSets(key, () => storeFromPage(page, key, value, isInit));
  } catch (error) {
    // Pages do not wait for their sets, so only the log can tell.
    logger.error(`[signal-store] set of "${key}" failed:`, error);
    throw error;
  }
}

async function storeFromPage(
  page: DesktopPage,
  key: string,
  value: unknown,
  isInit: boolean,
): Promise<unknown> {
  const stored = getSignal(key);
  if (isInit && stored) {
    setSignalValue(key, stored.value);
    return stored.value;
  }
  const loaded = await handleFileSyncOnSet(key, value, isInit);
  setSignalValue(key, loaded ?? value, loaded ? undefined : page);
  return loaded ?? value;
}

/** Keeps the sets of one key in their order, also when an earlier one waits for the disk. */
function afterEarlierSets<T>(key: string, set: () => Promise<T>): Promise<T> {
  const earlier = unfinishedSets.get(key)?.catch(() => {});
  // A page takes the answer to its set for newer than all that it is told before: that of the
  // earlier set has to be out when pages hear of this one.
  const result = earlier?.then(() => nextTurn()).then(set) ?? set();
  unfinishedSets.set(key, result);
  const forget = () => {
    if (unfinishedSets.get(key) === result) unfinishedSets.delete(key);
  };
  result.then(forget, forget);
  return result;
}

/** Answers the value with the content of its file, or nothing when the value stands as sent. */
async function handleFileSyncOnSet(
  key: string,
  value: unknown,
  isInit: boolean,
): Promise<FileSyncValue | undefined> {
  unreadValues.delete(key);
  try {
    return isFileSyncValue(value) ? await syncWithFile(key, value, isInit) : undefined;
  } finally {
    updateStorageState({ isUnreadable: unreadValues.size > 0 });
  }
}

async function syncWithFile(
  key: string,
  value: FileSyncValue,
  isInit: boolean,
): Promise<FileSyncValue | undefined> {
  const path = resolveFilePath(value.saveFilePath ?? '', value.saveFileName);
  let file = files.get(key);
  if (file?.path !== path) {
    if (file) await writeChanges(file).catch(() => {});
    file = await openSignalFile(path, value.content).catch(error => {
      unreadValues.set(key, value);
      desktop.clock.setTimeout(() => loadUnread(key, value), RELOAD_MS);
      throw error;
    });
    files.set(key, file);
  } else if (value.isLoaded !== true) {
    await reloadDocument(file);
  } else if (!isInit) {
    throttledWrite(file, value.content);
    return undefined;
  }
  return { ...value, content: file.document, isLoaded: true };
}

/** Unless the key has got something else since. */
function loadUnread(key: string, value: FileSyncValue): void {
  afterEarlierSets(key, async () => {
    if (unreadValues.get(key) !== value) return;
    setSignalValue(key, await handleFileSyncOnSet(key, value, false));
  }).catch(() => {});
}

/** Pages choose folder and name, so both are checked. */
function resolveFilePath(folder: string, fileName: string): string {
  const path = joinUserDataPath(folder, `${fileName}.json`);
  const below = relative(joinUserDataPath(), path);
  if (/^\.\.[\\/]/.test(below) || isAbsolute(below)) {
    throw new Error(`Signal file outside the user-data folder: ${path}`);
  }
  return path;
}
