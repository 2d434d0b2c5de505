import {
  getExtendedStyle,
  type Handle,
  setExtendedStyle,
  WS_EX_LAYERED,
  WS_EX_TRANSPARENT,
} from './systemLibraries';

/** As Electron does it. Only a change has to wait for the window's own thread. */
export function letClicksThrough(window: Handle): void {
  const style = getExtendedStyle(window);
  if (style & WS_EX_TRANSPARENT) return;
  setExtendedStyle(window, style | WS_EX_TRANSPARENT | WS_EX_LAYERED);
}

/** Whether the window is layered may have other reasons, which Electron knows. */
export function takeClicks(window: Handle): void {
  setExtendedStyle(window, getExtendedStyle(window) & ~WS_EX_TRANSPARENT);
}
