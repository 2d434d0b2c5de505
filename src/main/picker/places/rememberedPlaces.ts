import { isSamePoint, type Point, type Size } from '../../../common/geometry';
import type { ColorPickWindowConfig } from '../../../common/picker/windowRecords';
import type { MonitorLocations } from '../../../common/protocol/monitorLocations';
import { desktop } from '../../../desktop/current';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { getOwnSize } from '../window/ownPlace';
import {
  chosenForPresentDisplays,
  getResidentPosition,
  type PinnedPlace,
} from '../window/pinnedPlace';
import {
  type Monitor,
  rememberMonitorLocation,
  resolveMonitorAbsolutePosition,
} from './monitorLocations';

// The pinned place of a window comes from three sides: the device service remembers one for each number
// of displays, the configuration holds the last one, and the user may just have moved the window.

type ReportedPlace = PinnedPlace & Pick<ColorPickWindowConfig, 'locations'>;

function getMonitorBounds(): Monitor[] {
  const primaryId = desktop.displays.primary().id;
  return desktop.displays
    .all()
    .map(({ id, bounds }, index) => ({ index, isPrimary: id === primaryId, bounds }));
}

function pointDisplayId(point: Point | undefined): number | undefined {
  return point && desktop.displays.matching({ ...point, width: 1, height: 1 }).id;
}

export function isPositionOnAnotherDisplay(a: Point | undefined, b: Point | undefined): boolean {
  return !!a && !!b && pointDisplayId(a) !== pointDisplayId(b);
}

/** Remembered locations count alone, even when they lead nowhere. */
export function resolveIncomingPinnedPosition(
  record: ReportedPlace,
  preferredCount?: number,
  size?: Size,
): Point | undefined {
  const { locations } = record;
  if (!locations) return getResidentPosition(record);
  const monitors = getMonitorBounds();
  return resolveMonitorAbsolutePosition(locations, monitors, preferredCount, size);
}

/** The window's remembered place for the displays connected now. */
export function getRememberedPosition(entry: ColorPickWindowEntry): Point | undefined {
  return resolvePlaceOf(entry, entry.config);
}

/** Where a show wants a pinned window; with `preferStored` the window's own places stand in. */
export function resolveShowMonitorPosition(
  entry: ColorPickWindowEntry,
  incoming: ReportedPlace,
  preferStored: boolean,
): Point | undefined {
  if (!preferStored) return resolveIncomingPinnedPosition(incoming, entry.pin.monitorCount);
  return resolvePlaceOf(entry, incoming) ?? getRememberedPosition(entry);
}

/** Of a window that has its size already. */
function resolvePlaceOf(
  entry: ColorPickWindowEntry,
  { locations }: Pick<ReportedPlace, 'locations'>,
): Point | undefined {
  const { monitorCount } = entry.pin;
  return locations && resolveIncomingPinnedPosition({ locations }, monitorCount, getOwnSize(entry));
}

/** The place to adopt, or nothing when the window stays where it is. */
export function resolveReportedPinnedPosition(places: {
  live: Point | undefined;
  localPinned: Point | undefined;
  incoming: Point | undefined;
  uncommittedDrag: Point | undefined;
  preferRememberedLocation?: boolean;
}): Point | undefined {
  const { live, localPinned, incoming, uncommittedDrag } = places;
  if (places.preferRememberedLocation && incoming) return incoming;
  if (uncommittedDrag) return uncommittedDrag;
  return isSamePoint(live, localPinned) ? undefined : incoming;
}

/** The window stands elsewhere only because displays have changed: its remembered place stays. */
export function shouldKeepStoredMonitorLocation(entry: ColorPickWindowEntry): boolean {
  if (entry.pin.state) return true;
  if (entry.window.isDestroyed()) return false;
  const remembered = getRememberedPosition(entry);
  return isPositionOnAnotherDisplay(entry.window.getBounds(), remembered);
}

/** Remembers the pinned place for the displays connected now; answers all remembered places. */
export function syncColorPickLocationsFromPinnedPosition(
  entry: ColorPickWindowEntry,
): MonitorLocations {
  const { config } = entry;
  const position = getResidentPosition(config);
  const monitors = getMonitorBounds();
  if (!position || monitors.length === 0) return config.locations ?? {};
  const bounds = { ...position, ...getOwnSize(entry) };
  config.locations = rememberMonitorLocation(config.locations ?? {}, bounds, monitors);
  chosenForPresentDisplays(entry);
  return config.locations;
}
