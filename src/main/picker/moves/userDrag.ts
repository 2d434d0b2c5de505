import { desktop } from '../../../desktop/current';
import { isColorPickLegacyPenTipDown } from '../../input/penInput';
import {
  releaseColorPickBandedPenWindowDrag,
  shouldKeepColorPickBandedPenDrag,
} from '../../input/penWindowDrag';
import { isColorPickPrimaryButtonDown } from '../../input/pointerState';
import { syncColorPickWindowMovableState } from '../window/lookups';
import type { ColorPickWindowEntry } from '../window/registry';
import { colorPickWindowMoveTracking } from './moveTracker';

/** A drag without a step for longer than this has ended without a report. */
const nativeWindowDragStaleMs = 250;

/** Nothing of the system's own may move the window now, and the user's first step counts. */
export function prepareColorPickWindowUserMove(entry: ColorPickWindowEntry): void {
  const { x, y } = entry.window.getBounds();
  entry.cancelLayoutAnimation?.({ x, y });
  entry.windowMovingSuppressUntil = undefined;
}

/** Answers whether the user was dragging the window. */
export function clearColorPickNativeWindowDragState(entry: ColorPickWindowEntry): boolean {
  const wasDragging = entry.nativeWindowDragActive === true;
  entry.nativeWindowDragActive = false;
  entry.userDragSampleOpen = false;
  entry.pinnedDragSize = undefined;
  if (wasDragging) syncColorPickWindowMovableState(entry);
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
  const wasDragging = clearColorPickNativeWindowDragState(entry);
  colorPickWindowMoveTracking.get(window)?.finishMoving(wasDragging);
  if (wasDragging) colorPickWindowMoveTracking.get(window)?.expectSnap();
}

function millisecondsSinceLastMove({ lastWindowMoveAt = 0 }: ColorPickWindowEntry): number {
  return desktop.clock.now() - lastWindowMoveAt;
}

/** Before the window is put on hold or taken back: it may move unless the user really drags it. */
export function releaseIdleColorPickNativeWindowDrag(entry: ColorPickWindowEntry): void {
  const isOver = shouldReleaseColorPickNativeDragForFollow({
    nativeWindowDragActive: entry.nativeWindowDragActive === true,
    primaryButtonDown: isColorPickPrimaryButtonDown(),
    millisecondsSinceLastMove: millisecondsSinceLastMove(entry),
    staleMilliseconds: nativeWindowDragStaleMs,
  });
  if (!isOver) return;
  clearColorPickNativeWindowDragState(entry);
  colorPickWindowMoveTracking.get(entry.window)?.cancelMoving();
}

export function shouldReleaseColorPickNativeDragForFollow(drag: {
  nativeWindowDragActive: boolean;
  primaryButtonDown: boolean;
  millisecondsSinceLastMove: number;
  staleMilliseconds: number;
}): boolean {
  if (!drag.nativeWindowDragActive) return false;
  return !drag.primaryButtonDown || drag.millisecondsSinceLastMove > drag.staleMilliseconds;
}

/** Before a layout: a drag that has ended unnoticed must not hold it up. */
export function releaseStaleColorPickNativeWindowDrag(entry: ColorPickWindowEntry): void {
  if (!entry.nativeWindowDragActive || entry.residentHold) return;
  if (millisecondsSinceLastMove(entry) <= nativeWindowDragStaleMs) return;
  clearColorPickNativeWindowDragState(entry);
  // The layout comes first; the window settles where that has put it.
  desktop.clock.nextTurn(() => colorPickWindowMoveTracking.get(entry.window)?.finishMoving(true));
}
