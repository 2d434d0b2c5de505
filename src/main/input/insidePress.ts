import type { Unsubscribe } from '../../desktop/desktop';
import { createListeners } from '../../desktop/listeners';
import { logger } from '../shell/logger';

// A press that began inside a picker while clicks passed through it belongs to that picker until it ends.

const insidePressLockedWindowIds = new Set<number>();
const listeners = createListeners<{
  lock: (windowId: number) => void;
  release: (windowId: number) => void;
}>();

export function isColorPickInsidePressLocked(windowId: number): boolean {
  return insidePressLockedWindowIds.has(windowId);
}

export function onColorPickInsidePressLock(listener: (windowId: number) => void): Unsubscribe {
  return listeners.on('lock', listener);
}

export function onColorPickInsidePressRelease(listener: (windowId: number) => void): Unsubscribe {
  return listeners.on('release', listener);
}

export function lockInsidePress(windowId: number): void {
  insidePressLockedWindowIds.add(windowId);
  listeners.emit('lock', windowId);
}

export function releaseInsidePressLocks(): void {
  if (insidePressLockedWindowIds.size === 0) return;
  const windowIds = [...insidePressLockedWindowIds];
  insidePressLockedWindowIds.clear();
  logger.info(`[color-pick] inside-press release windowIds=${windowIds.join(',')}`);
  for (const windowId of windowIds) listeners.emit('release', windowId);
}
