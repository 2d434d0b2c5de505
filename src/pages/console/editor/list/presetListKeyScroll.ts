import { signal } from '@preact/signals-react';

/** The key whose row the list is to show. A new record for each request, so that none is missed. */
export const presetListKeyScrollRequestSignal = signal<{ keyId: number } | null>(null);

export function triggerPresetListKeyScrollIntoView(keyId: number): void {
  presetListKeyScrollRequestSignal.value = { keyId };
}
