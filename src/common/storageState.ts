/** How the program fares with its files, as far as users should know. */
export interface StorageState {
  /** Something is missing because its file cannot be read. */
  isUnreadable: boolean;
  /** Changes wait that could not be written. */
  isUnsaved: boolean;
}

export const STORAGE_STATE_SIGNAL_KEY = 'store.storage-state';
/** True until the user has been told that a damaged file was replaced. */
export const DAMAGED_FILE_SIGNAL_KEY = 'store.damaged-file';
