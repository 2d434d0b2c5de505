import { type Signal, signal } from '@preact/signals-react';
import { createIpcSignal } from './createIpcSignal';

/** A signal that all pages share, or a plain one where there is no main process to share it. */
export function createSharedSignal<T>(
  key: string,
  initialValue: T,
  read?: (value: T) => T,
): Signal<T> {
  return 'api' in globalThis ? createIpcSignal<T>(key, initialValue, read) : signal(initialValue);
}
