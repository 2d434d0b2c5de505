import { isAlmostSamePoint, isSameRectangle, type Point } from '../../../common/geometry';
import { desktop } from '../../../desktop/current';
import type { ColorPickWindowEntry, PendingLayout } from '../../registry/pickers';
import { isPlacedForEditing, keepOwnPlace } from '../window/ownPlace';

// Windows report every move alike. These marks tell a window's tracker which ones the system made.

/** Reports of a move arrive late. */
export const programmaticWindowMoveSuppressMs = 120;

/** Runs the move, unless the user is dragging or resizing the window. */
export function runProgrammaticWindowMove(entry: ColorPickWindowEntry, move: () => void): void {
  if (!canMoveWindow(entry)) return;
  entry.cancelLayoutAnimation?.();
  const { window, pendingLayout } = entry;
  const before = window.getBounds();
  const wasPlacedForEditing = isPlacedForEditing(entry);
  clearPendingLayout(entry);
  beginProgrammaticWindowMove(entry);
  try {
    move();
  } finally {
    endProgrammaticWindowMove(entry);
  }
  if (wasPlacedForEditing) keepOwnPlace(entry);
  // A layout that the page is drawing for still fits a window that ends where it was.
  if (isSameRectangle(window.getBounds(), before)) entry.pendingLayout = pendingLayout;
  else noteOwnPlacing(entry);
}

/** The system has moved the window to where it stands. */
export function noteOwnPlacing({ window, ownMoves }: ColorPickWindowEntry): void {
  const { x, y } = window.getBounds();
  ownMoves.place = { x, y };
}

/** The user has moved the window. Until the system moves it again, wherever it stands is the user's choice. */
export function noteUserPlacing({ ownMoves }: ColorPickWindowEntry): void {
  ownMoves.place = undefined;
}

/** Whether the system has put the window there, and not the user. On a scaled display, a press moves it by a pixel. */
export function isOwnPlacing({ ownMoves }: ColorPickWindowEntry, place: Point): boolean {
  return ownMoves.place !== undefined && isAlmostSamePoint(place, ownMoves.place);
}

/** The user neither drags nor resizes the window. */
export function canMoveWindow(entry: ColorPickWindowEntry): boolean {
  return !entry.drag.isActive && !entry.isResizeCarrier;
}

export function beginProgrammaticWindowMove(entry: ColorPickWindowEntry): void {
  entry.ownMoves.underWay += 1;
  entry.tracker.cancelMoving();
}

export function endProgrammaticWindowMove(entry: ColorPickWindowEntry): void {
  const { ownMoves } = entry;
  ownMoves.underWay = Math.max(0, ownMoves.underWay - 1);
  if (ownMoves.underWay > 0) return;
  ownMoves.reportedUntil = desktop.clock.now() + programmaticWindowMoveSuppressMs;
}

/** A move reported now was made by the system. */
export function isProgrammaticWindowMove({ ownMoves }: ColorPickWindowEntry): boolean {
  return ownMoves.underWay > 0 || ownMoves.reportedUntil > desktop.clock.now();
}

/** For that long, moves that are reported are not the user's. */
export function expectSystemMoves({ ownMoves }: ColorPickWindowEntry, ms: number): void {
  ownMoves.reportedUntil = Math.max(ownMoves.reportedUntil, desktop.clock.now() + ms);
}

/** The very next reported move is the user's. */
export function expectUserMove({ ownMoves }: ColorPickWindowEntry): void {
  ownMoves.reportedUntil = 0;
}

/** The page draws for it, unless the window moves first. */
export function keepPendingLayout(entry: ColorPickWindowEntry, layout: PendingLayout): void {
  entry.pendingLayout = layout;
}

export function clearPendingLayout(entry: ColorPickWindowEntry): void {
  entry.pendingLayout = undefined;
}
