import type { Signal } from '@preact/signals-react';
import type { FileSyncValue } from '../../../common/fileSyncValue';
import { createSharedSignal } from '../../kit/createSharedSignal';

/** A JSON file of the user-data folder; without a name it has none yet. */
export type FileStore<Content> = Signal<
  Omit<FileSyncValue<Content>, 'saveFileName'> & { saveFileName?: string }
>;

export function createFileStore<Content>(
  key: string,
  file: { saveFileName?: string; saveFilePath: string; content: Content },
): FileStore<Content> {
  return createSharedSignal(key, { ...file, isLoaded: false });
}

/** Until the content of the file has arrived. */
export const isLoading = (store: FileStore<unknown>): boolean => store.value.isLoaded !== true;

/** Damaged files may hold anything: what is no list counts as an empty one. */
export function getList<Item>(store: FileStore<Item[]>): Item[] {
  const { content } = store.value;
  return Array.isArray(content) ? content : [];
}

/** Lets the file be read again. */
export function reload(store: FileStore<unknown>): void {
  store.value = { ...store.peek(), isLoaded: false };
}

export function setContent<Content>(store: FileStore<Content>, content: Content): void {
  store.value = { ...store.peek(), content };
}
