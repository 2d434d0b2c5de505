import { isSamePoint, type Point } from '../../../common/geometry';

/** Where a resident window goes back to after a display change; nothing when it may stay. */
export function resolveDisplayRemovedResidentPosition(window: {
  isResidentWindow: boolean;
  rememberedPosition: Point | undefined;
  currentPosition: Point;
  committedPosition: Point | undefined;
  currentVisible: boolean;
  rememberedVisible: boolean;
  userDragActive: boolean;
  correctingDisplayMove: boolean;
}): Point | undefined {
  const { rememberedPosition, currentPosition, correctingDisplayMove } = window;
  if (!window.isResidentWindow || window.userDragActive) return undefined;
  if (!rememberedPosition || !window.rememberedVisible) return undefined;
  // During a correction a window that already stands right is confirmed there.
  if (correctingDisplayMove) return rememberedPosition;
  if (isSamePoint(currentPosition, rememberedPosition)) return undefined;
  const standsWhereUserPutIt = isSamePoint(currentPosition, window.committedPosition);
  return window.currentVisible && standsWhereUserPutIt ? undefined : rememberedPosition;
}

/** A move that the window system made during a correction is undone. */
export function shouldReapplyResidentPositionOnDisplayMove(move: {
  correctingDisplayMove: boolean;
  primaryButtonDown: boolean;
  programmaticSetBoundsActive: boolean;
}): boolean {
  return move.correctingDisplayMove && !move.primaryButtonDown && !move.programmaticSetBoundsActive;
}

/** Windows keeps size limits per display; a window that came to rest on another one renews them. */
export function shouldRefreshWindowSizeConstraintsAfterDisplayMove(move: {
  isWin32Platform: boolean;
  layoutWorkAreaChanged: boolean;
  positionClamped: boolean;
}): boolean {
  return move.isWin32Platform && move.layoutWorkAreaChanged && !move.positionClamped;
}
