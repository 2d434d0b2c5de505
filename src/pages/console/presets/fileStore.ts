import type { Signal } from '@preact/signals-react';
import { dequal } from 'dequal';
import type { z } from 'zod';
import type { FileSyncValue } from '../../../common/fileSyncValue';
import { createSharedSignal } from '../../kit/createSharedSignal';
import { logger } from '../../kit/logger';

/** A JSON file of the user-data folder; without a name it has none yet. */
export type FileStore<Content> = Signal<
  Omit<FileSyncValue<Content>, 'saveFileName'> & { saveFileName?: string }
>;

interface FileOptions<Content> {
  saveFileName?: string;
  saveFilePath: string;
  /** Until the file has arrived, and for one that does not exist. */
  content: Content;
  /** The file may hold anything: of its content, the page gets what fits. */
  schema: z.ZodType<Content>;
}

export function createFileStore<Content>(
  key: string,
  { schema, ...file }: FileOptions<Content>,
): FileStore<Content> {
  return createSharedSignal(key, { ...file, isLoaded: false }, value => {
    const content = schema.parse(value.content);
    if (dequal(content, value.content)) return value;
    logger.warn(`[presets] "${value.saveFileName}" holds what makes no sense, which is left out`);
    return { ...value, content };
  });
}

/** Until the content of the file has arrived. */
export const isLoading = (store: FileStore<unknown>): boolean => store.value.isLoaded !== true;

/** Lets the file be read again. */
export function reload(store: FileStore<unknown>): void {
  store.value = { ...store.peek(), isLoaded: false };
}

export function setContent<Content>(store: FileStore<Content>, content: Content): void {
  store.value = { ...store.peek(), content };
}
