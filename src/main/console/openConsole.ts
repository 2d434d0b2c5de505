import type { Rectangle, Size } from '../../common/geometry';
import { desktop } from '../../desktop/current';
import { attachPortalWindowTracking } from '../portal/portalTracking';
import { getPortalWindowOpenHandlerResponse } from '../portal/portalWindowOptions';
import { reloadWhenLost } from '../shell/reloadWhenLost';

const SIZE: Size = { width: 1440, height: 900 };
const SMALLEST_SIZE: Size = { width: 1080, height: 680 };

/** The window in which the user decides what the controller's keys do; it comes up with its first picture. */
export function openConsole(): void {
  const window = desktop.windows.create({
    ...fitIntoScreen(desktop.displays.primary().workArea),
    show: false,
    frame: false,
  });
  window.setMinimumSize(SMALLEST_SIZE);
  const { page } = window;
  attachPortalWindowTracking(window);
  page.setWindowOpenHandler(getPortalWindowOpenHandlerResponse);
  page.on('loaded', () => {
    if (!window.isDestroyed() && !window.isVisible()) window.show();
  });
  reloadWhenLost(
    page,
    () => '[console]',
    () => window.close(),
  );
  page.load({ page: 'console' });
}

/** In the middle, and never so small that the page would be cut. */
export function fitIntoScreen({ x, y, width, height }: Rectangle): Rectangle {
  const fitted = {
    width: Math.max(SMALLEST_SIZE.width, Math.min(SIZE.width, width)),
    height: Math.max(SMALLEST_SIZE.height, Math.min(SIZE.height, height)),
  };
  return {
    x: x + Math.max(0, Math.round((width - fitted.width) / 2)),
    y: y + Math.max(0, Math.round((height - fitted.height) / 2)),
    ...fitted,
  };
}
