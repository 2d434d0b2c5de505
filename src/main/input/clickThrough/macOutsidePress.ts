import { desktop } from '../../../desktop/current';
import type { Unsubscribe } from '../../../desktop/desktop';
import { createListeners } from '../../../desktop/listeners';

// macOS gives a whole press to the window that it began in. While a press that began outside every
// picker lasts, no picker may start to take the mouse. Elsewhere the mark is never set.

let macOutsidePressDeferUnlock = false;
const listeners = createListeners<{ release: () => void }>();

export function isColorPickMacOutsidePressDeferUnlock(): boolean {
  return macOutsidePressDeferUnlock;
}

export function setColorPickMacOutsidePressDeferUnlock(outside: boolean): void {
  macOutsidePressDeferUnlock = outside && desktop.os === 'darwin';
}

export function onColorPickMacOutsidePressRelease(listener: () => void): Unsubscribe {
  return listeners.on('release', listener);
}

export function endMacOutsidePress(): void {
  if (!macOutsidePressDeferUnlock) return;
  macOutsidePressDeferUnlock = false;
  listeners.emit('release');
}
