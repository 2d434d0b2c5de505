import { isSamePoint, type Point, type Rectangle } from '../../../common/geometry';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { getResidentPosition, pinAt } from '../window/pinnedPlace';
import { pullInsideDisplay } from './displayChanges';
import { returnFromHold } from './hold';
import { placeAtCursor } from './placement';
import { scheduleDebouncedResidentMoveNotification } from './placeNotices';

// A window does not move while the user resizes it. Meanwhile a hold can begin or end, and displays can
// come and go.

export interface Standing {
  readonly at: 'cursor' | 'waiting place' | 'own place';
  readonly place: Point | undefined;
}

export function readStanding(entry: ColorPickWindowEntry): Standing {
  const { pin, config } = entry;
  const away = pin.state === 'displaced' ? 'waiting place' : 'own place';
  return { at: pin.isHeld ? 'cursor' : away, place: getResidentPosition(config) };
}

/** Pins the window at its new bounds, or brings it to where it belongs by now. */
export function placeAfterResize(
  entry: ColorPickWindowEntry,
  before: Standing,
  bounds: Rectangle,
  isCommitted: boolean,
): void {
  const now = readStanding(entry);
  const isNewPlace = now.place !== undefined && !isSamePoint(now.place, before.place);
  if (now.at === before.at && !isNewPlace) {
    // Given up, it says nothing of a place at which the window does not fit for now.
    const isPlaced = isCommitted || !entry.pin.state;
    if (now.at === 'own place' && isPlaced) pinAnew(entry, bounds);
  } else if (now.at === 'cursor') {
    placeAtCursor(entry);
  } else if (now.at === 'own place') {
    returnFromHold(entry);
  }
  pullInsideDisplay(entry, false);
}

function pinAnew(entry: ColorPickWindowEntry, bounds: Rectangle): void {
  const { config } = entry;
  const hasMoved = !isSamePoint(getResidentPosition(config), bounds);
  pinAt(entry, bounds);
  if (config.isResident && hasMoved) scheduleDebouncedResidentMoveNotification(entry, bounds);
}
