import { isSamePoint, type Point, roundPoint } from '../../../common/geometry';
import { isColorPickLegacyPenTipDown } from '../../input/pen/penInput';
import { isColorPickPrimaryButtonDown } from '../../input/pointer/pointerState';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { getResidentPosition } from '../window/pinnedPlace';

// Window systems report positions late: after the first steps of a drag, the place where it began can
// be reported once more. A drag sample keeps the last real step, so that the window is taken to stand
// where the user dropped it.

function beginUserDragSample(entry: ColorPickWindowEntry): void {
  // Steps reported after the release still belong to the drag that is over.
  if (entry.dragSample.isOpen || !isHeldByUser(entry)) return;
  entry.dragSample.isOpen = true;
  entry.dragSample.place = undefined;
  entry.dragSample.origin = getResidentPosition(entry.config);
}

function isHeldByUser({ drag }: ColorPickWindowEntry): boolean {
  return drag.isActive || isColorPickPrimaryButtonDown() || isColorPickLegacyPenTipDown();
}

/** The drag is over; where it has led still counts. */
export function closeUserDragSample(entry: ColorPickWindowEntry): void {
  entry.dragSample.isOpen = false;
}

export function clearUserDragSample(entry: ColorPickWindowEntry): void {
  entry.dragSample.isOpen = false;
  entry.dragSample.place = undefined;
  entry.dragSample.origin = undefined;
}

export function rememberUserDragBounds(entry: ColorPickWindowEntry, bounds: Point): void {
  const sample = roundPoint(bounds);
  beginUserDragSample(entry);
  const { place, origin } = entry.dragSample;
  if (shouldIgnoreStaleDragSample(sample, place, origin)) return;
  entry.dragSample.place = sample;
}

/** The window had left its origin already, and a late event reports the origin again. */
export function shouldIgnoreStaleDragSample(
  sample: Point,
  previous: Point | undefined,
  origin: Point | undefined,
): boolean {
  return !!previous && isSamePoint(sample, origin) && !isSamePoint(previous, origin);
}

interface DragReport {
  /** Where the window system says that the window stands. */
  live: Point;
  dragSample: Point | undefined;
  dragOrigin: Point | undefined;
  nativeWindowDragActive: boolean;
}

export function resolveDragSamplePosition(report: DragReport): Point {
  const { live, dragSample, dragOrigin } = report;
  if (!dragSample || report.nativeWindowDragActive) return dragSample ?? live;
  const isReportedAtOrigin = isSamePoint(live, dragOrigin) && !isSamePoint(dragSample, dragOrigin);
  return isReportedAtOrigin ? dragSample : live;
}

export function preferUncommittedDragPosition(report: DragReport): Point | undefined {
  const { dragSample } = report;
  const isPreferred = isSamePoint(resolveDragSamplePosition(report), dragSample);
  return isPreferred ? dragSample : undefined;
}

function reportOf(entry: ColorPickWindowEntry): DragReport {
  return {
    live: roundPoint(entry.window.getBounds()),
    dragSample: entry.dragSample.place,
    dragOrigin: entry.dragSample.origin,
    nativeWindowDragActive: entry.drag.isActive,
  };
}

/** Where the user has dropped the window. */
export function resolveDraggedResidentPosition(entry: ColorPickWindowEntry): Point {
  return resolveDragSamplePosition(reportOf(entry));
}

/** A place where the user dropped the window and that the configuration does not hold yet. */
export function draggedPositionAheadOfReportedBounds(
  entry: ColorPickWindowEntry,
): Point | undefined {
  if (entry.window.isDestroyed() || !entry.window.isVisible()) return undefined;
  return preferUncommittedDragPosition(reportOf(entry));
}
