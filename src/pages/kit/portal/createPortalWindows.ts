/*
 * Keeps the list of a page's portal windows and leads each from its request to its end. A show
 * adds an entry that is "drawing"; once its content is committed, the main process is asked to
 * show the window, and the entry turns "showing" and then "open". The promise of a show settles
 * when its portal ends, with the result that arrives or with false. Every show has a rising
 * request id, by which late answers to a replaced show are told apart from those to the current
 * one.
 */
import { batch, computed, type ReadonlySignal, signal } from '@preact/signals-react';
import type { Size } from '../../../common/geometry';
import { keepPortalWindowKeyPrefix } from '../../../common/portalKeys';
import { logger } from '../logger';
import type { PortalConfig, PortalWindows } from './portalWindowSignal';
import { defaultPortalWindowKey, destroyPortalWindow, findPortalRoot } from './portalWindowTable';

/**
 * A portal whose content has not been committed by then is given up, so that its caller does not
 * wait forever.
 */
const PORTAL_MOUNT_TIMEOUT_MS = 3000;
/**
 * Fills gaps in the size kept in the state. The request to show passes the configured width and
 * height on as they are, even when undefined.
 */
const DEFAULT_SIZE: Size = { width: 400, height: 200 };

/** What is drawn into one portal window. */
export interface PortalLayer {
  readonly windowKey: string;
  readonly config: PortalConfig;
  readonly target: HTMLElement;
  readonly requestId: number;
}

/** A portal from the call that shows it to its end. */
interface Portal extends PortalLayer {
  /** "drawing" until its content stands in the window, which is then shown. */
  readonly phase: 'drawing' | 'showing' | 'open';
  readonly size: Size;
  readonly alwaysOnTop: boolean;
  readonly parentWindow: 'parent' | null;
  readonly settle: (result: unknown) => void;
}

export interface PortalWindowsOfPage extends PortalWindows {
  /** In the order of their latest show. */
  readonly layers: ReadonlySignal<readonly PortalLayer[]>;
  contentCommitted(layer: PortalLayer): void;
  /** Ends all portals of the page. */
  end(): void;
}

