import { desktop, perDesktop } from '../../../desktop/current';
import type { DesktopWindow } from '../../../desktop/desktop';
import type { NativeHandle, NativeModule, OverlayRect } from '../../../desktop/nativeModule';
import { logger } from '../../shell/logger';

const reportedTags = perDesktop(() => new Set<string>());
/** Areas that did not start stay off. */
const failedAreas = perDesktop(() => new Map<string, NativeModule>());

/** The system's native module, for the area that the tag names. Linux has none. */
export function loadNativeModules(tag: string): NativeModule | undefined {
  let failure: unknown = '';
  try {
    const module = desktop.loadNativeModule();
    if (module && failedAreas.get(tag) === module) return undefined;
    if (module || desktop.os === 'linux') return module;
  } catch (error) {
    failure = error;
  }
  if (!reportedTags.has(tag)) {
    reportedTags.add(tag);
    const fileName = `native-modules.${desktop.os}-${process.arch}`;
    logger.error(`[${tag}] failed to load native-modules (${fileName})`, failure);
  }
  return undefined;
}

/** Runs the first calls of an area; answers whether it works. */
export function startNativeArea(
  tag: string,
  start: (module: NativeModule) => void,
  failureMessage = `[${tag}] start failed`,
): boolean {
  const module = loadNativeModules(tag);
  if (!module) return false;
  try {
    start(module);
    return true;
  } catch (error) {
    failedAreas.set(tag, module);
    logger.error(failureMessage, error);
    return false;
  }
}

/** Runs one call of the native module; what it throws is logged and answered with the fallback. */
export function callNative<Answer>(
  failureMessage: string,
  fallback: Answer,
  call: () => Answer | undefined,
): Answer {
  try {
    return call() ?? fallback;
  } catch (error) {
    logger.error(failureMessage, error);
    return fallback;
  }
}

/** `tag` names the area that asks. */
export function nativeHandle(
  window: DesktopWindow,
  tag = 'color-pick-morvane-mouse-pass',
): NativeHandle | undefined {
  if (window.isDestroyed()) return undefined;
  return callNative<NativeHandle | undefined>(
    `[${tag}] getNativeWindowHandle failed`,
    undefined,
    () => {
      const handle = window.getNativeHandle();
      return handle.length > 0 ? handle : undefined;
    },
  );
}

export function nativeHandles(windows: Iterable<DesktopWindow>): NativeHandle[] {
  return [...windows].map(window => nativeHandle(window)).filter(handle => handle !== undefined);
}

/** macOS: the module knows windows by their places. */
export function overlayRect(window: DesktopWindow): OverlayRect {
  const { x, y, width, height } = window.getBounds();
  return { left: x, top: y, right: x + width, bottom: y + height };
}
