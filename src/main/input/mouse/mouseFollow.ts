import type { Point } from '../../../common/geometry';
import { resolveColorPickOpenDirection } from '../../../common/picker/openDirection';
import { desktop, perDesktop } from '../../../desktop/current';
import type { DesktopWindow, Timer } from '../../../desktop/desktop';
import { isShown } from '../../../desktop/visibleWindows';
import { raiseColorPickWindowToFront } from '../../portal/raiseWindows';
import { isMovedByUser } from '../../registry/lookups';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { endMacOutsidePress } from '../clickThrough/macOutsidePress';
import { releaseLeftMouseButton } from '../native/syntheticMouse';
import { isCursorInColorPickSolidOrGuidePortal } from '../pointer/cursorAreas';
import {
  isColorPickPrimaryButtonDown,
  setColorPickPrimaryButtonDown,
} from '../pointer/pointerState';

// A picker that is not pinned follows the cursor while the user presses and drags outside it. One that
// opens over the cursor would lie in the way of the stroke: it comes once, and takes the stroke's end.

/** A page may learn only after the release that the press was outside. */
const outsidePickGraceMs = 250;
const centerFollowFallbackDelayMs = 80;

type MoveTo = (entry: ColorPickWindowEntry, point: Point) => void;
const following = perDesktop(() => ({
  moveTo: (() => {}) as MoveTo,
  /** A picker that opens over the cursor has come there already. */
  isCenterPicked: false,
  isFollowedPress: false,
  outsidePickGraceUntil: 0,
}));

/** `move` puts the picker where it opens for a cursor at that point. */
export function setupColorPickMouseFollow(move: MoveTo): void {
  following.moveTo = move;
}

// Of the last press

const followingWindowIds = perDesktop(() => new Set<number>());
const centerFollowTimers = new WeakMap<DesktopWindow, Timer>();

export function startOutsideFollow(): void {
  followingWindowIds.clear();
  following.isCenterPicked = false;
  following.isFollowedPress = false;
}

export function endOutsideFollow(): void {
  if (following.isFollowedPress)
    following.outsidePickGraceUntil = desktop.clock.now() + outsidePickGraceMs;
  following.isFollowedPress = false;
}

/** The user has pressed there, outside this picker. */
export function followOutsidePress(entry: ColorPickWindowEntry, point: Point): void {
  if (!canFollowOutsideAt(entry, point)) return;
  followingWindowIds.add(entry.windowId);
  following.isFollowedPress = true;
  follow(entry, point);
  if (entry.windowMode === 'temporary') raiseColorPickWindowToFront(entry.window);
}

/** The press goes on, and the cursor is there now. */
export function followOutsideDrag(entry: ColorPickWindowEntry, point: Point): void {
  const isFollowing = followingWindowIds.has(entry.windowId);
  if (isFollowing && canFollowOutsideAt(entry, point)) follow(entry, point);
}

function follow(entry: ColorPickWindowEntry, point: Point): void {
  if (desktop.os === 'win32') entry.window.setMovable(false);
  if (!opensOverCursor(entry)) following.moveTo(entry, point);
}

function canFollowOutsideAt(entry: ColorPickWindowEntry, point: Point): boolean {
  const { window } = entry;
  return (
    !isMovedByUser(entry) &&
    isShown(window) &&
    !isCursorInColorPickSolidOrGuidePortal(window, point)
  );
}

function opensOverCursor({ config }: ColorPickWindowEntry): boolean {
  return resolveColorPickOpenDirection(config.openDirection) === 'CENTER';
}

export function isColorPickOutsideFollowActive(windowId: number): boolean {
  const isPickOpen =
    isColorPickPrimaryButtonDown() || desktop.clock.now() < following.outsidePickGraceUntil;
  return isPickOpen && followingWindowIds.has(windowId);
}

/** Brings the picker to the cursor if the last press was outside it. */
export function followColorPickWindowIfOutsidePick(entry: ColorPickWindowEntry): void {
  if (!isColorPickOutsideFollowActive(entry.windowId)) return;
  const isOverCursor = opensOverCursor(entry);
  if (isOverCursor && following.isCenterPicked) return;
  const cursor = desktop.displays.cursor();
  if (!canFollowOutsideAt(entry, cursor)) return;
  following.moveTo(entry, cursor);
  cancelCenterFollow(entry.window);
  if (isOverCursor) endPressUnderPicker();
}

/** The picker now lies under the pressed button, which must not go on drawing there. */
function endPressUnderPicker(): void {
  following.isCenterPicked = true;
  if (!isColorPickPrimaryButtonDown()) return;
  releaseLeftMouseButton();
  setColorPickPrimaryButtonDown(false);
  endOutsideFollow();
  endMacOutsidePress();
}

/**
 * The cursor is still outside the picker. One that opens over the cursor comes now, unless its page asks
 * for that first.
 */
export function notifyCenterOutsideDragPick(entry: ColorPickWindowEntry): void {
  const { window, windowId } = entry;
  if (!opensOverCursor(entry) || following.isCenterPicked) return;
  if (!isColorPickOutsideFollowActive(windowId) || centerFollowTimers.has(window)) return;
  const timer = desktop.clock.setTimeout(() => {
    centerFollowTimers.delete(window);
    followColorPickWindowIfOutsidePick(entry);
  }, centerFollowFallbackDelayMs);
  centerFollowTimers.set(window, timer);
}

export function cancelCenterFollow(window: DesktopWindow): void {
  desktop.clock.clearTimeout(centerFollowTimers.get(window));
  centerFollowTimers.delete(window);
}
