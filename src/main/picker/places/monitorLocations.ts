import type { Point, Rectangle, Size } from '../../../common/geometry';
import type { MonitorLocation, MonitorLocations } from '../../../common/protocol/monitorLocations';
import { sharedArea } from '../../../desktop/displayAt';
import { clampInside } from '../window/keepInView';

// A pinned window has one remembered place for each number of connected displays. The device service
// keeps these records between runs.

/** One connected display, in the window system's order. */
export interface Monitor {
  index: number;
  isPrimary: boolean;
  /** The whole display, not its work area. */
  bounds: Rectangle;
}

/** As both coordinates of a place: nothing is remembered. */
const UNSET_MONITOR_RELATIVE_COORD = -100000;

/** The given places with the one where the window stands now. */
export function rememberMonitorLocation(
  locations: MonitorLocations,
  window: Rectangle,
  monitors: Monitor[],
): MonitorLocations {
  const monitor = monitors[getMonitorIndex(monitors, window)];
  if (!monitor) return locations;
  const { index, isPrimary, bounds } = monitor;
  const monitorCount = monitors.length;
  const relativeLoc = { x: window.x - bounds.x, y: window.y - bounds.y };
  const placed = { monitorCount, index, isPrimary, relativeLoc, extraFlag: 0 };
  const remembered = { ...locations, [monitorCount]: placed };
  return isPrimary && monitorCount > 1 ? syncMainLocations(placed, remembered) : remembered;
}

/** The display that shows most of the window; the first one when none shows more. */
function getMonitorIndex(monitors: Monitor[], window: Rectangle): number {
  const areas = monitors.map(({ bounds }) => sharedArea(bounds, window));
  return Math.max(0, areas.indexOf(Math.max(...areas)));
}

/** A place on the primary display holds for every number of displays whose place was there too. */
function syncMainLocations(placed: MonitorLocation, locations: MonitorLocations): MonitorLocations {
  return Object.fromEntries(
    Object.entries(locations).map(([key, location]) => {
      const monitorCount = monitorCountOf(key) ?? location.monitorCount;
      return [key, location.isPrimary ? { ...placed, monitorCount } : location];
    }),
  );
}

/** Maps from outside may hold other keys; they are kept and never chosen. */
function monitorCountOf(key: string): number | undefined {
  return /^\d+$/.test(key) ? Number(key) : undefined;
}

/**
 * Where the window stood with this number of displays, else with `preferredCount`, else with the most.
 * Not rounded, and not kept in view. Given the window's size, it stays on its display when that has become
 * smaller and another one lies there now.
 */
export function resolveMonitorAbsolutePosition(
  locations: MonitorLocations,
  monitors: Monitor[],
  preferredCount?: number,
  size?: Size,
): Point | undefined {
  const location =
    locations[monitors.length] ?? borrowMonitorLocation(locations, monitors.length, preferredCount);
  const monitor = location && findMonitorForLocation(location, monitors);
  if (!monitor) return undefined;
  const { x, y } = location.relativeLoc;
  if (x === UNSET_MONITOR_RELATIVE_COORD && y === UNSET_MONITOR_RELATIVE_COORD) return undefined;
  const place = { x: monitor.bounds.x + x, y: monitor.bounds.y + y };
  if (!size) return place;
  const window = { ...place, ...size };
  const shownBy = ({ bounds }: Monitor) => sharedArea(bounds, window);
  const isElsewhere = monitors.some(other => shownBy(other) > shownBy(monitor));
  return isElsewhere ? clampInside(window, monitor.bounds) : place;
}

/** The place of another number of displays, if its display exists; it counts as the primary one. */
function borrowMonitorLocation(
  locations: MonitorLocations,
  monitorCount: number,
  preferredCount: number | undefined,
): MonitorLocation | undefined {
  const lender =
    preferredCount !== undefined && preferredCount !== monitorCount
      ? preferredCount
      : Math.max(...Object.keys(locations).map(key => monitorCountOf(key) ?? 0));
  const location = locations[lender];
  return location && location.index < monitorCount ? { ...location, isPrimary: true } : undefined;
}

/** A place on the primary display follows it through the list; a display that is gone counts as the last. */
function findMonitorForLocation(
  { index, isPrimary }: MonitorLocation,
  monitors: Monitor[],
): Monitor | undefined {
  const atIndex = monitors[Math.max(0, Math.min(index, monitors.length - 1))];
  if (atIndex?.isPrimary === isPrimary) return atIndex;
  const alike = monitors.filter(monitor => monitor.isPrimary === isPrimary);
  return alike.length === 1 ? alike[0] : atIndex;
}
