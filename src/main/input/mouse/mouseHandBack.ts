import { desktop } from '../../../desktop/current';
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

let lastSeenEventMs = 0;
/** A picker held a press when the controller began to move the mouse. */
let pressSeenDuringMorvane = false;
let settleTimer: Timer;
let leftUpResetTimer: Timer;

export function setupColorPickMorvaneMousePass(): void {
  if (!startMorvaneMousePass()) return;
  lastSeenEventMs = 0;
  desktop.clock.setInterval(watchActivity, MORVANE_ACTIVITY_POLL_MS);
}

function watchActivity(): void {
  const eventMs = getMorvaneMousePassLastMs();
  if (eventMs <= lastSeenEventMs) return;
  lastSeenEventMs = eventMs;
  desktop.clock.clearTimeout(leftUpResetTimer);
  if (isPressHeld()) {
    // Windows: the button would go on pressing what the controller scrolls.
    if (desktop.os === 'win32' && !pressSeenDuringMorvane) {
      releaseColorPickInsidePressLocks();
      if (releaseLeft()) logger.debug(`${AREA} win32 preempt left-up on morvane`);
    }
    pressSeenDuringMorvane = true;
  }
  settleLater();
}

function settleLater(): void {
  desktop.clock.clearTimeout(settleTimer);
  settleTimer = desktop.clock.setTimeout(handBack, MORVANE_SCROLL_END_DEBOUNCE_MS);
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
  if (pressSeenDuringMorvane || isPressHeld()) {
    leftUpResetTimer = desktop.clock.setTimeout(resetLeftButton, LEFT_UP_RESET_AFTER_UNLOCK_MS);
    return;
  }
  if (isCursorInPicker()) refreshHover();
  followCursorAgain();
}

function resetLeftButton(): void {
  pressSeenDuringMorvane = false;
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
  if (nudgeMorvaneMousePassHover() || nudgeMouseHoverAtCursor()) {
    logger.debug(`${AREA} cursor activated on color-pick`);
  }
}

function releaseLeft(): boolean {
  return releaseMorvaneMousePassLeftUp() || releaseLeftMouseButton();
}
