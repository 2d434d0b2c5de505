import { effect, type Signal, signal } from '@preact/signals-react';
import { dequal } from 'dequal';
import { isFileSyncValue } from '../../common/fileSyncValue';

const localSignals = new Map<string, Signal>();
/** What becomes of a value from the main process before the page uses it. */
const readers = new Map<string, (value: never) => unknown>();
/** The value last exchanged with the main process, in either direction. */
const lastRemoteValues = new Map<string, unknown>();
/** The newest set of each key while it waits for its answer. */
const openSets = new Map<string, { isCrossed: boolean }>();
const firstExchanges = new Map<string, Promise<void>>();
let isListening = false;

/**
 * A signal whose value the main process and all pages share. It holds the initial value until the
 * main process has answered; then a value that exists already takes its place.
 */
export function createIpcSignal<T>(
  key: string,
  initialValue: T,
  read?: (value: T) => T,
): Signal<T> {
  const existing = localSignals.get(key);
  if (existing) return existing;
  if (read) readers.set(key, read);

  listenForUpdates();
  const created = signal(initialValue, { name: key });
  localSignals.set(key, created);
  firstExchanges.set(key, subscribe(key, created));
  return created;
}

/** Once a value that existed before this page has taken the place of the initial one. */
export async function afterFirstExchange(key: string): Promise<void> {
  await firstExchanges.get(key);
}

async function subscribe(key: string, shared: Signal): Promise<void> {
  const isSubscribed = await api.ipcSignal.subscribe(key).catch(() => false);
  if (isSubscribed) {
    await forwardChanges(key, shared);
  } else {
    // The signal stays a local one; the next call for this key tries again.
    console.error(`Failed to subscribe to IPC signal: ${key}`);
    localSignals.delete(key);
  }
}

/** Ends with the first exchange; changes are forwarded from then on, too. */
function forwardChanges(key: string, shared: Signal): Promise<void> | undefined {
  // The main process takes the first value after a subscription as the question for the stored one.
  // It must go out even when an update has come in before, or the user's first edit would be it.
  let question: Promise<void> | undefined;
  effect(() => {
    const { value } = shared;
    const before = lastRemoteValues.get(key);
    if (question && dequal(value, before)) return;
    lastRemoteValues.set(key, value);
    // Others may change a file in the same moment.
    const exchange = isFileSyncValue(value) ? send(key, value, before) : send(key, value);
    question ??= exchange;
  });
  return question;
}

async function send(key: string, ...change: [value: unknown, before?: unknown]): Promise<void> {
  // What has crossed an earlier set is not known here yet either.
  const set = { isCrossed: openSets.get(key)?.isCrossed ?? false };
  openSets.set(key, set);
  const answer = await api.ipcSignal.set(key, ...change).then(
    stored => ({ stored }),
    // The main process logs a failed set; the page keeps its value.
    () => undefined,
  );
  if (openSets.get(key) !== set) return;
  openSets.delete(key);
  // The same value may be tried again, a file that could not be read for example.
  if (!answer) lastRemoteValues.delete(key);
  else if (set.isCrossed) receive(key, answer.stored);
}

function listenForUpdates(): void {
  if (isListening) return;
  isListening = true;
  api.ipcSignal.onUpdate((key, value) => {
    const openSet = openSets.get(key);
    // Updates that cross a set are older than it; its answer tells which value counts.
    if (openSet) openSet.isCrossed = true;
    else receive(key, value);
  });
}

function receive(key: string, received: unknown): void {
  const value = readers.get(key)?.(received as never) ?? received;
  lastRemoteValues.set(key, value);
  const shared = localSignals.get(key);
  if (shared && !dequal(shared.peek(), value)) shared.value = value;
}
