import { effect, type Signal, signal } from '@preact/signals-react';
import { dequal } from 'dequal';
import { isFileSyncValue } from '../../common/fileSyncValue';
import { mergeChanges } from '../../common/mergeChanges';

/** While the main process has not answered all sets of a key. */
interface OpenSets {
  count: number;
  /** The value on which both sides have agreed last. */
  agreed: unknown;
  /** That value with what others have changed since, of which our sets know nothing. */
  crossing?: unknown;
}

const localSignals = new Map<string, Signal>();
/** What becomes of a value from the main process before the page uses it. */
const readers = new Map<string, (value: never) => unknown>();
/** The value last exchanged with the main process, in either direction. */
const lastRemoteValues = new Map<string, unknown>();
const openSets = new Map<string, OpenSets>();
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
    const agreed = lastRemoteValues.get(key);
    if (question && dequal(value, agreed)) return;
    lastRemoteValues.set(key, value);
    const exchange = send(key, value, agreed);
    question ??= exchange;
  });
  return question;
}

async function send(key: string, value: unknown, agreed: unknown): Promise<void> {
  const sets = openSets.get(key) ?? { count: 0, agreed };
  openSets.set(key, sets);
  sets.count += 1;
  const answer = await api.ipcSignal.set(key, value).then(
    stored => ({ stored: read(key, stored) }),
    // The main process logs a failed set; the page keeps its value.
    () => undefined,
  );
  sets.count -= 1;
  const isCrossed = 'crossing' in sets;
  if (answer) {
    if (isCrossed) sets.crossing = mergeFileChanges(sets.agreed, answer.stored, sets.crossing);
    sets.agreed = answer.stored;
  }
  if (sets.count > 0) return;
  openSets.delete(key);
  // The same value may be tried again, a file that could not be read for example.
  if (!answer) lastRemoteValues.delete(key);
  else if (isCrossed) {
    lastRemoteValues.set(key, answer.stored);
    // What is new in it goes out like an edit.
    show(key, sets.crossing);
  }
}

/**
 * The main process takes a set as a whole, and with it what others had changed in the same file just before
 * would be lost. Of all other values, the newest counts.
 */
function mergeFileChanges(before: unknown, after: unknown, present: unknown): unknown {
  const files = [before, after, present];
  if (!files.every(isFileSyncValue) || !isFileSyncValue(after)) return after;
  const [old, , other] = files;
  const isSameFile = files.every(
    file => file.isLoaded === true && file.saveFileName === after.saveFileName,
  );
  if (!isSameFile) return after;
  return { ...after, content: mergeChanges(old?.content, after.content, other?.content) };
}

function listenForUpdates(): void {
  if (isListening) return;
  isListening = true;
  api.ipcSignal.onUpdate((key, value) => {
    const received = read(key, value);
    const sets = openSets.get(key);
    // Updates that cross a set are older than it; its answer tells which value counts.
    if (sets) {
      const isFirst = !('crossing' in sets);
      sets.crossing = isFirst ? received : mergeFileChanges(sets.agreed, received, sets.crossing);
    } else {
      lastRemoteValues.set(key, received);
      show(key, received);
    }
  });
}

function read(key: string, received: unknown): unknown {
  return readers.get(key)?.(received as never) ?? received;
}

function show(key: string, value: unknown): void {
  const shared = localSignals.get(key);
  if (shared && !dequal(shared.peek(), value)) shared.value = value;
}
