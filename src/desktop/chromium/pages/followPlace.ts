import type { Rectangle } from '../../../common/geometry';
import type { PageTransport } from '../../../common/pageTransport';
import type { PageScriptSettings } from './installPageTransport';

/**
 * The page knows where its window stands, and on which display, as soon as the main process does. Chromium
 * itself learns that late, and takes the corner of the screen for the place of a window that is just
 * appearing.
 */
export function followPlace(
  transport: PageTransport,
  { place, freeArea }: PageScriptSettings,
): void {
  let { x, y } = place;
  let area = freeArea;
  transport.on('desktop:place', (newX, newY) => {
    x = newX as number;
    y = newY as number;
  });
  transport.on('desktop:free-area', newArea => {
    area = newArea as Rectangle;
  });
  const follow = (read: () => number) => ({ get: read, configurable: true });
  Object.defineProperties(window, {
    screenX: follow(() => x),
    screenLeft: follow(() => x),
    screenY: follow(() => y),
    screenTop: follow(() => y),
  });
  Object.defineProperties(screen, {
    availLeft: follow(() => area.x),
    availTop: follow(() => area.y),
    availWidth: follow(() => area.width),
    availHeight: follow(() => area.height),
  });
}
