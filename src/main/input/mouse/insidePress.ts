import type { Point } from '../../../common/geometry';
import { perDesktop } from '../../../desktop/current';
import type { Unsubscribe } from '../../../desktop/desktop';
import { createListeners } from '../../../desktop/listeners';
import { isCursorInVisibleWindow } from '../../../desktop/visibleWindows';
import { colorPickWindows } from '../../registry/pickers';
import { logger } from '../../shell/logger';
import { isCursorInColorPickGuidePortal } from '../pointer/cursorAreas';

const listeners = perDesktop(() =>
  createListeners<{
    lock: (windowId: number) => void;
    release: (windowId: number) => void;
    windowPressRelease: (windowId: number) => void;
  }>(),
);

// A press that began inside a picker which would not have got it belongs to that picker until it ends.

const insidePressLockedWindowIds = perDesktop(() => new Set<number>());

export function isColorPickInsidePressLocked(windowId: number): boolean {
  return insidePressLockedWindowIds.has(windowId);
}

export function getInsidePressLockedWindowIds(): number[] {
  return [...insidePressLockedWindowIds];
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
  const windowIds = getInsidePressLockedWindowIds();
  insidePressLockedWindowIds.clear();
  logger.info(`[color-pick] inside-press release windowIds=${windowIds.join(',')}`);
  for (const windowId of windowIds) listeners.emit('release', windowId);
}

// What the user does with a press on a picker, dragging a colour for example, needs the picker to stay.

const pressed = perDesktop(() => ({ windowIds: [] as readonly number[] }));

export function isColorPickPressed(windowId: number): boolean {
  return pressed.windowIds.includes(windowId);
}

/** With no window, the press has ended. */
export function setPressedColorPicks(windowIds: readonly number[]): void {
  pressed.windowIds = windowIds;
}

// Any press over a picker's window, clear parts included, or over its guide.

const windowPressWindowIds = perDesktop(() => new Set<number>());

export function onColorPickWindowPressRelease(listener: (windowId: number) => void): Unsubscribe {
  return listeners.on('windowPressRelease', listener);
}

export function noteWindowPresses(point: Point): void {
  for (const { window, windowId } of colorPickWindows.values()) {
    const isPressed =
      isCursorInVisibleWindow(window, point) || isCursorInColorPickGuidePortal(window, point);
    if (isPressed) windowPressWindowIds.add(windowId);
  }
}

export function releaseWindowPresses(): void {
  const windowIds = [...windowPressWindowIds];
  windowPressWindowIds.clear();
  for (const windowId of windowIds) listeners.emit('windowPressRelease', windowId);
}
