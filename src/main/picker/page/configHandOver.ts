import type { ColorPickConfigPayload } from '../../../common/picker/windowRecords';
import type { ColorPickUpdateColorData } from '../../../common/protocol/pickerMessages';
import { desktop } from '../../../desktop/current';
import type { DesktopWindow } from '../../../desktop/desktop';
import { sendToPage } from '../../shell/bridge';
import { logger } from '../../shell/logger';
import { getColorPickWindowEntry } from '../window/lookups';
import type { ColorPickWindowEntry } from '../window/registry';

// A page gets its configuration as numbered revisions and acknowledges each one. A show waits for that,
// so that the window never appears with an old picture, and colours wait with it.

export const colorPickConfigAppliedTimeoutMs = 5000;

/** The ends of the open waits, by window and revision. */
const configAppliedResolvers = new Map<number, Map<number, () => void>>();

export function nextConfigRevision(entry: ColorPickWindowEntry): number {
  entry.configRevision += 1;
  return entry.configRevision;
}

/** A page that still loads gets the payload once it listens. */
export function sendConfigPayload({ page }: DesktopWindow, payload: ColorPickConfigPayload): void {
  const send = () => sendToPage(page, 'ColorPickConfigChanged', payload);
  if (!page.isLoading()) {
    send();
    return;
  }
  const stopListening = page.on('loaded', () => {
    stopListening();
    send();
  });
}

/** Resolves in any case: a page that never answers only delays its window. */
export function waitForConfigApplied(
  { windowId, window }: ColorPickWindowEntry,
  revision: number,
): Promise<void> {
  if (window.isDestroyed()) return Promise.resolve();
  return new Promise(resolve => {
    const waits = configAppliedResolvers.get(windowId) ?? new Map<number, () => void>();
    configAppliedResolvers.set(windowId, waits);

    const endWait = () => {
      if (!waits.delete(revision)) return;
      if (waits.size === 0) configAppliedResolvers.delete(windowId);
      desktop.clock.clearTimeout(timer);
      const entry = getColorPickWindowEntry(windowId);
      if (entry) flushPendingColorUpdate(entry);
      resolve();
    };
    waits.set(revision, endWait);
    const timer = desktop.clock.setTimeout(() => {
      logger.warn(
        `[color-pick] config applied timeout: windowId=${windowId}, revision=${revision}, ` +
          `timeoutMs=${colorPickConfigAppliedTimeoutMs}`,
      );
      endWait();
    }, colorPickConfigAppliedTimeoutMs);
  });
}

/** The page has applied this revision, and with it every earlier one. */
export function resolveConfigApplied(windowId: number, revision: number): void {
  for (const [waitingFor, endWait] of [...(configAppliedResolvers.get(windowId) ?? [])]) {
    if (waitingFor <= revision) endWait();
  }
}

export function resolveAllPendingConfigApplied(windowId: number): void {
  resolveConfigApplied(windowId, Infinity);
}

/** A show that waits for its page will find that it was overtaken. */
export function invalidatePendingWindowShow(entry: ColorPickWindowEntry): void {
  entry.showToken += 1;
  resolveAllPendingConfigApplied(entry.windowId);
}

/** Colours from another device than the one that the window serves are dropped. */
export function forwardManagedColorPickUpdate(
  deviceId: string,
  windowId: number,
  update: ColorPickUpdateColorData,
): void {
  const entry = getColorPickWindowEntry(windowId);
  if (entry?.deviceId !== deviceId) return;
  if (!sendColorUpdate(entry, update)) entry.pendingColorUpdate = update;
}

/** False while the page does not listen yet or has a configuration to apply first. */
export function sendColorUpdate(
  { window, windowId, colorUpdateRendererReady }: ColorPickWindowEntry,
  update: ColorPickUpdateColorData,
): boolean {
  if (!colorUpdateRendererReady || configAppliedResolvers.has(windowId)) return false;
  if (window.isDestroyed() || window.page.isDestroyed()) return false;
  sendToPage(window.page, 'ColorPickColorUpdated', update);
  return true;
}

export function flushPendingColorUpdate(entry: ColorPickWindowEntry): void {
  const { pendingColorUpdate } = entry;
  if (pendingColorUpdate && sendColorUpdate(entry, pendingColorUpdate)) {
    entry.pendingColorUpdate = undefined;
  }
}
