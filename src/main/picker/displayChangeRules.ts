import { isSamePoint, type Point, type Rectangle } from '../../common/geometry';
import { isColorPickBoundsVisible } from './boundsRules';

/** The window stood on a display that is gone. */
export function shouldRelocateColorPickWindowToPrimaryDisplay(window: {
  bounds: Rectangle;
  screens: Rectangle[];
}): boolean {
  return !isColorPickBoundsVisible(window.bounds, window.screens);
}

/** A window that nobody could see has not been placed by anybody. */
export function shouldPersistColorPickDisplayRelocation(window: {
  boundsVisibleOnAnyScreen: boolean;
}): boolean {
  return window.boundsVisibleOnAnyScreen;
}

export function resolveColorPickDisplayAddedRestorePosition(places: {
  rememberedPosition: Point | undefined;
  displayRestorePosition: Point | undefined;
  residentPosition: Point | undefined;
}): Point | undefined {
  return places.rememberedPosition ?? places.displayRestorePosition ?? places.residentPosition;
}

/** Where a resident window goes back to after a display change; nothing when it may stay. */
export function resolveColorPickDisplayRemovedResidentPosition(window: {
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
export function shouldReapplyResidentColorPickPositionOnDisplayMove(move: {
  correctingDisplayMove: boolean;
  primaryButtonDown: boolean;
  programmaticSetBoundsActive: boolean;
}): boolean {
  return move.correctingDisplayMove && !move.primaryButtonDown && !move.programmaticSetBoundsActive;
}

/** Windows keeps size limits per display; a window that came to rest on another one renews them. */
export function shouldRefreshColorPickWindowSizeConstraintsAfterDisplayMove(move: {
  isWin32Platform: boolean;
  layoutWorkAreaChanged: boolean;
  positionClamped: boolean;
}): boolean {
  return move.isWin32Platform && move.layoutWorkAreaChanged && !move.positionClamped;
}
