import { desktop, perDesktop } from '../../../desktop/current';
import type { Timer } from '../../../desktop/desktop';
import { sendToPage } from '../../shell/bridge';
import { logger } from '../../shell/logger';
import {
  resyncColorPickIgnoreMouseEvents,
  suppressColorPickIgnoreLock,
} from '../clickThrough/clickThrough';
import {
  getMorvaneMousePassLastMs,
  getPassWindows,
  isColorPickMorvaneMousePassForced,
  isMorvaneMousePassSettling,
  nudgeMorvaneMousePassHover,
  releaseMorvaneMousePassLeftUp,
  restoreMorvaneMousePassForced,
  startMorvaneMousePass,
} from '../clickThrough/mousePass';
import { nudgeMouseHoverAtCursor, releaseLeftMouseButton } from '../native/syntheticMouse';
import { isCursorInColorPickSolidOrGuidePortal } from '../pointer/cursorAreas';
import { isColorPickInsidePressLocked } from './insidePress';
import { releaseColorPickInsidePressLocks } from './watchPresses';

// While the controller moves the mouse, its input passes through the pickers. When it falls quiet, they
// get the mouse back: windows, pages and the window system all have to look anew at where it is.

const AREA = '[color-pick-morvane-mouse-activate]';

const MORVANE_ACTIVITY_POLL_MS = 16;
const MORVANE_SCROLL_END_DEBOUNCE_MS = 90;
const MAC_UNLOCK_SUPPRESS_MS = 48;
const LEFT_UP_RESET_AFTER_UNLOCK_MS = 50;

const activity = perDesktop(() => ({
  lastSeenEventMs: 0,
  /** A picker held a press when the controller began to move the mouse. */
  pressSeenDuringMorvane: false,
  settleTimer: undefined as Timer,
  leftUpResetTimer: undefined as Timer,
  isSyntheticInputMissed: false,
}));

export function setupColorPickMorvaneMousePass(): void {
  if (!startMorvaneMousePass()) return;
  activity.lastSeenEventMs = 0;
  desktop.clock.setInterval(watchActivity, MORVANE_ACTIVITY_POLL_MS);
}

function watchActivity(): void {
  const eventMs = getMorvaneMousePassLastMs();
  if (eventMs <= activity.lastSeenEventMs) return;
  activity.lastSeenEventMs = eventMs;
  desktop.clock.clearTimeout(activity.leftUpResetTimer);
  if (isPressHeld()) {
    // Windows: the button would go on pressing what the controller scrolls.
    if (desktop.os === 'win32' && !activity.pressSeenDuringMorvane) {
      releaseColorPickInsidePressLocks();
      if (releaseLeft()) logger.debug(`${AREA} win32 preempt left-up on morvane`);
    }
    activity.pressSeenDuringMorvane = true;
  }
  settleLater();
}

function settleLater(): void {
  desktop.clock.clearTimeout(activity.settleTimer);
  activity.settleTimer = desktop.clock.setTimeout(handBack, MORVANE_SCROLL_END_DEBOUNCE_MS);
}

function handBack(): void {
  if (isMorvaneMousePassSettling()) {
    settleLater();
    return;
  }
  if (restoreMorvaneMousePassForced() && isColorPickMorvaneMousePassForced()) {
    settleLater();
    return;
  }
  if (!isColorPickMorvaneMousePassForced()) takeMouseEverywhere();
  if (activity.pressSeenDuringMorvane || isPressHeld()) {
    activity.leftUpResetTimer = desktop.clock.setTimeout(
      resetLeftButton,
      LEFT_UP_RESET_AFTER_UNLOCK_MS,
    );
    return;
  }
  if (isCursorInPicker()) refreshHover();
  followCursorAgain();
}

function resetLeftButton(): void {
  activity.pressSeenDuringMorvane = false;
  releaseColorPickInsidePressLocks();
  refreshHover();
  if (releaseLeft()) logger.debug(`${AREA} pointer left-up reset`);
  followCursorAgain();
}

const isPressHeld = () => getPassWindows().some(({ id }) => isColorPickInsidePressLocked(id));

function isCursorInPicker(): boolean {
  const cursor = desktop.displays.cursor();
  return getPassWindows().some(window => isCursorInColorPickSolidOrGuidePortal(window, cursor));
}

/** For a moment, so that the window under the cursor notices it. Nobody's wish, so nothing remembers it. */
function takeMouseEverywhere(): void {
  suppressColorPickIgnoreLock(MAC_UNLOCK_SUPPRESS_MS);
  for (const window of getPassWindows()) window.setIgnoreMouseEvents(false);
  logger.debug(`${AREA} pickers take the mouse again`);
}

function followCursorAgain(): void {
  suppressColorPickIgnoreLock(0);
  const cursor = desktop.displays.cursor();
  for (const window of getPassWindows()) {
    const isInside = isCursorInColorPickSolidOrGuidePortal(window, cursor);
    resyncColorPickIgnoreMouseEvents(window, !isInside);
    sendToPage(window.page, 'ColorPickMorvaneHoverSync');
  }
}

function refreshHover(): void {
  if (nudgeMorvaneMousePassHover() || bySyntheticInput(nudgeMouseHoverAtCursor)) {
    logger.debug(`${AREA} cursor activated on color-pick`);
  }
}

function releaseLeft(): boolean {
  return releaseMorvaneMousePassLeftUp() || bySyntheticInput(releaseLeftMouseButton);
}

/** For what the native module does not do itself. Answers whether it worked. */
function bySyntheticInput(action: () => boolean): boolean {
  const isDone = action();
  if (!isDone && !activity.isSyntheticInputMissed) {
    activity.isSyntheticInputMissed = true;
    logger.error(`${AREA} synthetic mouse input is unavailable`);
  }
  return isDone;
}
