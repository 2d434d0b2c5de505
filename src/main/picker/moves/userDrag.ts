import { desktop } from '../../../desktop/current';
import { isColorPickLegacyPenTipDown } from '../../input/pen/penInput';
import { isColorPickPrimaryButtonDown } from '../../input/pointer/pointerState';
import { syncMovable } from '../../registry/lookups';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import {
  isColorPickBandedPenDragFor,
  releaseColorPickBandedPenWindowDrag,
  shouldKeepColorPickBandedPenDrag,
} from './penWindowDrag';
import { windowTrackers } from './windowTracker';

/** A drag without a step for longer than this has ended without a report. */
const nativeWindowDragStaleMs = 250;

// The one way into a user's drag, and the ways out of it. While it lasts, nothing else moves the window.

/** The user has taken hold of the window, or goes on dragging it. */
export function beginDrag(entry: ColorPickWindowEntry): void {
  const { x, y } = entry.window.getBounds();
  entry.cancelLayoutAnimation?.({ x, y });
  // The very next reported move is the user's.
  entry.windowMovingSuppressUntil = undefined;
  entry.nativeWindowDragActive = true;
  entry.lastWindowMoveAt = desktop.clock.now();
  windowTrackers.get(entry.window)?.dragBegun(entry);
}

/** Something else has taken the window out of the user's hand; it does not settle where it is. */
export function abandonDrag(entry: ColorPickWindowEntry): void {
  endDrag(entry);
  windowTrackers.get(entry.window)?.cancelMoving();
}

/** Answers whether the user was dragging the window. */
function endDrag(entry: ColorPickWindowEntry): boolean {
  const wasDragging = entry.nativeWindowDragActive === true;
  entry.nativeWindowDragActive = false;
  entry.userDragSampleOpen = false;
  entry.pinnedDragSize = undefined;
  if (wasDragging) syncMovable(entry);
  return wasDragging;
}

/** The user has let go. A release that the mouse reports does not end a drag that the pen still holds. */
export function finishColorPickNativeWindowDrag(
  entry: ColorPickWindowEntry,
  reason: 'pointer' | 'pen' = 'pointer',
): void {
  const { window, windowId } = entry;
  const isPenDown = () => shouldKeepColorPickBandedPenDrag(windowId, isColorPickLegacyPenTipDown());
  if (reason !== 'pen' && isPenDown()) return;
  releaseColorPickBandedPenWindowDrag(windowId, reason);
  const wasDragging = endDrag(entry);
  windowTrackers.get(window)?.finishMoving(wasDragging);
  if (wasDragging) windowTrackers.get(window)?.expectSnap();
}

function isStale({ windowId, lastWindowMoveAt = 0 }: ColorPickWindowEntry): boolean {
  // A pen tells when it lets go, however long it rests.
  if (isColorPickBandedPenDragFor(windowId)) return false;
  return desktop.clock.now() - lastWindowMoveAt > nativeWindowDragStaleMs;
}

/** Before the window is put on hold or taken back: it may move unless the user really drags it. */
export function releaseIdleDrag(entry: ColorPickWindowEntry): void {
  if (!entry.nativeWindowDragActive) return;
  if (!isColorPickPrimaryButtonDown() || isStale(entry)) abandonDrag(entry);
}

/** Before a layout: a drag that has ended unnoticed must not hold it up. */
export function releaseStaleDrag(entry: ColorPickWindowEntry): void {
  if (!entry.nativeWindowDragActive || entry.residentHold || !isStale(entry)) return;
  endDrag(entry);
  // The layout comes first; the window settles where that has put it.
  desktop.clock.nextTurn(() => windowTrackers.get(entry.window)?.finishMoving(true));
}
