import { type Point, type Rectangle, roundPoint } from '../../../common/geometry';
import type { ColorPickWindowConfig } from '../../../common/picker/windowRecords';
import { desktop } from '../../../desktop/current';
import { isConfiguredPositionVisible } from './keepInView';
import { getRuntimeSize, isResidentActive } from './lookups';
import type { ColorPickWindowEntry } from './registry';

export type PinnedPlace = Pick<ColorPickWindowConfig, 'residentX' | 'residentY'>;

/** The pinned place that a record names, or nothing when it names none. */
export function getResidentPosition(record: PinnedPlace): Point | undefined {
  const { residentX, residentY } = record;
  if (!Number.isFinite(residentX) || !Number.isFinite(residentY)) return undefined;
  return roundPoint({ x: residentX as number, y: residentY as number });
}

/** A resident window at the very corner of the screen has not been placed yet. */
export function isUnsetResidentPosition({ x, y }: Point): boolean {
  return x === 0 && y === 0;
}

/** The given place, else the configured one, as far as the window may be pinned there. */
export function resolveResidentPinnedPosition(
  entry: ColorPickWindowEntry,
  position?: Point | null,
): Point | null {
  const pinned = position ?? getResidentPosition(entry.config);
  if (!pinned || !isResidentActive(entry)) return null;
  const isUnset = entry.windowMode === 'resident' && isUnsetResidentPosition(pinned);
  return isUnset ? null : pinned;
}

/** Where a pinned window belongs; where it stands, while no display shows that place. */
export function getPinnedPosition(entry: ColorPickWindowEntry): Point | null {
  const position = resolveResidentPinnedPosition(entry);
  if (!position || entry.window.isDestroyed()) return position;
  const isOutOfReach =
    entry.displayRestorePosition !== undefined || !isPlaceVisible(entry, position);
  if (!isOutOfReach) return position;
  const { x, y } = entry.window.getBounds();
  return { x, y };
}

/** A new place that holds from now on: no display change has to be undone any more. */
export function commitPinnedPlace(entry: ColorPickWindowEntry, position: Point): void {
  entry.displayRestorePosition = undefined;
  entry.preferStoredMonitorLocation = undefined;
  writePinnedPlace(entry, position);
}

export function writePinnedPlace(entry: ColorPickWindowEntry, { x, y }: Point): void {
  entry.config.residentX = x;
  entry.config.residentY = y;
}

/** Some display shows at least a part of the window when it stands there. */
export function isPlaceVisible(entry: ColorPickWindowEntry, position: Point): boolean {
  return isConfiguredPositionVisible({
    position,
    size: getRuntimeSize(entry),
    screens: getWorkAreas(),
  });
}

export function getWorkAreas(): Rectangle[] {
  return desktop.displays.all().map(display => display.workArea);
}
