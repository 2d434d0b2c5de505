import { isAbsolute, relative } from 'node:path';
import { setImmediate as nextTurn } from 'node:timers/promises';
import { type FileSyncValue, isFileSyncValue } from '../../common/fileSyncValue';
import { perDesktop } from '../../desktop/current';
import type { DesktopPage } from '../../desktop/desktop';
import { handleOneWay, handleRequest, sendToPage } from './bridge';
import { logger } from './logger';
import {
  logFailure,
  openSignalFile,
  reloadDocument,
  type SignalFile,
  throttledWrite,
  writeAllChanges,
  writeChanges,
} from './signalFile';
import { joinUserDataPath } from './userData';

/** The values that pages and the main process share, by key. */
const registry = perDesktop(() => new Map<string, { value: unknown }>());
const subscribers = perDesktop(() => new Map<string, Set<DesktopPage>>());
/**
 * Pages that have subscribed to a key and not written it since. Their first value is a question:
 * the stored value answers it.
 */
const pendingInitSenders = perDesktop(() => new Map<string, WeakSet<DesktopPage>>());
const pagesWithDestructionHook = new WeakSet<DesktopPage>();
/** The file that a key is bound to. */
const files = perDesktop(() => new Map<string, SignalFile>());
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

export function getSignal(key: string): { value: unknown } | undefined {
  return registry.get(key);
}

/** Tells every subscribed page; touches no file. */
export function setSignalValue(key: string, value: unknown): void {
  registry.set(key, { value });
  notifySubscribers(key, value);
}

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
  return registry.get(key)?.value;
}

async function setFromPage(page: DesktopPage, key: string, value: unknown): Promise<unknown> {
  const isInit = pendingInitSenders.get(key)?.delete(page) ?? false;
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
  const stored = registry.get(key);
  if (isInit && stored) {
    notifySubscribers(key, stored.value);
    return stored.value;
  }
  const loaded = await handleFileSyncOnSet(key, value, isInit);
  if (loaded) {
    setSignalValue(key, loaded);
    return loaded;
  }
  registry.set(key, { value });
  notifySubscribers(key, value, page);
  return value;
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
  if (!isFileSyncValue(value)) return undefined;
  const path = resolveFilePath(value.saveFilePath ?? '', value.saveFileName);

  let file = files.get(key);
  if (file?.path !== path) {
    if (file) await writeChanges(file).catch(logFailure);
    file = await openSignalFile(path, value.content);
    files.set(key, file);
  } else if (value.isLoaded !== true) {
    await reloadDocument(file);
  } else if (!isInit) {
    throttledWrite(file, value.content);
    return undefined;
  }
  return { ...value, content: file.document, isLoaded: true };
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

// Subscribers

function subscribe(page: DesktopPage, key: string): true {
  entryOf(subscribers, key, () => new Set()).add(page);
  entryOf(pendingInitSenders, key, () => new WeakSet()).add(page);
  if (!pagesWithDestructionHook.has(page)) {
    pagesWithDestructionHook.add(page);
    page.on('destroyed', () => unsubscribeFromAll(page));
  }
  return true;
}

function unsubscribe(page: DesktopPage, key: string): void {
  const pages = subscribers.get(key);
  pages?.delete(page);
  if (pages?.size === 0) subscribers.delete(key);
}

function unsubscribeFromAll(page: DesktopPage): void {
  for (const key of [...subscribers.keys()]) unsubscribe(page, key);
}

function notifySubscribers(key: string, value: unknown, leftOut?: DesktopPage): void {
  for (const page of [...(subscribers.get(key) ?? [])]) {
    if (page.isDestroyed()) unsubscribe(page, key);
    else if (page !== leftOut) sendToPage(page, 'IpcSignalUpdated', { key, value });
  }
}

function entryOf<T>(map: Map<string, T>, key: string, create: () => T): T {
  const entry = map.get(key) ?? create();
  map.set(key, entry);
  return entry;
}
