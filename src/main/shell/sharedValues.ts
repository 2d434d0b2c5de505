import { perDesktop } from '../../desktop/current';
import type { DesktopPage } from '../../desktop/desktop';
import { sendToPage } from './bridge';

type SignalWatcher = (value: unknown, before: unknown) => void;

/** The values that pages and the main process share, by key. */
const registry = perDesktop(() => new Map<string, { value: unknown }>());
const subscribers = perDesktop(() => new Map<string, Set<DesktopPage>>());
/** What the main process itself does when a value is set, by key. */
const watchers = perDesktop(() => new Map<string, SignalWatcher>());
/**
 * Pages that have subscribed to a key and not written it since. Their first value is a question:
 * the stored value answers it.
 */
const pendingInitSenders = perDesktop(() => new Map<string, WeakSet<DesktopPage>>());
const pagesWithDestructionHook = new WeakSet<DesktopPage>();

export function getSignal(key: string): { value: unknown } | undefined {
  return registry.get(key);
}

export function watchSignal(key: string, watcher: SignalWatcher): void {
  watchers.set(key, watcher);
}

/** Tells every subscribed page but the one that is left out; touches no file. */
export function setSignalValue(key: string, value: unknown, leftOut?: DesktopPage): void {
  const before = getSignal(key)?.value;
  registry.set(key, { value });
  watchers.get(key)?.(value, before);
  for (const page of [...(subscribers.get(key) ?? [])]) {
    if (page.isDestroyed()) unsubscribe(page, key);
    else if (page !== leftOut) sendToPage(page, 'IpcSignalUpdated', { key, value });
  }
}

/** Whether this is the page's first set since it has subscribed. */
export function takeFirstSet(page: DesktopPage, key: string): boolean {
  return pendingInitSenders.get(key)?.delete(page) ?? false;
}

export function subscribe(page: DesktopPage, key: string): true {
  entryOf(subscribers, key, () => new Set()).add(page);
  entryOf(pendingInitSenders, key, () => new WeakSet()).add(page);
  if (!pagesWithDestructionHook.has(page)) {
    pagesWithDestructionHook.add(page);
    page.on('destroyed', () => unsubscribeFromAll(page));
  }
  return true;
}

export function unsubscribe(page: DesktopPage, key: string): void {
  const pages = subscribers.get(key);
  pages?.delete(page);
  if (pages?.size === 0) subscribers.delete(key);
}

export function unsubscribeFromAll(page: DesktopPage): void {
  for (const key of [...subscribers.keys()]) unsubscribe(page, key);
}

function entryOf<T>(map: Map<string, T>, key: string, create: () => T): T {
  const entry = map.get(key) ?? create();
  map.set(key, entry);
  return entry;
}
