import { STORAGE_STATE_SIGNAL_KEY, type StorageState } from '../../common/storageState';
import { getSignal, setSignalValue } from './sharedValues';

const ALL_WELL: StorageState = { isUnreadable: false, isUnsaved: false };

/** Pages hear of it only when something is different now. */
export function updateStorageState(now: Partial<StorageState>): void {
  const before = (getSignal(STORAGE_STATE_SIGNAL_KEY)?.value ?? ALL_WELL) as StorageState;
  const after = { ...before, ...now };
  if (after.isUnreadable === before.isUnreadable && after.isUnsaved === before.isUnsaved) return;
  setSignalValue(STORAGE_STATE_SIGNAL_KEY, after);
}
