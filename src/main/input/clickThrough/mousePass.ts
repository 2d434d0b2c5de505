import { desktop, perDesktop } from '../../../desktop/current';
import type { DesktopWindow } from '../../../desktop/desktop';
import type { NativeModule } from '../../../desktop/nativeModule';
import { oncePerTurn } from '../../../desktop/oncePerTurn';
import { createVisibleWindows } from '../../../desktop/visibleWindows';
import { raiseVisibleWindowsAboveColorPicker } from '../../portal/raiseWindows';
import { logger } from '../../shell/logger';
import {
  callNative,
  loadNativeModules,
  nativeHandle,
  nativeHandles,
  overlayRect,
  startNativeArea,
} from '../native/nativeModules';

// While the controller produces mouse input, the native module itself lets it pass through the pickers,
// so that it reaches the painting application below.

const AREA = 'color-pick-morvane-mouse-pass';
const LOG_DRAIN_MS = 200;

function mousePassModule(): NativeModule | undefined {
  const module = loadNativeModules(AREA);
  return module?.startMorvaneMousePass ? module : undefined;
}

const syncPassWindows = oncePerTurn(() => {
  const module = mousePassModule();
  if (!module) return;
  const windows = passWindows.get();
  callNative(`[${AREA}] set windows failed`, undefined, () =>
    module.setMorvaneMousePassWindows?.(nativeHandles(windows)),
  );
  if (desktop.os !== 'darwin') return;
  callNative(`[${AREA}] set overlay rects failed`, undefined, () =>
    module.setMorvaneMousePassOverlayRects?.(windows.map(overlayRect)),
  );
});

const passWindows = perDesktop(() => createVisibleWindows(syncPassWindows));

/** The window takes part while it is visible. */
export function registerColorPickMorvaneMousePassWindow(window: DesktopWindow): void {
  passWindows.register(window);
  if (desktop.os === 'darwin') {
    window.on('move', syncPassWindows);
    window.on('resize', syncPassWindows);
  }
}

/** What the window is to do with clicks whenever the module does not force them through. */
export function notifyColorPickMorvaneMousePassDesiredIgnore(
  window: DesktopWindow,
  ignore: boolean,
): void {
  const handle = nativeHandle(window);
  if (!handle) return;
  callNative(`[${AREA}] set desired-ignore failed`, undefined, () =>
    mousePassModule()?.setMorvaneMousePassDesiredIgnore?.(handle, ignore),
  );
}

export function isColorPickMorvaneMousePassForced(): boolean {
  return callNative(
    `[${AREA}] forced query failed`,
    false,
    () => mousePassModule()?.isMorvaneMousePassForced?.() === true,
  );
}

/** The module still waits for more of the controller's input. */
export function isMorvaneMousePassSettling(): boolean {
  return callNative(
    `[${AREA}] settling query failed`,
    false,
    () => mousePassModule()?.isMorvaneMousePassSettling?.() === true,
  );
}

/** Grows with each mouse input of the controller; 0 before the first. */
export function getMorvaneMousePassLastMs(): number {
  const lastMs = callNative<unknown>(`[${AREA}] activity query failed`, 0, () =>
    mousePassModule()?.getMorvaneMousePassLastMs?.(),
  );
  return typeof lastMs === 'number' && Number.isFinite(lastMs) && lastMs > 0 ? lastMs : 0;
}

export const getPassWindows = () => passWindows.get();

/**
 * Asks the module to end the forcing, so that the pickers take the mouse again; false when it cannot be
 * asked. It may go on forcing for now.
 */
export function restoreMorvaneMousePassForced(): boolean {
  if (!runIfPresent('restoreMorvaneMousePassForced', 'restore')) return false;
  if (isColorPickMorvaneMousePassForced()) return true;
  for (const window of passWindows.get()) {
    notifyColorPickMorvaneMousePassDesiredIgnore(window, false);
    window.setIgnoreMouseEvents(false);
    refreshColorPickWindowComposition(window);
  }
  return true;
}

/** Windows: draws the window anew above the painting application. */
function refreshColorPickWindowComposition(window: DesktopWindow): void {
  if (desktop.os !== 'win32') return;
  window.setAlwaysOnTop(true, 'screen-saver');
  raiseVisibleWindowsAboveColorPicker(window.id);
}

/** Makes the window system look again at what lies under the cursor; false when it cannot. */
export function nudgeMorvaneMousePassHover(): boolean {
  return runIfPresent('nudgeMorvaneMousePassHover', 'hover nudge');
}

/** Lets go of the left button; false when the module cannot. */
export function releaseMorvaneMousePassLeftUp(): boolean {
  return runIfPresent('releaseMorvaneMousePassLeftUp', 'left-up');
}

/** Answers whether the operation exists and has run. */
function runIfPresent(
  name:
    | 'restoreMorvaneMousePassForced'
    | 'nudgeMorvaneMousePassHover'
    | 'releaseMorvaneMousePassLeftUp',
  whatFails: string,
): boolean {
  return callNative(`[${AREA}] ${whatFails} failed`, false, () => {
    const module = mousePassModule();
    module?.[name]?.();
    return module?.[name] !== undefined;
  });
}

/** Answers whether the controller's mouse input passes through the pickers from now on. */
export function startMorvaneMousePass(): boolean {
  const isStarted = startNativeArea(AREA, module => {
    if (!module.startMorvaneMousePass)
      throw new Error('The native module has no mouse pass-through');
    const ok = module.startMorvaneMousePass() === true;
    logger.debug(`[${AREA}] start ok=${ok} tag=0x2B000000`);
  });
  if (!isStarted) return false;
  flushLogs();
  desktop.clock.setInterval(flushLogs, LOG_DRAIN_MS);
  return true;
}

/** The module keeps its own log, to be copied into ours. */
function flushLogs(): void {
  const lines = callNative<string[]>(`[${AREA}] drain logs failed`, [], () =>
    mousePassModule()?.drainMorvaneMousePassLogs?.(),
  );
  for (const line of lines) logger.debug(`[${AREA}] ${line}`);
}
