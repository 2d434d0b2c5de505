import { desktop, perDesktop } from '../../../desktop/current';
import type { Unsubscribe } from '../../../desktop/desktop';
import { createListeners } from '../../../desktop/listeners';

// macOS gives a whole press to the window that it began in. While a press that began outside every
// picker lasts, no picker may start to take the mouse. Elsewhere the mark is never set.

const press = perDesktop(() => ({ isOutside: false }));
const listeners = perDesktop(() => createListeners<{ release: () => void }>());

export function isColorPickMacOutsidePressDeferUnlock(): boolean {
  return press.isOutside;
}

export function setColorPickMacOutsidePressDeferUnlock(outside: boolean): void {
  press.isOutside = outside && desktop.os === 'darwin';
}

export function onColorPickMacOutsidePressRelease(listener: () => void): Unsubscribe {
  return listeners.on('release', listener);
}

export function endMacOutsidePress(): void {
  if (!press.isOutside) return;
  press.isOutside = false;
  listeners.emit('release');
}
