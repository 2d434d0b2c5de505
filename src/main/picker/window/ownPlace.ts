import { isAlmostSamePoint, type Point, type Rectangle, type Size } from '../../../common/geometry';
import { desktop } from '../../../desktop/current';
import { getRuntimeSize } from '../../registry/lookups';
import type { ColorPickWindowEntry, EditLayoutExpansion } from '../../registry/pickers';
import { isBoundsVisible, withoutSideGaps } from './keepInView';
import { keepEditExpansion } from './windowLayout';

// Editing its layout makes a window larger, and moves it where there is no room for that. Its own place is
// still the one from before, unless the user moves it meanwhile.

/** Where the window stands, or where it stood before it was moved for editing. */
export function getOwnPlace(entry: ColorPickWindowEntry): Point {
  const { x, y } = entry.window.getBounds();
  const { editExpansion } = entry.layout;
  if (!editExpansion || !isPlacedForEditing(entry)) return { x, y };
  const own = { x: editExpansion.workX, y: editExpansion.workY };
  return isPlaceVisible(entry, own) ? own : { x, y };
}

/** Without the room that editing takes. */
export function getOwnSize(entry: ColorPickWindowEntry): Size {
  return entry.layout.workSize ?? getRuntimeSize(entry);
}

/** Of the display on which the window stands when it has this place. Edited, it keeps the gaps of its layout. */
export function getWorkAreaAt(entry: ColorPickWindowEntry, { x, y }: Point): Rectangle {
  const own = { x, y, ...getOwnSize(entry) };
  const { workArea } = desktop.displays.matching(own);
  return entry.layout.editExpansion ? withoutSideGaps(workArea, own) : workArea;
}

/** Editing has put the window where it stands, or is about to move it. */
export function isPlacedForEditing(entry: ColorPickWindowEntry): boolean {
  const { window, layout } = entry;
  if (!layout.editExpansion) return false;
  return isOnItsWay(entry) || isEditExpansionCurrent(window.getBounds(), layout.editExpansion);
}

function isOnItsWay({ drag, pendingLayout, cancelLayoutAnimation }: ColorPickWindowEntry): boolean {
  return !drag.isActive && (pendingLayout ?? cancelLayoutAnimation) !== undefined;
}

/** The user has not moved the window since. */
export function isEditExpansionCurrent(
  place: Point,
  expansion: EditLayoutExpansion | undefined,
): expansion is EditLayoutExpansion {
  return (
    expansion !== undefined &&
    isAlmostSamePoint(place, { x: expansion.expandedX, y: expansion.expandedY })
  );
}

/** While it is edited, the window has been moved, and not by the user. `own` is a new place of its own. */
export function keepOwnPlace(entry: ColorPickWindowEntry, own?: Point): void {
  const { window, layout } = entry;
  if (!layout.editExpansion) return;
  const { workX, workY, expandedX, expandedY } = layout.editExpansion;
  const place = own ?? { x: workX, y: workY };
  const { x, y } = isOnItsWay(entry) ? { x: expandedX, y: expandedY } : window.getBounds();
  keepEditExpansion(entry, { workX: place.x, workY: place.y, expandedX: x, expandedY: y });
}

/** Some display shows at least a part of the window when it stands there. */
export function isPlaceVisible(entry: ColorPickWindowEntry, position: Point): boolean {
  return isBoundsVisible({ ...position, ...getRuntimeSize(entry) }, getWorkAreas());
}

export function getWorkAreas(): Rectangle[] {
  return desktop.displays.all().map(display => display.workArea);
}
