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
const colorPickConfigAppliedResolvers = new Map<number, Map<number, () => void>>();

export function nextColorPickConfigRevision(entry: ColorPickWindowEntry): number {
  entry.configRevision += 1;
  return entry.configRevision;
}

/** A page that still loads gets the payload once it listens. */
export function sendColorPickConfigPayload(
  { page }: DesktopWindow,
  payload: ColorPickConfigPayload,
): void {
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
export function waitForColorPickConfigApplied(
  { windowId, window }: ColorPickWindowEntry,
  revision: number,
): Promise<void> {
  if (window.isDestroyed()) return Promise.resolve();
  return new Promise(resolve => {
    const waits = colorPickConfigAppliedResolvers.get(windowId) ?? new Map<number, () => void>();
    colorPickConfigAppliedResolvers.set(windowId, waits);

    const endWait = () => {
      if (!waits.delete(revision)) return;
      if (waits.size === 0) colorPickConfigAppliedResolvers.delete(windowId);
      desktop.clock.clearTimeout(timer);
      const entry = getColorPickWindowEntry(windowId);
      if (entry) flushPendingColorPickUpdate(entry);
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
export function resolveColorPickConfigApplied(windowId: number, revision: number): void {
  for (const [waitingFor, endWait] of [...(colorPickConfigAppliedResolvers.get(windowId) ?? [])]) {
    if (waitingFor <= revision) endWait();
  }
}

export function resolveAllPendingColorPickConfigApplied(windowId: number): void {
  resolveColorPickConfigApplied(windowId, Infinity);
}

/** A show that waits for its page will find that it was overtaken. */
export function invalidatePendingColorPickWindowShow(entry: ColorPickWindowEntry): void {
  entry.showToken += 1;
  resolveAllPendingColorPickConfigApplied(entry.windowId);
}

/** Colours from another device than the one that the window serves are dropped. */
export function forwardManagedColorPickUpdate(
  deviceId: string,
  windowId: number,
  update: ColorPickUpdateColorData,
): void {
  const entry = getColorPickWindowEntry(windowId);
  if (entry?.deviceId !== deviceId) return;
  if (!sendColorPickUpdate(entry, update)) entry.pendingColorUpdate = update;
}

/** False while the page does not listen yet or has a configuration to apply first. */
export function sendColorPickUpdate(
  { window, windowId, colorUpdateRendererReady }: ColorPickWindowEntry,
  update: ColorPickUpdateColorData,
): boolean {
  if (!colorUpdateRendererReady || colorPickConfigAppliedResolvers.has(windowId)) return false;
  if (window.isDestroyed() || window.page.isDestroyed()) return false;
  sendToPage(window.page, 'ColorPickColorUpdated', update);
  return true;
}

export function flushPendingColorPickUpdate(entry: ColorPickWindowEntry): void {
  const { pendingColorUpdate } = entry;
  if (pendingColorUpdate && sendColorPickUpdate(entry, pendingColorUpdate)) {
    entry.pendingColorUpdate = undefined;
  }
}
