import { desktop, perDesktop } from '../../../desktop/current';
import type { DesktopWindow } from '../../../desktop/desktop';
import { logger } from '../../shell/logger';
import { isColorPickMacOutsidePressDeferUnlock } from './macOutsidePress';
import {
  isColorPickMorvaneMousePassForced,
  notifyColorPickMorvaneMousePassDesiredIgnore,
} from './mousePass';

/** Whether a picker window lets clicks through, and whether its page still hears of mouse moves. */
interface ClickThroughState {
  ignore: boolean;
  forward: boolean;
}

const ignoreMouseEventsByWindowId = perDesktop(() => new Map<number, ClickThroughState>());
const lock = perDesktop(() => ({
  suppressedUntil: 0,
  skipLoggedAt: 0,
}));

/** Never on Windows, where moves stop coming while a program with more rights has the focus. */
const resolveColorPickMouseEventForward = (forward: boolean) => forward && desktop.os !== 'win32';

/** A picker lets clicks through until something makes it take them. */
export function isColorPickIgnoringMouseEvents(windowId: number): boolean {
  return ignoreMouseEventsByWindowId.get(windowId)?.ignore ?? true;
}

/** Windows that take clicks keep doing so for that long; 0 ends it. */
export function suppressColorPickIgnoreLock(ms: number): void {
  lock.suppressedUntil = ms <= 0 ? 0 : desktop.clock.now() + ms;
}

const isLockSuppressed = () => desktop.clock.now() < lock.suppressedUntil;

/**
 * Lets clicks through the window or has it take them. Answers whether the request differs from the
 * remembered state. A request that is held back is not kept: who asked must ask again.
 */
export function applyColorPickIgnoreMouseEvents(
  window: DesktopWindow,
  ignore: boolean,
  forward = true,
): boolean {
  if (window.isDestroyed()) return false;
  const wanted = { ignore, forward: resolveColorPickMouseEventForward(forward) };
  const current = ignoreMouseEventsByWindowId.get(window.id);
  const changed = current?.ignore !== wanted.ignore || current.forward !== wanted.forward;
  if (ignore && isLockSuppressed()) return changed;
  if (!ignore && isColorPickMacOutsidePressDeferUnlock()) return false;
  if (!changed) return false;

  if (!current) window.on('closed', () => ignoreMouseEventsByWindowId.delete(window.id));
  ignoreMouseEventsByWindowId.set(window.id, wanted);
  notifyColorPickMorvaneMousePassDesiredIgnore(window, ignore);
  if (!ignore && isColorPickMorvaneMousePassForced()) logSkippedUnlock(window.id);
  else setClickThrough(window, wanted);
  return true;
}

/** For a window that has been shown or layered anew, which can lose the setting. */
export function reapplyColorPickIgnoreMouseEvents(window: DesktopWindow): void {
  if (window.isDestroyed()) return;
  const state = ignoreMouseEventsByWindowId.get(window.id) ?? {
    ignore: true,
    forward: resolveColorPickMouseEventForward(true),
  };
  const heldBack = state.ignore ? isLockSuppressed() : isColorPickMorvaneMousePassForced();
  if (!heldBack) setClickThrough(window, state);
}

/**
 * For a window that may have been switched without a word to us. Where the record says already what is
 * wanted, the window and the native module are brought back in line with it.
 */
export function resyncColorPickIgnoreMouseEvents(window: DesktopWindow, ignore: boolean): void {
  if (applyColorPickIgnoreMouseEvents(window, ignore) || window.isDestroyed()) return;
  reapplyColorPickIgnoreMouseEvents(window);
  const isIgnoring = isColorPickIgnoringMouseEvents(window.id);
  notifyColorPickMorvaneMousePassDesiredIgnore(window, isIgnoring);
}

/**
 * On X11 a window is cut to what it paints and never lies unseen over the painting application. There it
 * takes every click on its panel, however quickly that comes.
 */
function setClickThrough(window: DesktopWindow, { ignore, forward }: ClickThroughState): void {
  window.setIgnoreMouseEvents(ignore && desktop.os !== 'linux', { forward });
}

function logSkippedUnlock(windowId: number): void {
  const now = desktop.clock.now();
  if (now - lock.skipLoggedAt < 1000) return;
  lock.skipLoggedAt = now;
  logger.info(`[color-pick] unlock held back: windowId=${windowId}, morvane mouse pass active`);
}
