import { isSamePoint, type Point, roundPoint } from '../../../common/geometry';
import type { ColorPickWindowConfig } from '../../../common/picker/windowRecords';
import { desktop } from '../../../desktop/current';
import { isResidentActive } from '../../registry/lookups';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { getOwnPlace, isPlaceVisible, keepOwnPlace } from './ownPlace';

export type PinnedPlace = Pick<ColorPickWindowConfig, 'residentX' | 'residentY'>;

/** The pinned place that a record names, or nothing when it names none. */
export function getResidentPosition(record: PinnedPlace): Point | undefined {
  const { residentX, residentY } = record;
  if (!Number.isFinite(residentX) || !Number.isFinite(residentY)) return undefined;
  return roundPoint({ x: residentX as number, y: residentY as number });
}

/** A resident window at the very corner of the screen has not been placed yet. */
function isUnsetResidentPosition({ x, y }: Point): boolean {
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
  const isInReach = entry.pin.state !== 'displaced' && isPlaceVisible(entry, position);
  if (isInReach) return position;
  const { x, y } = entry.window.getBounds();
  return { x, y };
}

// What can happen to a pinned place. The window itself is moved by others.

/** The user has chosen the place, or to pin the window where it stands. */
export function pinAt(entry: ColorPickWindowEntry, place: Point): void {
  entry.pin.state = undefined;
  const isHere = isSamePoint(place, roundPoint(entry.window.getBounds()));
  writePlace(entry, isHere ? getOwnPlace(entry) : place);
}

/**
 * It is the same place still, but the window did not fit there as it was. Answers false for a place that is
 * kept all the same: the window is away from it, or larger for editing, or displays have changed.
 */
export function correctPinnedPlace(entry: ColorPickWindowEntry, place: Point): boolean {
  const { pin, layout } = entry;
  if (pin.isHeld || pin.state || layout.editExpansion) return false;
  writePlace(entry, place);
  return true;
}

/** Displays have changed: the place is kept for their return if none of them shows it. */
export function displaceIfLost(entry: ColorPickWindowEntry): void {
  const place = getResidentPosition(entry.config);
  if (!place || !entry.config.isResident || isPlaceVisible(entry, place)) return;
  entry.pin.state = 'displaced';
}

/** Displays have changed: from now on the window belongs where it stood with these displays before. */
export function restorePinnedPlace(entry: ColorPickWindowEntry, place: Point): void {
  entry.pin.state = 'restored';
  chosenForPresentDisplays(entry);
  writePlace(entry, place);
}

/** The place was chosen for as many displays as there are now. */
export function chosenForPresentDisplays({ pin }: ColorPickWindowEntry): void {
  pin.monitorCount = desktop.displays.all().length;
}

/** A held window follows the cursor for now. */
export function setHeld(entry: ColorPickWindowEntry, isHeld: boolean): void {
  const place = getResidentPosition(entry.config);
  // Its layout may have been edited meanwhile, at the cursor.
  if (entry.pin.isHeld && !isHeld && place) keepOwnPlace(entry, place);
  entry.pin.isHeld = isHeld;
}

/** The window follows the cursor from now on, and for good. */
export function unpin(entry: ColorPickWindowEntry): void {
  entry.pin.isHeld = false;
  entry.pin.state = undefined;
}

function writePlace(entry: ColorPickWindowEntry, place: Point): void {
  // The very corner would count as no place at all.
  const isLost = entry.windowMode === 'resident' && isUnsetResidentPosition(place);
  entry.config.residentX = isLost ? 1 : place.x;
  entry.config.residentY = place.y;
  keepOwnPlace(entry, place);
}
