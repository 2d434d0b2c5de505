import { desktop } from '../../desktop/current';
import type { DesktopWindow } from '../../desktop/desktop';
import type { NativeModule } from '../../desktop/nativeModule';
import {
  callNative,
  loadNativeModules,
  nativeHandle,
  nativeHandles,
  overlayRect,
} from './nativeModules';
import { oncePerTurn } from './oncePerTurn';
import { createVisibleWindows } from './visibleWindows';

// While the controller produces mouse input, the native module itself lets it pass through the pickers,
// so that it reaches the painting application below.

const AREA = 'color-pick-morvane-mouse-pass';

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

const passWindows = createVisibleWindows(syncPassWindows);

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

/** Makes the window system look again at what lies under the cursor; false when it cannot. */
export function nudgeMorvaneMousePassHover(): boolean {
  return callNative(`[${AREA}] hover nudge failed`, false, () => {
    const module = mousePassModule();
    module?.nudgeMorvaneMousePassHover?.();
    return module?.nudgeMorvaneMousePassHover !== undefined;
  });
}
