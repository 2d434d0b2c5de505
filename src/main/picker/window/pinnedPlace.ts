import { type Point, type Rectangle, roundPoint } from '../../../common/geometry';
import type { ColorPickWindowConfig } from '../../../common/picker/windowRecords';
import { desktop } from '../../../desktop/current';
import { isColorPickConfiguredPositionVisible } from './keepInView';
import { getColorPickWindowRuntimeSize, isColorPickWindowResidentActive } from './lookups';
import type { ColorPickWindowEntry } from './registry';

export type PinnedPlace = Pick<ColorPickWindowConfig, 'residentX' | 'residentY'>;

/** The pinned place that a record names, or nothing when it names none. */
export function getColorPickResidentPosition(record: PinnedPlace): Point | undefined {
  const { residentX, residentY } = record;
  if (!Number.isFinite(residentX) || !Number.isFinite(residentY)) return undefined;
  return roundPoint({ x: residentX as number, y: residentY as number });
}

/** A resident window at the very corner of the screen has not been placed yet. */
export function isColorPickUnsetResidentPosition({ x, y }: Point): boolean {
  return x === 0 && y === 0;
}

/** The given place, else the configured one, as far as the window may be pinned there. */
export function resolveColorPickResidentPinnedPosition(
  entry: ColorPickWindowEntry,
  position?: Point | null,
): Point | null {
  const pinned = position ?? getColorPickResidentPosition(entry.config);
  if (!pinned || !isColorPickWindowResidentActive(entry)) return null;
  const isUnset = entry.windowMode === 'resident' && isColorPickUnsetResidentPosition(pinned);
  return isUnset ? null : pinned;
}

/** Where a pinned window belongs; where it stands, while no display shows that place. */
export function getColorPickPinnedPosition(entry: ColorPickWindowEntry): Point | null {
  const position = resolveColorPickResidentPinnedPosition(entry);
  if (!position || entry.window.isDestroyed()) return position;
  const isOutOfReach =
    entry.displayRestorePosition !== undefined || !isColorPickPlaceVisible(entry, position);
  if (!isOutOfReach) return position;
  const { x, y } = entry.window.getBounds();
  return { x, y };
}

/** A new place that holds from now on: no display change has to be undone any more. */
export function commitColorPickPinnedPlace(entry: ColorPickWindowEntry, position: Point): void {
  entry.displayRestorePosition = undefined;
  entry.preferStoredMonitorLocation = undefined;
  writeColorPickPinnedPlace(entry, position);
}

export function writeColorPickPinnedPlace(entry: ColorPickWindowEntry, { x, y }: Point): void {
  entry.config.residentX = x;
  entry.config.residentY = y;
}

/** Some display shows at least a part of the window when it stands there. */
export function isColorPickPlaceVisible(entry: ColorPickWindowEntry, position: Point): boolean {
  return isColorPickConfiguredPositionVisible({
    position,
    size: getColorPickWindowRuntimeSize(entry),
    screens: getColorPickWorkAreas(),
  });
}

export function getColorPickWorkAreas(): Rectangle[] {
  return desktop.displays.all().map(display => display.workArea);
}
