import type { PageTransport } from '../../../common/pageTransport';
import type { PageScriptSettings } from './installPageTransport';

/**
 * The page knows where its window stands as soon as the main process does. Chromium itself learns that
 * late, and takes the corner of the screen for the place of a window that is just appearing.
 */
export function followPlace(transport: PageTransport, { place }: PageScriptSettings): void {
  let { x, y } = place;
  transport.on('desktop:place', (newX, newY) => {
    x = newX as number;
    y = newY as number;
  });
  const readX = { get: () => x, configurable: true };
  const readY = { get: () => y, configurable: true };
  Object.defineProperties(window, {
    screenX: readX,
    screenLeft: readX,
    screenY: readY,
    screenTop: readY,
  });
}