export function createPortalWindows(): PortalWindowsOfPage {
  const portals = signal<readonly Portal[]>([]);
  const overlay = signal(false);
  let lastRequestId = 0;

  // `peek` reads without subscribing, so a lookup made while something is drawn does not tie it to
  // the list.
  const find = (key: string) => portals.peek().find(({ windowKey }) => windowKey === key);
  // The key alone is not enough, since a reopened portal has the same key and a new id.
  const isCurrent = ({ windowKey, requestId }: PortalLayer) =>
    find(windowKey)?.requestId === requestId;
  const byKey = <Value>(read: (portal: Portal) => Value) =>
    computed(() =>
      Object.fromEntries(portals.value.map(portal => [portal.windowKey, read(portal)])),
    );

  // Both signals change in one batch, so no reader sees a new list with the old overlay. A portal
  // wants the overlay unless its configuration says false.
  function setPortals(next: readonly Portal[]): void {
    batch(() => {
      portals.value = next;
      overlay.value = next.some(({ config }) => config.showOverlay !== false);
    });
  }
  // Replaces the entry by a copy, so that the signal notices the change. For a key that has no
  // entry, nothing is altered.
  function change(key: string, changes: Partial<Portal>): void {
    portals.value = portals
      .peek()
      .map(portal => (portal.windowKey === key ? { ...portal, ...changes } : portal));
  }
  // The entry leaves the list before the promise settles, so the waiting caller can show the same
  // key again.
  function remove({ windowKey, settle }: Portal, result: unknown): void {
    setPortals(portals.peek().filter(portal => portal.windowKey !== windowKey));
    settle(result);
  }
  function giveUp(layer: PortalLayer): void {
    const portal = find(layer.windowKey);
    if (portal?.requestId === layer.requestId) remove(portal, false);
  }

  /** Names the show that is meant, or all so far. */
  const requestIdOf = (key: string) => find(key)?.requestId ?? lastRequestId;

  const stopResults = api.portal.onPortalResult((key, result, requestId) => {
    const portal = find(key);
    // A result for show 2 must not end show 3 of the same key.
    if (portal && requestId < portal.requestId) return;
    // Keys with the prefix keep their window for the next show. For others it is destroyed, even
    // if the page has no entry for it any more.
    if (!key.startsWith(keepPortalWindowKeyPrefix)) destroyPortalWindow(key);
    if (portal) remove(portal, result);
  });

  return {
    layers: portals,
    hasOverlay: overlay,
    isOpenMap: byKey(({ phase }) => phase === 'open'),
    alwaysOnTopMap: byKey(({ alwaysOnTop }) => alwaysOnTop),
    sizeMap: byKey(({ size }) => size),
    parentWindowMap: byKey(({ parentWindow }) => parentWindow),

    showPortalWindow(windowKey = defaultPortalWindowKey, config = {}) {
      const target = findPortalRoot(windowKey);
      const replaced = find(windowKey);
      // Refuses without using up an id when there is no root to draw into, or when the key is in
      // use and reopening isn't enabled.
      if (!target || (replaced && !config.enableReopen)) return Promise.resolve(false);
      lastRequestId += 1;
      const requestId = lastRequestId;
      return new Promise(resolve => {
        const portal: Portal = {
          windowKey,
          config,
          target,
          requestId,
          phase: 'drawing',
          size: {
            width: config.width ?? DEFAULT_SIZE.width,
            height: config.height ?? DEFAULT_SIZE.height,
          },
          alwaysOnTop: config.alwaysOnTop ?? false,
          parentWindow: config.parentWindow ?? null,
          settle: resolve,
        };
        // The replaced entry goes out in the same step as the new one comes in, at the end, so
        // keys stay unique.
        setPortals([...portals.peek().filter(other => other !== replaced), portal]);
        replaced?.settle(false);
        setTimeout(() => {
          // The timer outlives its show, so it checks that the portal is still the current one and
          // still drawing.
          if (isCurrent(portal) && find(windowKey)?.phase === 'drawing') giveUp(portal);
        }, PORTAL_MOUNT_TIMEOUT_MS);
      });
    },

    async contentCommitted({ windowKey, requestId }) {
      const portal = find(windowKey);
      // Commits are reported on every drawing of the layer; only the first of a current show
      // passes this check.
      if (portal?.requestId !== requestId || portal.phase !== 'drawing') return;
      if (!portal.target.isConnected || !portal.target.hasChildNodes()) return giveUp(portal);
      // Set before waiting, or another commit in the meantime would ask to show the window a
      // second time.
      change(windowKey, { phase: 'showing' });
      // The key may be replaced during this wait. Both ways out compare the id, so a late answer
      // leaves a newer show alone.
      const isShown = await askToShow(portal);
      if (!isShown) giveUp(portal);
      else if (isCurrent(portal)) change(windowKey, { phase: 'open' });
    },

    hidePortalWindow(key, options) {
      api.portal.hide(key, { ...options, requestId: requestIdOf(key) });
    },
    // Only sends the wish. The entry stays until the result comes back through `onPortalResult`.
    endPortalWindow(key, result) {
      api.portal.sendAction(key, result, requestIdOf(key));
    },
    async setAlwaysOnTop(key, alwaysOnTop) {
      // The state follows only after the main process has confirmed, so the maps do not announce a
      // level that was refused.
      const isDone = await api.portal.setAlwaysOnTop(key, alwaysOnTop);
      if (isDone) change(key, { alwaysOnTop });
      return isDone;
    },
    async setSize(key, width, height) {
      const isDone = await api.portal.setSize(key, width, height);
      if (isDone) change(key, { size: { width, height } });
      return isDone;
    },
    setPosition: (key, position) => api.portal.setPosition(key, position),
    async setParentWindow(key, parentWindow) {
      const isDone = await api.portal.setParentWindow(key, parentWindow);
      // Window systems may put a window that changes its parent on another level.
      await Promise.all(
        portals
          .peek()
          .map(({ windowKey, alwaysOnTop }) => api.portal.setAlwaysOnTop(windowKey, alwaysOnTop)),
      );
      if (isDone) change(key, { parentWindow });
      return isDone;
    },
    // Holds until the next portal comes or goes, when `setPortals` works the overlay out anew.
    setOverlay(shown) {
      overlay.value = shown;
    },

    end() {
      // Stops listening first, since the loop below settles each promise itself.
      stopResults();
      for (const portal of portals.peek()) {
        // Hiding looks up the request id in the list, so the list is emptied last. `this` requires
        // that `end` is called on the object.
        this.hidePortalWindow(portal.windowKey, { deferDuringParentMove: false });
        portal.settle(false);
      }
      setPortals([]);
    },
  };
}

/**
 * A failed call counts as not shown, so the portal is given up and its caller gets false instead
 * of an exception.
 */
async function askToShow({ windowKey, config, requestId }: PortalLayer): Promise<boolean> {
  const { alwaysOnTop = false, parentWindow = null, ignoreMouseEvents = false } = config;
  try {
    return await api.portal.show(windowKey, {
      requestId,
      width: config.width,
      height: config.height,
      position: config.position,
      parentWindow,
      detachParentOnWindows: config.detachParentOnWindows ?? false,
      alwaysOnTop,
      alwaysOnTopLevel: config.alwaysOnTopLevel,
      alwaysOnTopRelativeLevel: config.alwaysOnTopRelativeLevel,
      ignoreMouseEvents,
      focusable: config.focusable,
      hideOnParentMove: config.hideOnParentMove ?? false,
      followParentMove: config.followParentMove,
    });
  } catch (error) {
    logger.error(`[portal] the window ${windowKey} could not be shown:`, error);
    return false;
  }
}
