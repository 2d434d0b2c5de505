import { clamp } from '../../common/color/clamp';
import type { Rectangle, Size } from '../../common/geometry';
import { desktop } from '../../desktop/current';
import { attachPortalWindowTracking } from '../portal/portalTracking';
import { getPortalWindowOpenHandlerResponse } from '../portal/portalWindowOptions';
import { reloadWhenLost } from '../shell/reloadWhenLost';

const SIZE: Size = { width: 1440, height: 900 };
const SMALLEST_SIZE: Size = { width: 1080, height: 680 };

/** The window in which the user decides what the controller's keys do; it comes up with its first picture. */
export function openConsole(): void {
  const { displays, windows } = desktop;
  const window = windows.create({
    ...fitIntoArea(displays.primary().workArea),
    show: false,
    frame: false,
  });
  /** No part of it is out of reach, whatever has become of its display. */
  const stayInside = () => {
    if (window.isDestroyed()) return;
    const { workArea } = displays.matching(window.getBounds());
    window.setMinimumSize(smallestSizeIn(workArea));
    // The window system sees to one that fills the display.
    if (!window.isMaximized()) window.setBounds(fitIntoArea(workArea, window.getBounds()));
  };
  stayInside();
  const stops = (['removed', 'changed'] as const).map(event => displays.on(event, stayInside));
  window.on('closed', () => {
    for (const stop of stops) stop();
  });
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

function smallestSizeIn({ width, height }: Size): Size {
  return {
    width: Math.min(SMALLEST_SIZE.width, width),
    height: Math.min(SMALLEST_SIZE.height, height),
  };
}

/** As near to the wanted place and size as the area lets it; without one, in the middle. */
export function fitIntoArea(area: Rectangle, wanted?: Rectangle): Rectangle {
  const smallest = smallestSizeIn(area);
  const width = clamp(wanted?.width ?? SIZE.width, smallest.width, area.width);
  const height = clamp(wanted?.height ?? SIZE.height, smallest.height, area.height);
  const [spareX, spareY] = [area.width - width, area.height - height];
  return {
    x: clamp(wanted?.x ?? area.x + Math.round(spareX / 2), area.x, area.x + spareX),
    y: clamp(wanted?.y ?? area.y + Math.round(spareY / 2), area.y, area.y + spareY),
    width,
    height,
  };
}
