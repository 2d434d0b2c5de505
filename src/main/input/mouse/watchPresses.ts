import type { Point } from '../../../common/geometry';
import type { ColorPickPointerDevice } from '../../../common/picker/windowRecords';
import { desktop, perDesktop } from '../../../desktop/current';
import type { MouseInput } from '../../../desktop/desktop';
import { isShown } from '../../../desktop/visibleWindows';
import {
  raiseColorPickOriginalImageUnderCursor,
  scheduleRaiseColorPickWindowOnInsidePress,
} from '../../portal/raiseWindows';
import { isMovedByUser } from '../../registry/lookups';
import { type ColorPickWindowEntry, colorPickWindows } from '../../registry/pickers';
import { sendToPage } from '../../shell/bridge';
import {
  applyColorPickIgnoreMouseEvents,
  isColorPickIgnoringMouseEvents,
} from '../clickThrough/clickThrough';
import {
  endMacOutsidePress,
  setColorPickMacOutsidePressDeferUnlock,
} from '../clickThrough/macOutsidePress';
import { letMouseThroughWhereItLeft } from '../clickThrough/pageClickThrough';
import {
  findHitWindowIds,
  isColorPickPressOccludedBySiblingHits,
  type PointerHover,
  resolveColorPickWindowIdToRaiseOnPress,
  resolvePointerHoverForCursor,
  shouldLockColorPickInsidePress,
} from '../clickThrough/pointerHover';
import { safeInputHookOn } from '../native/safeInputHookOn';
import { getColorPickLastPointerDevice } from '../pen/penInput';
import { isCursorInColorPickParentInteractionBlockingPortal } from '../pointer/cursorAreas';
import {
  announceGlobalLeftMouseUp,
  isColorPickPrimaryButtonDown,
  LEFT_MOUSE_BUTTON,
  noteColorPickPointerPoint,
  setColorPickPrimaryButtonDown,
} from '../pointer/pointerState';
import {
  getInsidePressLockedWindowIds,
  lockInsidePress,
  noteWindowPresses,
  releaseInsidePressLocks,
  releaseWindowPresses,
  setPressedColorPicks,
} from './insidePress';
import {
  cancelCenterFollow,
  endOutsideFollow,
  followOutsideDrag,
  followOutsidePress,
  startOutsideFollow,
} from './mouseFollow';

// Pickers let the mouse through where they are clear, and see little of it. So every press on the desktop
// is looked at here, and decided whose it is: a picker's, which then gets it, or the painting
// application's, whose cursor the pickers follow.

const atRelease = perDesktop(() => ({
  /** Windows: comes to the front when the press ends. */
  raisedWindowId: null as number | null,
}));

export function watchPresses(): void {
  const { displays } = desktop;
  const onLeftButton = (action: (point: Point) => void) => (input: MouseInput) => {
    if (input.button === LEFT_MOUSE_BUTTON) action(displays.physicalToLogical(input));
  };
  safeInputHookOn('mousePress', onLeftButton(press));
  safeInputHookOn(
    'mouseRelease',
    onLeftButton(point => {
      const raised = colorPickWindows.get(atRelease.raisedWindowId ?? 0);
      atRelease.raisedWindowId = null;
      if (raised) scheduleRaiseColorPickWindowOnInsidePress(raised.window);
      endPress(point);
    }),
  );
  safeInputHookOn('mouseMove', input => move(displays.physicalToLogical(input)));
}

function press(point: Point): void {
  // The release of the last press may have been missed.
  startOutsideFollow();
  releaseInsidePressLocks();
  releaseWindowPresses();
  setPressedColorPicks([]);
  setColorPickMacOutsidePressDeferUnlock(false);
  noteColorPickPointerPoint(point);
  noteWindowPresses(point);
  atRelease.raisedWindowId = null;

  const windowIds = [...colorPickWindows.keys()];
  const isBlocked = isCursorInColorPickParentInteractionBlockingPortal(point, windowIds);
  setColorPickPrimaryButtonDown(!isBlocked);
  if (isBlocked) {
    raiseColorPickOriginalImageUnderCursor(point, windowIds);
    return;
  }
  const situation = {
    ...findPickersAt(point),
    pointerDevice: getColorPickLastPointerDevice(),
  };
  setPressedColorPicks(situation.hitWindowIds);
  if (desktop.os === 'win32') atRelease.raisedWindowId = findWindowToRaise(situation);
  // Each looks at the others as they were before the press changed anything.
  const pressed = shownPickers().map(entry => ({
    entry,
    isInside: situation.hitWindowIds.includes(entry.windowId),
    isLocked: isPressLost(entry, situation),
  }));
  for (const { entry, isInside, isLocked } of pressed) {
    cancelCenterFollow(entry.window);
    // Menus close by it, also those of a picker that is about to follow.
    if (!isInside || (isLocked && isMovedByUser(entry))) {
      sendPoint(entry, 'ColorPickGlobalMouseDown', point);
    }
    if (isLocked) givePress(entry, point, situation.pointerDevice);
    if (!isInside) followOutsidePress(entry, point);
  }
  setColorPickMacOutsidePressDeferUnlock(situation.hitWindowIds.length === 0);
}

