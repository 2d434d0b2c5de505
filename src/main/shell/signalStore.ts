import { isAbsolute, relative } from 'node:path';
import { setImmediate as nextTurn } from 'node:timers/promises';
import { type FileSyncValue, isFileSyncValue } from '../../common/fileSyncValue';
import { desktop, perDesktop } from '../../desktop/current';
import type { DesktopPage } from '../../desktop/desktop';
import { handleOneWay, handleRequest } from './bridge';
import { logger } from './logger';
import { mergeChanges } from './mergeChanges';
import {
  getSignal,
  setSignalValue,
  subscribe,
  takeFirstSet,
  unsubscribe,
  unsubscribeFromAll,
} from './sharedValues';
import {
  type ChangeReason,
  changeDocument,
  readSignalFile,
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
  handleRequest('IpcSignalSet', (page, key, value, before) =>
    setFromPage(page, String(key), value, before),
  );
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
  return afterEarlierSets(key, () => setValue(key, value));
}

/**
 * Changes a file on top of all that pages and other programs have just changed in it, and tells pages at
 * once: what they change next has this in it, too. Settles when the file holds it. While that cannot be, the
 * change waits, and is done anew to what the file holds then.
 */
export async function changeFileSignal(
  key: string,
  value: FileSyncValue,
  reason: ChangeReason,
  change: (content: unknown) => unknown,
): Promise<void> {
  const file = await afterEarlierSets(key, async () => {
    const read = await readFileOf(key, value);
    changeDocument(read, reason, change);
    tell(key, { ...value, content: read.document, isLoaded: true });
    return read;
  });
  await writeChanges(file);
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

async function setFromPage(
  page: DesktopPage,
  key: string,
  value: unknown,
  before: unknown,
): Promise<unknown> {
  const isInit = takeFirstSet(page, key);
  try {
    return await afterEarlierSets(key, () => storeFromPage(page, key, { value, before, isInit }));
  } catch (error) {
    // Pages do not wait for their sets, so only the log can tell.
    logger.error(`[signal-store] set of "${key}" failed:`, error);
    throw error;
  }
}

async function storeFromPage(
  page: DesktopPage,
  key: string,
  { value, before, isInit }: { value: unknown; before: unknown; isInit: boolean },
): Promise<unknown> {
  const stored = getSignal(key);
  if (isInit && stored) {
    setSignalValue(key, stored.value);
    return stored.value;
  }
  return setValue(key, withChangesOfOthers(key, value, before), page);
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

// Files

/** Answers the value that the key now has. Without `isLoaded`, and with another file, it is what the file holds. */
async function setValue<Value>(key: string, value: Value, sender?: DesktopPage): Promise<Value> {
  if (!isFileSyncValue(value)) return tell(key, value, sender);
  const known = files.get(key);
  if (value.isLoaded === true && known?.path === resolveFilePath(value)) {
    throttledWrite(known, value.content);
    return tell(key, value, sender);
  }
  const file = await readFileOf(key, value);
  tell(key, { ...value, content: file.document, isLoaded: true });
  // A new one, or one that got lost.
  await writeChanges(file).catch(() => {});
  // Others may have changed it meanwhile.
  return getSignal(key)?.value as Value;
}

/** Of those in a file, of which the page did not know yet when it made its own. */
function withChangesOfOthers(key: string, value: unknown, before: unknown): unknown {
  const file = files.get(key);
  const isOfFile = (part: unknown): part is FileSyncValue =>
    isFileSyncValue(part) && part.isLoaded === true && resolveFilePath(part) === file?.path;
  if (!file || !isOfFile(value) || !isOfFile(before)) return value;
  return { ...value, content: mergeChanges(before.content, value.content, file.document) };
}

/** Binds the key to the value's file. */
async function readFileOf(key: string, value: FileSyncValue): Promise<SignalFile> {
  const path = resolveFilePath(value);
  const before = files.get(key);
  if (before && before.path !== path) await writeChanges(before).catch(() => {});
  try {
    const file = await readSignalFile(path, value.content, tellKeysOf);
    files.set(key, file);
    return file;
  } catch (error) {
    setUnread(key, value);
    desktop.clock.setTimeout(() => loadUnread(key, value), RELOAD_MS);
    throw error;
  }
}

function tell<Value>(key: string, value: Value, sender?: DesktopPage): Value {
  setUnread(key, undefined);
  setSignalValue(key, value, sender);
  const file = files.get(key);
  if (file) tellKeysOf(file);
  return value;
}

/** Who shows the file under another key would undo the change with the next one. */
function tellKeysOf({ path, document }: SignalFile): void {
  for (const key of files.keys()) {
    const value = getSignal(key)?.value;
    if (!isFileSyncValue(value) || resolveFilePath(value) !== path) continue;
    if (value.content !== document) setSignalValue(key, { ...value, content: document });
  }
}

function setUnread(key: string, value: FileSyncValue | undefined): void {
  if (value) unreadValues.set(key, value);
  else unreadValues.delete(key);
  updateStorageState({ isUnreadable: unreadValues.size > 0 });
}

/** Unless the key has got something else since. */
function loadUnread(key: string, value: FileSyncValue): void {
  afterEarlierSets(key, async () => {
    if (unreadValues.get(key) === value) await setValue(key, value);
  }).catch(() => {});
}

/** Pages choose folder and name, so both are checked. */
function resolveFilePath({ saveFilePath = '', saveFileName }: FileSyncValue): string {
  const path = joinUserDataPath(saveFilePath, `${saveFileName}.json`);
  const below = relative(joinUserDataPath(), path);
  if (/^\.\.[\\/]/.test(below) || isAbsolute(below)) {
    throw new Error(`Signal file outside the user-data folder: ${path}`);
  }
  return path;
}
