import type { Point, Rectangle } from '../../common/geometry';
import type { MonitorLocation, MonitorLocations } from '../../common/protocol/monitorLocations';

// A pinned window has one remembered place for each number of connected displays. The device service
// keeps these records between runs.

/** One connected display, in the window system's order. */
export interface ColorPickMonitor {
  index: number;
  isPrimary: boolean;
  /** The whole display, not its work area. */
  bounds: Rectangle;
}

/** As both coordinates of a place: nothing is remembered. */
export const UNSET_MONITOR_RELATIVE_COORD = -100000;

export function createUnsetMonitorLocation(monitorCount = 0): MonitorLocation {
  return {
    monitorCount,
    index: 0,
    isPrimary: true,
    relativeLoc: { x: UNSET_MONITOR_RELATIVE_COORD, y: UNSET_MONITOR_RELATIVE_COORD },
    extraFlag: 0,
  };
}

export function isUnsetMonitorRelativeLoc(relativeLoc: Point | undefined): boolean {
  return (
    !relativeLoc ||
    (relativeLoc.x === UNSET_MONITOR_RELATIVE_COORD &&
      relativeLoc.y === UNSET_MONITOR_RELATIVE_COORD)
  );
}

export function monitorLocationsKey(monitorCount: number): string {
  return String(monitorCount);
}

export function intersectionArea(a: Rectangle, b: Rectangle): number {
  const width = Math.min(a.x + a.width, b.x + b.width) - Math.max(a.x, b.x);
  const height = Math.min(a.y + a.height, b.y + b.height) - Math.max(a.y, b.y);
  return width > 0 && height > 0 ? width * height : 0;
}

/** The display that shows most of the rectangle; the first one when none shows more. */
export function getMonitorIndex(monitors: ColorPickMonitor[], rectangle: Rectangle): number {
  let best = { index: 0, area: 0 };
  for (const { index, bounds } of monitors) {
    const area = intersectionArea(bounds, rectangle);
    if (area > best.area) best = { index, area };
  }
  return best.index;
}

export function getPrimaryMonitorIndex(monitors: ColorPickMonitor[]): number {
  return Math.max(
    0,
    monitors.findIndex(monitor => monitor.isPrimary),
  );
}

export function getMonitorLocation(
  rectangle: Rectangle | undefined,
  monitors: ColorPickMonitor[],
  extraFlag = 0,
): MonitorLocation {
  const location = { ...createUnsetMonitorLocation(monitors.length), extraFlag };
  if (!rectangle) return location;
  const index = monitors.length > 1 ? getMonitorIndex(monitors, rectangle) : 0;
  const monitor = monitors[index];
  if (!monitor) return location;
  return {
    ...location,
    index,
    isPrimary: monitors.length === 1 || index === getPrimaryMonitorIndex(monitors),
    relativeLoc: { x: rectangle.x - monitor.bounds.x, y: rectangle.y - monitor.bounds.y },
  };
}

export function copyMonitorLocationOnto(
  source: MonitorLocation,
  target: MonitorLocation,
): MonitorLocation {
  return { ...source, relativeLoc: { ...source.relativeLoc }, isPrimary: target.isPrimary };
}

/** A place on the primary display holds for every number of displays whose place was there too. */
export function syncMainLocations(
  placed: MonitorLocation,
  locations: MonitorLocations,
): MonitorLocations {
  if (placed.monitorCount <= 1 || !placed.isPrimary) return locations;
  return Object.fromEntries(
    Object.entries(locations).map(([key, location]) => {
      if (!location.isPrimary) return [key, location];
      const monitorCount = monitorCountOfKey(key) ?? location.monitorCount;
      return [key, { ...copyMonitorLocationOnto(placed, location), monitorCount }];
    }),
  );
}

/** Maps from outside may hold other keys; they are kept and never chosen. */
function monitorCountOfKey(key: string): number | undefined {
  const count = Number(key);
  return Number.isInteger(count) && monitorLocationsKey(count) === key ? count : undefined;
}

