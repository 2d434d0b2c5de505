import { desktop, perDesktop } from '../../../desktop/current';
import type { DesktopWindow, Timer } from '../../../desktop/desktop';
import { sendToPage } from '../../shell/bridge';

// A resize by the user changes the native window twice. Around each change the window is invisible, so
// that nobody sees the page at a size it has not been drawn for. Where windows are cut, the desktop hides
// such changes by itself.

const USER_RESIZE_FADE_OUT_MS = 56;
const USER_RESIZE_FADE_IN_MS = 96;
/** Between the change and the fade-in. */
const USER_RESIZE_GEOMETRY_SETTLE_MS = 34;
const USER_RESIZE_OPACITY_FRAME_MS = 16;
const USER_RESIZE_RENDERER_HIDE_TIMEOUT_MS = 120;

/** A transparent window on Windows cannot change its opacity without flicker. */
export function setWindowOpacity(window: DesktopWindow, opacity: number): void {
  if (desktop.os === 'win32' || desktop.windows.areCut || window.isDestroyed()) return;
  window.setOpacity(opacity);
}

interface ResizeFadeOptions {
  windowAlreadyHidden?: boolean;
  /** The page hides its panel before the step. */
  hidesPanel?: boolean;
}

const userResizeOpacityTransitionCancels = new WeakMap<DesktopWindow, () => void>();

/**
 * Fades the window out, runs the step and fades it in again. A new fade or a cancellation runs the step
 * at once if it is still due.
 */
export function runUserResizeOpacityTransition(
  window: DesktopWindow,
  hiddenStep: () => void,
  { windowAlreadyHidden, hidesPanel }: ResizeFadeOptions = {},
): void {
  const { clock } = desktop;
  const cancels = userResizeOpacityTransitionCancels;
  cancels.get(window)?.();
  if (window.isDestroyed()) return;
  if (desktop.windows.areCut) {
    hiddenStep();
    return;
  }

  let timer: Timer;
  let isCancelled = false;
  let isStepDone = false;
  const runStep = () => {
    if (isStepDone) return;
    isStepDone = true;
    hiddenStep();
  };
  const forget = () => {
    if (cancels.get(window) === cancel) cancels.delete(window);
  };
  const cancel = () => {
    isCancelled = true;
    clock.clearTimeout(timer);
    stopWaiting?.();
    forget();
    runStep();
  };
  cancels.set(window, cancel);

  const fadeTo = (target: number, durationMs: number, onEnd: () => void) => {
    if (window.isDestroyed()) return;
    const start = window.getOpacity();
    const startedAt = clock.now();
    const showFrame = () => {
      if (window.isDestroyed()) return;
      const progress = Math.min(1, Math.max(0, clock.now() - startedAt) / durationMs);
      setWindowOpacity(window, start + (target - start) * progress);
      if (progress < 1) timer = clock.setTimeout(showFrame, USER_RESIZE_OPACITY_FRAME_MS);
      else onEnd();
    };
    showFrame();
  };
  const fadeIn = () => fadeTo(1, USER_RESIZE_FADE_IN_MS, forget);

  // The window has to be invisible and, where asked, its panel hidden.
  let conditionsLeft = hidesPanel ? 2 : 1;
  const onHidden = () => {
    conditionsLeft -= 1;
    if (conditionsLeft > 0) return;
    runStep();
    if (!isCancelled) {
      timer = clock.setTimeout(fadeIn, USER_RESIZE_GEOMETRY_SETTLE_MS);
    }
  };
  const stopWaiting = hidesPanel ? waitUntilPanelIsHidden(window, onHidden) : undefined;
  if (windowAlreadyHidden) onHidden();
  else fadeTo(0, USER_RESIZE_FADE_OUT_MS, onHidden);
}

/** `restore` leaves the window fully visible, whether it was fading or not. */
export function cancelUserResizeOpacityTransition(window: DesktopWindow, restore: boolean): void {
  const cancel = userResizeOpacityTransitionCancels.get(window);
  if (cancel) {
    setWindowOpacity(window, 0);
    cancel();
  }
  if (restore) setWindowOpacity(window, 1);
}

// The page hides its panel before the window collapses around it, else the panel would jump.

const userResizeCollapseReadyResolvers = perDesktop(
  () => new Map<number, { token: number; resolve: () => void }>(),
);
const collapse = perDesktop(() => ({ token: 0 }));

/** Or shortly after in any case. Answers how to give up waiting. */
function waitUntilPanelIsHidden({ id, page }: DesktopWindow, onReady: () => void): () => void {
  const { clock } = desktop;
  const resolvers = userResizeCollapseReadyResolvers;
  collapse.token += 1;
  const token = collapse.token;
  if (page.isDestroyed()) {
    onReady();
    return () => {};
  }
  const stopWaiting = () => {
    clock.clearTimeout(timer);
    if (resolvers.get(id)?.token === token) resolvers.delete(id);
  };
  const resolve = () => {
    stopWaiting();
    onReady();
  };
  const timer = clock.setTimeout(resolve, USER_RESIZE_RENDERER_HIDE_TIMEOUT_MS);
  resolvers.set(id, { token, resolve });
  sendToPage(page, 'ColorPickWindowUserResizeCollapsePrepare', token);
  return stopWaiting;
}

/** An answer to an earlier question is ignored. */
export function resolveUserResizeCollapseReady(windowId: number, token: unknown): void {
  const waiting = userResizeCollapseReadyResolvers.get(windowId);
  if (waiting?.token === token) waiting?.resolve();
}
