import { isSamePoint } from '../../../common/geometry';
import { resolveColorPickTabConfig } from '../../../common/picker/windowConfig';
import { desktop } from '../../../desktop/current';
import { getCreatedPicker, isGone, isResidentActive, syncMovable } from '../../registry/lookups';
import type { ColorPickWindowEntry, EarlyShow } from '../../registry/pickers';
import { sendToPage } from '../../shell/bridge';
import { logger } from '../../shell/logger';
import {
  describeConfig,
  nextConfigRevision,
  resolveAllPendingConfigApplied,
  sendConfigPayload,
  waitForConfigApplied,
} from '../page/configHandOver';
import { pullInsideDisplay } from '../places/displayChanges';
import { placeAtCursor, placeBeforeShow, placeWhereItBelongs } from '../places/placement';
import { cancelUserResizeOpacityTransition } from '../resize/fade';
import { ensureWindowAlwaysOnTop } from '../window/bounds';
import {
  correctPinnedPlace,
  getResidentPosition,
  resolveResidentPinnedPosition,
  setHeld,
  unpin,
} from '../window/pinnedPlace';
import { showWindowInactive } from '../window/showInactive';
import { keepEditExpansion } from '../window/windowLayout';
import { adoptShowData, type ShowRequestData } from './showData';
import { returnBorrowedTabs } from './waitingPicker';

/**
 * Hands the page its new configuration and shows the window once the page has drawn it. Also answers
 * `shown` when a hide or the closing of the window came first.
 */
export async function showManagedColorPickWindow(
  deviceId: string,
  windowId: number,
  { data }: { data?: ShowRequestData },
): Promise<{ shown: true }> {
  const entry = getCreatedPicker(windowId);
  if (!entry) {
    const message = `color-pick window not found: windowId=${windowId}`;
    logger.error(`[color-pick] ${message}, deviceId=${deviceId}`);
    throw new Error(message);
  }
  const { window } = entry;
  const wasRebound = bindDeviceId(entry, deviceId);
  const position = adoptShowData(entry, data);
  returnBorrowedTabs(entry);
  const { showToken } = entry.handOver;
  setHeld(entry, false);
  if (!entry.config.isResident) {
    unpin(entry);
    // At the cursor no edit can go on: its page leaves it, too.
    keepEditExpansion(entry, undefined);
  }
  syncMovable(entry);
  placeBeforeShow(entry, position);

  // An earlier show that still waits goes on at once.
  resolveAllPendingConfigApplied(entry);
  const revision = nextConfigRevision(entry);
  const applied = waitForConfigApplied(entry, revision);
  sendConfigPayload(window, {
    ...describeConfig(entry),
    // Its own, or the user's newer ones.
    tabConfig: resolveColorPickTabConfig(data?.config, entry.windowMode) && entry.tabConfig,
    dangerousPanelReports: entry.dangerousPanelReports,
  });
  const isInTime = await applied;
  await desktop.displays.updateCursor();

  if (entry.hasFailed) throw new Error(`color-pick page keeps crashing: windowId=${windowId}`);
  if (isGone(window)) return { shown: true };
  if (entry.handOver.showToken !== showToken) {
    logger.info(
      `[color-pick] window show skipped: deviceId=${deviceId}, windowId=${windowId}, ` +
        `revision=${revision}, showToken=${showToken}, currentShowToken=${entry.handOver.showToken}`,
    );
    return { shown: true };
  }

  const pinnedPlace = resolveResidentPinnedPosition(entry);
  // The cursor may have moved on, the page may have laid its window out anew, or the user has pinned it
  // somewhere else: what the configuration says now counts.
  syncMovable(entry);
  placeWhereItBelongs(entry);
  cancelUserResizeOpacityTransition(window, true);
  showWindowInactive(window, window.getBounds());
  ensureWindowAlwaysOnTop(window);
  placeWhereItBelongs(entry);
  pullInsideDisplay(entry, isInTime);
  const correctedPlace = getResidentPosition(entry.config);
  entry.earlyShow = isInTime ? undefined : { revision, pinnedPlace, correctedPlace };
  if (wasRebound) entry.tracker.refreshHover();

  const { config, windowMode } = entry;
  logger.info(
    `[color-pick] window shown: deviceId=${deviceId}, windowId=${windowId}, ` +
      `windowMode=${windowMode ?? 'unset'}, mode=${config.mode}, resident=${config.isResident}, ` +
      `x=${config.residentX ?? 'na'}, y=${config.residentY ?? 'na'}, revision=${revision}`,
  );
  return { shown: true };
}

/**
 * The page has applied this revision. A window that could not wait for that has its size only now, and
 * goes where it would have appeared with it, unless the user has found another place meanwhile.
 */
export function settleEarlyShow(entry: ColorPickWindowEntry, appliedRevision: number): void {
  const { earlyShow, followedCursor } = entry;
  if (!earlyShow || appliedRevision < earlyShow.revision) return;
  entry.earlyShow = undefined;
  if (isResidentActive(entry)) returnToPinnedPlace(entry, earlyShow);
  else placeAtCursor(entry, followedCursor);
  // For the page, the window is shown with this configuration from now on.
  if (entry.window.isVisible()) sendToPage(entry.window.page, 'ColorPickWindowDidShow');
}

function returnToPinnedPlace(
  entry: ColorPickWindowEntry,
  { pinnedPlace, correctedPlace }: EarlyShow,
): void {
  if (!pinnedPlace || !isSamePoint(getResidentPosition(entry.config), correctedPlace)) return;
  correctPinnedPlace(entry, pinnedPlace);
  placeWhereItBelongs(entry);
  pullInsideDisplay(entry, true);
}

/** Answers whether the window served another device before. */
function bindDeviceId(entry: ColorPickWindowEntry, deviceId: string): boolean {
  if (entry.deviceId === deviceId) return false;
  logger.info(
    `[color-pick] deviceId rebound: ${entry.deviceId} -> ${deviceId}, windowId=${entry.windowId}`,
  );
  // Its controller is no longer the picker's.
  entry.tracker.announceLeave();
  entry.deviceId = deviceId;
  return true;
}