export function rememberMonitorLocation(
  locations: MonitorLocations,
  rectangle: Rectangle,
  monitors: ColorPickMonitor[],
  extraFlag = 0,
): MonitorLocations {
  if (monitors.length === 0) return locations;
  const placed = getMonitorLocation(rectangle, monitors, extraFlag);
  return syncMainLocations(placed, withLocation(locations, placed));
}

function withLocation(locations: MonitorLocations, location: MonitorLocation): MonitorLocations {
  return { ...locations, [monitorLocationsKey(location.monitorCount)]: location };
}

export function clampMonitorIndex(index: number, count: number): number {
  return Math.max(0, Math.min(index, count - 1));
}

export function readLocation(
  locations: MonitorLocations,
  monitorCount: number,
): MonitorLocation | undefined {
  return locations[monitorLocationsKey(monitorCount)];
}

/** A place remembered on the primary display follows it through the list of displays. */
export function findMonitorForLocation(
  location: MonitorLocation,
  monitors: ColorPickMonitor[],
): ColorPickMonitor | undefined {
  const atIndex = monitors[clampMonitorIndex(location.index, monitors.length)];
  if (!atIndex || atIndex.isPrimary === location.isPrimary) return atIndex;
  const alike = monitors.filter(monitor => monitor.isPrimary === location.isPrimary);
  return alike.length === 1 ? alike[0] : atIndex;
}

/** The number of displays whose place is borrowed when the present number has none. */
export function fallbackMonitorCount(
  locations: MonitorLocations,
  currentCount: number,
  preferredCount?: number,
): number | undefined {
  if (preferredCount !== undefined && preferredCount !== currentCount) return preferredCount;
  const counts = Object.keys(locations)
    .map(monitorCountOfKey)
    .filter(count => count !== undefined && count !== currentCount) as number[];
  return counts.length > 0 ? Math.max(...counts) : undefined;
}

export function resolveMonitorLocation(
  locations: MonitorLocations,
  monitors: ColorPickMonitor[],
  preferredCount?: number,
): { location: MonitorLocation; locations: MonitorLocations } | undefined {
  const monitorCount = monitors.length;
  if (monitorCount === 0) return undefined;

  const stored = readLocation(locations, monitorCount);
  if (stored) {
    const index = clampMonitorIndex(stored.index, monitorCount);
    if (index === stored.index) return { location: stored, locations };
    const location = { ...stored, index, monitorCount };
    return { location, locations: withLocation(locations, location) };
  }

  const location = createUnsetMonitorLocation(monitorCount);
  const fallbackCount = fallbackMonitorCount(locations, monitorCount, preferredCount);
  const borrowed = fallbackCount === undefined ? undefined : readLocation(locations, fallbackCount);
  if (borrowed && borrowed.index < monitorCount) {
    location.index = clampMonitorIndex(borrowed.index, monitorCount);
    location.relativeLoc = { ...borrowed.relativeLoc };
  }
  return { location, locations: withLocation(locations, location) };
}

/** Where the window stood, for the displays connected now; not rounded and not kept in view. */
export function resolveMonitorAbsolutePosition(
  locations: MonitorLocations,
  monitors: ColorPickMonitor[],
  preferredCount?: number,
): { position: Point; locations: MonitorLocations } | undefined {
  const resolved = resolveMonitorLocation(locations, monitors, preferredCount);
  if (!resolved || isUnsetMonitorRelativeLoc(resolved.location.relativeLoc)) return undefined;
  const monitor = findMonitorForLocation(resolved.location, monitors);
  if (!monitor) return undefined;
  const { relativeLoc } = resolved.location;
  return {
    position: { x: monitor.bounds.x + relativeLoc.x, y: monitor.bounds.y + relativeLoc.y },
    locations: resolved.locations,
  };
}
