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
