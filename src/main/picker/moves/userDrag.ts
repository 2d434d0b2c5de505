import { desktop } from '../../../desktop/current';
import { isColorPickLegacyPenTipDown } from '../../input/penInput';
import {
  releaseColorPickBandedPenWindowDrag,
  shouldKeepColorPickBandedPenDrag,
} from '../../input/penWindowDrag';
import { isColorPickPrimaryButtonDown } from '../../input/pointerState';
import { syncMovable } from '../window/lookups';
import type { ColorPickWindowEntry } from '../window/registry';
import { moveTrackers } from './moveTracker';

/** A drag without a step for longer than this has ended without a report. */
const nativeWindowDragStaleMs = 250;

/** Nothing of the system's own may move the window now, and the user's first step counts. */
export function prepareUserMove(entry: ColorPickWindowEntry): void {
  const { x, y } = entry.window.getBounds();
  entry.cancelLayoutAnimation?.({ x, y });
  entry.windowMovingSuppressUntil = undefined;
}

/** Answers whether the user was dragging the window. */
export function clearDragState(entry: ColorPickWindowEntry): boolean {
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
  const wasDragging = clearDragState(entry);
  moveTrackers.get(window)?.finishMoving(wasDragging);
  if (wasDragging) moveTrackers.get(window)?.expectSnap();
}

function millisecondsSinceLastMove({ lastWindowMoveAt = 0 }: ColorPickWindowEntry): number {
  return desktop.clock.now() - lastWindowMoveAt;
}

/** Before the window is put on hold or taken back: it may move unless the user really drags it. */
export function releaseIdleDrag(entry: ColorPickWindowEntry): void {
  const isOver = shouldReleaseDragForFollow({
    nativeWindowDragActive: entry.nativeWindowDragActive === true,
    primaryButtonDown: isColorPickPrimaryButtonDown(),
    millisecondsSinceLastMove: millisecondsSinceLastMove(entry),
    staleMilliseconds: nativeWindowDragStaleMs,
  });
  if (!isOver) return;
  clearDragState(entry);
  moveTrackers.get(entry.window)?.cancelMoving();
}

export function shouldReleaseDragForFollow(drag: {
  nativeWindowDragActive: boolean;
  primaryButtonDown: boolean;
  millisecondsSinceLastMove: number;
  staleMilliseconds: number;
}): boolean {
  if (!drag.nativeWindowDragActive) return false;
  return !drag.primaryButtonDown || drag.millisecondsSinceLastMove > drag.staleMilliseconds;
}

/** Before a layout: a drag that has ended unnoticed must not hold it up. */
export function releaseStaleDrag(entry: ColorPickWindowEntry): void {
  if (!entry.nativeWindowDragActive || entry.residentHold) return;
  if (millisecondsSinceLastMove(entry) <= nativeWindowDragStaleMs) return;
  clearDragState(entry);
  // The layout comes first; the window settles where that has put it.
  desktop.clock.nextTurn(() => moveTrackers.get(entry.window)?.finishMoving(true));
}
