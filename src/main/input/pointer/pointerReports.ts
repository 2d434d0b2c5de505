import { perDesktop } from '../../../desktop/current';

// What picker pages report about the pointer. The window system tells us nothing about a window that
// lets clicks through, while its page still knows what lies under the pointer.

const pointerHoverReported = perDesktop(() => new Set<number>());
const hover = perDesktop(() => ({ windowId: null as number | null }));
const pointerPressed = perDesktop(() => new Set<number>());

/** The window that most recently reported the pointer, until that same window takes it back. */
export function getCurrentColorPickPointerHoverWindowId(): number | null {
  return hover.windowId;
}

export function isColorPickPointerHoverReported(windowId: number): boolean {
  return pointerHoverReported.has(windowId);
}

export function setColorPickPointerHoverReported(windowId: number, reported: boolean): void {
  if (!reported) {
    clearColorPickPointerHoverReported(windowId);
    return;
  }
  pointerHoverReported.add(windowId);
  hover.windowId = windowId;
}

export function clearColorPickPointerHoverReported(windowId: number): void {
  pointerHoverReported.delete(windowId);
  if (hover.windowId === windowId) hover.windowId = null;
}

export function isColorPickPointerPressed(windowId: number): boolean {
  return pointerPressed.has(windowId);
}

export function setColorPickPointerPressed(windowId: number, pressed: boolean): void {
  if (pressed) pointerPressed.add(windowId);
  else pointerPressed.delete(windowId);
}

export function clearColorPickPointerPressed(windowId: number): void {
  pointerPressed.delete(windowId);
}
