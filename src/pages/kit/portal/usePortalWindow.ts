/*
 * Binds one window key to the page's published portals and to the table of opened windows. Getters
 * read signals through `.value`, which lets a component follow them, while the methods use `peek`
 * and so subscribe to nothing. Showing first ensures the window, then hands over to the provider.
 */
import { useEffect, useMemo } from 'react';
import type { Size } from '../../../common/geometry';
import { keepPortalWindowKeyPrefix } from '../../../common/portalKeys';
import type { PortalHideOptions, PortalPositionOptions } from '../../../common/portalRecords';
import { type PortalConfig, portalWindowSignal } from './portalWindowSignal';
import {
  defaultPortalWindowKey,
  ensurePortalWindow,
  type PortalWindowOptions,
  preparePortalWindow,
} from './portalWindowTable';

/**
 * One shared object, so `size` keeps its identity while the key has none. It must not be changed.
 */
const NO_SIZE: Size = { width: 0, height: 0 };

type PortalWindowHookOptions = Partial<Omit<PortalWindowOptions, 'squareCorners'>>;

/**
 * One portal window of the page. A component follows those of its values that it reads. Without a
 * provider in the page nothing can be shown, and whatever answers, answers false.
 */
export function usePortalWindow(options: PortalWindowHookOptions = {}) {
  const {
    windowKey = defaultPortalWindowKey,
    transparent,
    hasShadow,
    focusable,
    blurring,
  } = options;
  // Compares the single values, because callers may pass a new options object with each render.
  // The effect below runs again only when one of them changes.
  const portal = useMemo(
    () => portalWindow({ windowKey, transparent, hasShadow, focusable, blurring }),
    [windowKey, transparent, hasShadow, focusable, blurring],
  );
  // The function that `prepare` returns becomes the cleanup and calls off an opening that is still
  // pending.
  useEffect(() => portal.prepare(), [portal]);
  return portal;
}

function portalWindow(options: PortalWindowOptions) {
  const { windowKey } = options;
  const isKept = windowKey.startsWith(keepPortalWindowKeyPrefix);
  return {
    windowKey,
    get isOpen() {
      return portalWindowSignal.value?.isOpenMap.value[windowKey] ?? false;
    },
    get isAlwaysOnTop() {
      return portalWindowSignal.value?.alwaysOnTopMap.value[windowKey] ?? false;
    },
    get size() {
      return portalWindowSignal.value?.sizeMap.value[windowKey] ?? NO_SIZE;
    },
    get parentWindow() {
      return portalWindowSignal.value?.parentWindowMap.value[windowKey] ?? null;
    },
    get hasOverlay() {
      return portalWindowSignal.value?.hasOverlay.value ?? false;
    },

    /** A window that is kept is there before it is first needed. */
    prepare: () => (isKept ? preparePortalWindow(options) : undefined),
    async showPortalWindow(config: PortalConfig = {}): Promise<unknown> {
      await ensurePortalWindow(options);
      // The config wins unless it leaves `focusable` undefined: false there beats true in the
      // options.
      const { focusable = options.focusable } = config;
      const shown = portalWindowSignal
        .peek()
        ?.showPortalWindow(windowKey, { ...config, focusable });
      // `??` tests the promise, not its result, so false stands for a missing provider and a
      // portal's own result passes unchanged.
      return shown ?? false;
    },
    hidePortalWindow(hideOptions?: PortalHideOptions): void {
      portalWindowSignal.peek()?.hidePortalWindow(windowKey, hideOptions);
    },
    async setAlwaysOnTop(alwaysOnTop: boolean): Promise<boolean> {
      return portalWindowSignal.peek()?.setAlwaysOnTop(windowKey, alwaysOnTop) ?? false;
    },
    async setSize(width: number, height: number): Promise<boolean> {
      return portalWindowSignal.peek()?.setSize(windowKey, width, height) ?? false;
    },
    async setParentWindow(parent: 'parent' | null): Promise<boolean> {
      return portalWindowSignal.peek()?.setParentWindow(windowKey, parent) ?? false;
    },
    async setPosition(position: PortalPositionOptions): Promise<boolean> {
      return portalWindowSignal.peek()?.setPosition(windowKey, position) ?? false;
    },
    // Takes no key, as the overlay belongs to the page.
    setOverlay(shown: boolean): void {
      portalWindowSignal.peek()?.setOverlay(shown);
    },
  };
}
