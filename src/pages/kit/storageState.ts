import { STORAGE_STATE_SIGNAL_KEY, type StorageState } from '../../common/storageState';
import { createSharedSignal } from './createSharedSignal';

/** The main process keeps it up to date. */
export const storageState = createSharedSignal<StorageState>(STORAGE_STATE_SIGNAL_KEY, {
  isUnreadable: false,
  isUnsaved: false,
});
