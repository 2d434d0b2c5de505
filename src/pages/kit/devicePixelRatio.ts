import { signal } from '@preact/signals-react';

/** Device pixels per CSS pixel. */
function readDevicePixelRatio(): number {
  return globalThis.devicePixelRatio > 0 ? globalThis.devicePixelRatio : 1;
}

/** Follows the window to displays of another scale. */
export const devicePixelRatio = signal(readDevicePixelRatio());

function followDisplay(): void {
  devicePixelRatio.value = readDevicePixelRatio();
  // A query can only tell that its own ratio no longer holds, so each ratio needs a new one.
  const query = globalThis.matchMedia?.(`(resolution: ${devicePixelRatio.value}dppx)`);
  query?.addEventListener('change', followDisplay, { once: true });
}

followDisplay();

/** Draws its component again when the window comes to a display of another scale. */
export function useDevicePixelRatio(): number {
  return devicePixelRatio.value;
}