interface PickersAtPoint extends PointerHover {
  /** Those that respond to the mouse there. */
  hitWindowIds: number[];
}

function findPickersAt(point: Point): PickersAtPoint {
  return { ...resolvePointerHoverForCursor(point), hitWindowIds: findHitWindowIds(point) };
}

const shownPickers = () => [...colorPickWindows.values()].filter(({ window }) => isShown(window));

function findWindowToRaise({ hitWindowIds, pointerHoverWindowId }: PickersAtPoint): number | null {
  const solidHits = hitWindowIds.map(windowId => ({
    windowId,
    ignoringMouseEvents: isColorPickIgnoringMouseEvents(windowId),
  }));
  return resolveColorPickWindowIdToRaiseOnPress({ solidHits, pointerHoverWindowId });
}

/** The picker lies there, and the press would pass it by. */
function isPressLost(
  { windowId }: ColorPickWindowEntry,
  situation: PickersAtPoint & { pointerDevice: ColorPickPointerDevice },
): boolean {
  if (!situation.hitWindowIds.includes(windowId)) return false;
  const isOccludedByOtherWindow = isColorPickPressOccludedBySiblingHits({ ...situation, windowId });
  // The still picture of a cut window takes presses, too, and nobody tells which.
  if (desktop.windows.areCut) return !isOccludedByOtherWindow;
  return shouldLockColorPickInsidePress({
    ...situation,
    windowId,
    isIgnoringMouseEvents: isColorPickIgnoringMouseEvents(windowId),
    isOccludedByOtherWindow,
  });
}

function givePress(
  entry: ColorPickWindowEntry,
  point: Point,
  pointerDevice: ColorPickPointerDevice,
): void {
  const { window, windowId } = entry;
  const wasIgnoring = isColorPickIgnoringMouseEvents(windowId);
  if (wasIgnoring) applyColorPickIgnoreMouseEvents(window, false);
  // A page that got the press as well leaves this one out.
  if (wasIgnoring || pointerDevice !== 'mouse') {
    sendPoint(entry, 'ColorPickSyntheticPointerDown', point);
  }
  lockInsidePress(windowId);
}

function sendPoint(
  { window }: ColorPickWindowEntry,
  channel:
    | 'ColorPickGlobalMouseDown'
    | 'ColorPickSyntheticPointerDown'
    | 'ColorPickSyntheticPointerUp',
  point: Point,
): void {
  const { x, y } = window.getBounds();
  sendToPage(window.page, channel, { clientX: point.x - x, clientY: point.y - y });
}

function endPress(point: Point): void {
  setColorPickPrimaryButtonDown(false);
  for (const windowId of getInsidePressLockedWindowIds()) {
    const entry = colorPickWindows.get(windowId);
    if (entry && !entry.window.isDestroyed()) {
      sendPoint(entry, 'ColorPickSyntheticPointerUp', point);
    }
  }
  releaseInsidePressLocks();
  releaseWindowPresses();
  setPressedColorPicks([]);
  endOutsideFollow();
  endMacOutsidePress();
  announceGlobalLeftMouseUp();
}

/** Ends the press as if the user had let go here. */
export function releaseColorPickInsidePressLocks(): void {
  endPress(desktop.displays.cursor());
}

function move(point: Point): void {
  noteColorPickPointerPoint(point);
  if (isColorPickPrimaryButtonDown()) {
    for (const entry of shownPickers()) followOutsideDrag(entry, point);
    return;
  }
  const windowIds = [...colorPickWindows.keys()];
  if (isCursorInColorPickParentInteractionBlockingPortal(point, windowIds)) return;
  letMouseThroughWhereItLeft(point);
  const situation = findPickersAt(point);
  const entered = shownPickers().filter(
    ({ windowId }) =>
      isColorPickIgnoringMouseEvents(windowId) &&
      situation.hitWindowIds.includes(windowId) &&
      !isColorPickPressOccludedBySiblingHits({ ...situation, windowId }),
  );
  for (const { window } of entered) applyColorPickIgnoreMouseEvents(window, false);
}
