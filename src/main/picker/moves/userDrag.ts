import { desktop } from '../../../desktop/current';
import { isColorPickLegacyPenTipDown } from '../../input/pen/penInput';
import { isColorPickPrimaryButtonDown } from '../../input/pointer/pointerState';
import { syncMovable } from '../../registry/lookups';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { releaseDragSize } from './dragPlacement';
import { closeUserDragSample } from './dragSample';
import { expectUserMove, isOwnPlacing, noteUserPlacing } from './ownMoves';
import {
  isColorPickBandedPenDragFor,
  releaseColorPickBandedPenWindowDrag,
  shouldKeepColorPickBandedPenDrag,
} from './penWindowDrag';

/** A drag without a step for longer than this has ended without a report. */
const nativeWindowDragStaleMs = 250;

// The one way into a user's drag, and the ways out of it. While it lasts, nothing else moves the window.

/** The user has taken hold of the window, or goes on dragging it. */
export function beginDrag(entry: ColorPickWindowEntry): void {
  const { x, y } = entry.window.getBounds();
  entry.cancelLayoutAnimation?.({ x, y });
  expectUserMove(entry);
  entry.drag.isActive = true;
  noteDragStep(entry);
  entry.tracker.dragBegun(entry);
}

/** The window has moved on, by the user's hand. */
export function noteDragStep({ drag }: ColorPickWindowEntry): void {
  drag.lastStepAt = desktop.clock.now();
}

/** Something else has taken the window out of the user's hand; it does not settle where it is. */
export function abandonDrag(entry: ColorPickWindowEntry): void {
  endDrag(entry);
  entry.tracker.cancelMoving();
}

/** Answers whether the user was dragging the window. */
function endDrag(entry: ColorPickWindowEntry): boolean {
  const wasDragging = entry.drag.isActive;
  entry.drag.isActive = false;
  closeUserDragSample(entry);
  releaseDragSize(entry);
  if (wasDragging) syncMovable(entry);
  return wasDragging;
}

/** The user has let go. A release that the mouse reports does not end a drag that the pen still holds. */
export function finishColorPickNativeWindowDrag(
  entry: ColorPickWindowEntry,
  reason: 'pointer' | 'pen' = 'pointer',
): void {
  const { tracker, windowId } = entry;
  const isPenDown = () => shouldKeepColorPickBandedPenDrag(windowId, isColorPickLegacyPenTipDown());
  if (reason !== 'pen' && isPenDown()) return;
  releaseColorPickBandedPenWindowDrag(windowId, reason);
  const wasDragging = endDrag(entry);
  tracker.finishMoving(wasDragging);
  if (wasDragging) tracker.expectSnap();
}

function isStale({ windowId, drag }: ColorPickWindowEntry): boolean {
  // A pen tells when it lets go, however long it rests.
  if (isColorPickBandedPenDragFor(windowId)) return false;
  return desktop.clock.now() - drag.lastStepAt > nativeWindowDragStaleMs;
}

/** Before the window is put on hold or taken back: it may move unless the user really drags it. */
export function releaseIdleDrag(entry: ColorPickWindowEntry): void {
  if (!entry.drag.isActive) return;
  if (!isColorPickPrimaryButtonDown() || isStale(entry)) abandonDrag(entry);
}

/** Before a layout: a drag that has ended unnoticed must not hold it up. */
export function releaseStaleDrag(entry: ColorPickWindowEntry): void {
  if (!entry.drag.isActive || entry.pin.isHeld || !isStale(entry)) return;
  const hasMoved = entry.dragSample.isOpen && !isOwnPlacing(entry, entry.window.getBounds());
  endDrag(entry);
  desktop.clock.nextTurn(() => {
    // The layout comes first; the window settles where that has put it, as the user's choice after a move.
    if (hasMoved) noteUserPlacing(entry);
    entry.tracker.finishMoving(true);
  });
}
