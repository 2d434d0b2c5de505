import type { ColorPickConfigPayload } from '../../../common/picker/windowRecords';
import { desktop } from '../../../desktop/current';
import type { DesktopPage, DesktopWindow } from '../../../desktop/desktop';
import { type ColorPickWindowEntry, colorPickWindows } from '../../registry/pickers';
import { sendToPage } from '../../shell/bridge';
import { logger } from '../../shell/logger';
import { getColorsOfApplication } from '../../shell/sharedColorStore';
import { flushPendingColorUpdate } from './colorUpdates';

// A page gets its configuration as numbered revisions and acknowledges each one. A show waits for that,
// so that the window never appears with an old picture, and colours wait with it.

const colorPickConfigAppliedTimeoutMs = 5000;

export function nextConfigRevision(entry: ColorPickWindowEntry): number {
  entry.handOver.revision += 1;
  return entry.handOver.revision;
}

/** What every page is told of its window. */
export function describeConfig(entry: ColorPickWindowEntry): ColorPickConfigPayload {
  const { deviceId, windowId, windowMode, config, tabPlacement, pin, handOver } = entry;
  const context = { deviceId, windowId, windowMode };
  const { isHeld } = pin;
  return { context, config, tabPlacement, isHeld, revision: handOver.revision };
}

/** Added when a payload leaves: the user may have chosen others while it has waited for its page. */
export function withColors(payload: ColorPickConfigPayload): ColorPickConfigPayload {
  return { ...payload, fullColorInfo: getColorsOfApplication(payload.config.application) };
}

/** All that the window was ever told, for a page that knows nothing yet. */
export function describeWholeConfig(entry: ColorPickWindowEntry): ColorPickConfigPayload {
  const { tabConfig, dangerousPanelReports } = entry;
  return { ...describeConfig(entry), tabConfig, dangerousPanelReports };
}

/** For pages that still load. */
const waitingPayloads = new WeakMap<DesktopPage, ColorPickConfigPayload>();

/** A page that still loads gets all payloads as one, once it listens, and so draws itself only once. */
export function sendConfigPayload(
  { id, page }: DesktopWindow,
  payload: ColorPickConfigPayload,
): void {
  const earlier = waitingPayloads.get(page);
  if (!earlier && !page.isLoading()) {
    sendToPage(page, 'ColorPickConfigChanged', withColors(payload));
    return;
  }
  waitingPayloads.set(page, { ...earlier, ...payload });
  if (earlier) return;
  const stopListening = page.on('loaded', () => {
    stopListening();
    const newest = withColors(waitingPayloads.get(page) ?? payload);
    // A later show may have named no tabs.
    const tabConfig = colorPickWindows.get(id)?.tabConfig;
    sendToPage(page, 'ColorPickConfigChanged', { ...newest, tabConfig });
    waitingPayloads.delete(page);
  });
}

/** Answers in any case, since a page may only delay its window: false when the time is over. */
export function waitForConfigApplied(
  entry: ColorPickWindowEntry,
  revision: number,
): Promise<boolean> {
  const { windowId, window } = entry;
  const { waits } = entry.handOver;
  if (window.isDestroyed()) return Promise.resolve(true);
  return new Promise(resolve => {
    const endWait = (isInTime = true) => {
      if (!waits.delete(revision)) return;
      desktop.clock.clearTimeout(timer);
      stopListening();
      flushPendingColorUpdate(entry);
      resolve(isInTime);
    };
    waits.set(revision, () => endWait());
    const stopListening = window.on('closed', () => endWait());
    const timer = desktop.clock.setTimeout(() => {
      logger.warn(
        `[color-pick] config applied timeout: windowId=${windowId}, revision=${revision}, ` +
          `timeoutMs=${colorPickConfigAppliedTimeoutMs}`,
      );
      endWait(false);
    }, colorPickConfigAppliedTimeoutMs);
  });
}

/** The page has applied this revision, and with it every earlier one. */
export function resolveConfigApplied({ handOver }: ColorPickWindowEntry, revision: number): void {
  for (const [waitingFor, endWait] of [...handOver.waits]) {
    if (waitingFor <= revision) endWait();
  }
}

export function resolveAllPendingConfigApplied(entry: ColorPickWindowEntry): void {
  resolveConfigApplied(entry, Infinity);
}

/** A show that waits for its page will find that it was overtaken. */
export function invalidatePendingWindowShow(entry: ColorPickWindowEntry): void {
  entry.handOver.showToken += 1;
  resolveAllPendingConfigApplied(entry);
}
