import { computed, type ReadonlySignal } from '@preact/signals-react';
import { useMemo } from 'react';

/**
 * Follows one value of a key: `useKeyValue(getSpeedLevel, keyId)`. A component that read it from the
 * preset itself would be drawn again with every change of any key.
 */
export function useKeyValue<T>(read: (keyId: number) => T, keyId: number): ReadonlySignal<T> {
  return useMemo(() => computed(() => read(keyId)), [read, keyId]);
}
