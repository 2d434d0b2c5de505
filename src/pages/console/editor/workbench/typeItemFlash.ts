import { signal } from '@preact/signals-react';

/** The key whose item in the open list is to flash; it waits until that item is shown. */
export const dezuderTypeItemFlashRequestSignal = signal<{ keyId: number } | null>(null);

export function triggerDezuderTypeItemFlash(keyId: number): void {
  dezuderTypeItemFlashRequestSignal.value = { keyId };
}
