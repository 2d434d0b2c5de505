import { DEFAULT_COLOR_PICK_TAB_PLACEMENT } from '../../../common/picker/openDirection';
import {
  normalizeColorPickConfig,
  resolveColorPickWindowMode,
} from '../../../common/picker/windowConfig';
import type {
  ColorPickWindowConfig,
  ColorPickWindowContext,
} from '../../../common/picker/windowRecords';
import {
  type ColorPickApplication,
  type ColorPickWindowMode,
  colorPickApplicationSchema,
} from '../../../common/protocol/colorPickConfig';
import type { DesktopWindow } from '../../../desktop/desktop';
import { isColorPickBandedPenDragFor } from '../../input/penWindowDrag';
import { hidePortalWindowsForParent } from '../../portal/endPortal';
import { sendToPage } from '../../shell/bridge';
import { logger } from '../../shell/logger';
import { cancelFileDialog, shouldKeepOwnerVisibleForFileDialog } from '../focus/fileDialogs';
import { shouldSkipHideForTextEdit } from '../focus/textEdit';
import { finishColorPickNativeWindowDrag } from '../moves/userDrag';
import { windowTrackers } from '../moves/windowTracker';
import {
  invalidatePendingWindowShow,
  nextConfigRevision,
  resolveAllPendingConfigApplied,
  sendConfigPayload,
  waitForConfigApplied,
} from '../page/configHandOver';
import { pullInsideDisplay } from '../places/displayChanges';
import { returnFromHold } from '../places/hold';
import { placeBeforeShow, placeWhereItBelongs } from '../places/placement';
import { flushResidentMoveNotification } from '../places/placeNotices';
import { shouldKeepStoredMonitorLocation } from '../places/rememberedPlaces';
import { cancelUserResizeOpacityTransition } from '../resize/fade';
import { endUserResizeOf } from '../resize/userResize';
import { ensureWindowAlwaysOnTop } from '../window/bounds';
import { getColorPickWindowEntry, isGone, syncMovable } from '../window/lookups';
import { type ColorPickWindowEntry, colorPickWindows } from '../window/registry';
import { showWindowInactive } from '../window/showInactive';
import { buildPickerWindow } from './buildWindow';
import { adoptShowData, type ShowRequestData } from './showData';

/** The device service also writes an application as it once was called. */
type CreateOptions = Partial<Omit<ColorPickWindowConfig, 'application'>> & {
  application?: ColorPickApplication | 'udm';
};

/** Reuses the window that a device already has for the same application and window mode. */
export function createManagedColorPickWindow(
  deviceId: string,
  { application: applicationName, ...options }: CreateOptions = {},
): { windowId: number; created: boolean } {
  const application = applicationName && colorPickApplicationSchema.parse(applicationName);
  const { windowMode } = options;
  const reusable =
    application && windowMode && findReusableWindow(deviceId, application, windowMode);
  if (reusable) {
    const { windowId } = reusable;
    logger.info(
      `[color-pick] window reused: deviceId=${deviceId}, windowId=${windowId}, ` +
        `applicationKey=${application}, windowMode=${windowMode}`,
    );
    return { windowId, created: false };
  }

  const config = normalizeColorPickConfig({ ...options, ...(application && { application }) });
  const window = buildPickerWindow(config);
  window.on('closing', () => announceHide(window));
  window.on('closed', () => colorPickWindows.delete(window.id));
  const entry: ColorPickWindowEntry = {
    windowId: window.id,
    deviceId,
    window,
    pageId: window.page.id,
    config,
    configRevision: 0,
    configWaits: new Map(),
    windowMode,
    application,
    tabPlacement: { ...DEFAULT_COLOR_PICK_TAB_PLACEMENT },
    showToken: 0,
  };
  colorPickWindows.set(window.id, entry);
  const { tabPlacement, configRevision: revision } = entry;
  sendConfigPayload(window, { context: contextOf(entry), config, tabPlacement, revision });
  logger.info(
    `[color-pick] window created: deviceId=${deviceId}, windowId=${window.id}, ` +
      `windowMode=${windowMode ?? 'unset'}, mode=${config.mode}, resident=${config.isResident}, ` +
      `size=${config.width}x${config.height}`,
  );
  return { windowId: window.id, created: true };
}

export function findReusableWindow(
  deviceId: string,
  application: ColorPickApplication,
  windowMode: ColorPickWindowMode,
): ColorPickWindowEntry | undefined {
  return [...colorPickWindows.values()].find(
    entry =>
      entry.deviceId === deviceId &&
      entry.application === application &&
      entry.windowMode === windowMode &&
      !isGone(entry.window),
  );
}

function contextOf({
  deviceId,
  windowId,
  windowMode,
}: ColorPickWindowEntry): ColorPickWindowContext {
  return { deviceId, windowId, windowMode };
}

/**
 * Hands the page its new configuration and shows the window once the page has drawn it. Also answers
 * `shown` when a hide or the closing of the window came first.
 */
export async function showManagedColorPickWindow(
  deviceId: string,
  windowId: number,
  { data }: { data?: ShowRequestData },
): Promise<{ shown: true }> {
  const entry = getColorPickWindowEntry(windowId);
  if (!entry) {
    const message = `color-pick window not found: windowId=${windowId}`;
    logger.error(`[color-pick] ${message}, deviceId=${deviceId}`);
    throw new Error(message);
  }
  const { window } = entry;
  const wasRebound = bindDeviceId(entry, deviceId);
  bindWindowMode(entry, data);
  const position = adoptShowData(entry, data);
  const { showToken } = entry;
  entry.residentHold = undefined;
  syncMovable(entry);
  placeBeforeShow(entry, position);

  // An earlier show that still waits goes on at once.
  resolveAllPendingConfigApplied(entry);
  const revision = nextConfigRevision(entry);
  const applied = waitForConfigApplied(entry, revision);
  sendConfigPayload(window, {
    context: contextOf(entry),
    config: entry.config,
    tabPlacement: entry.tabPlacement,
    revision,
    tabConfig: entry.tabConfig,
    dangerousPanelReports: entry.dangerousPanelReports,
    ...(data?.swatchCardConfigs !== undefined && { swatchCardConfigs: data.swatchCardConfigs }),
  });
  await applied;

  if (isGone(window)) return { shown: true };
  if (entry.showToken !== showToken) {
    logger.info(
      `[color-pick] window show skipped: deviceId=${deviceId}, windowId=${windowId}, ` +
        `revision=${revision}, showToken=${showToken}, currentShowToken=${entry.showToken}`,
    );
    return { shown: true };
  }

  // The cursor may have moved on, the page may have laid its window out anew, or the user has pinned it
  // somewhere else: what the configuration says now counts.
  syncMovable(entry);
  placeWhereItBelongs(entry);
  cancelUserResizeOpacityTransition(window, true);
  showWindowInactive(window, window.getBounds());
  ensureWindowAlwaysOnTop(window);
  placeWhereItBelongs(entry);
  pullInsideDisplay(entry, true);
  if (wasRebound) windowTrackers.get(window)?.refreshHover();

  const { config, windowMode } = entry;
  logger.info(
    `[color-pick] window shown: deviceId=${deviceId}, windowId=${windowId}, ` +
      `windowMode=${windowMode ?? 'unset'}, mode=${config.mode}, resident=${config.isResident}, ` +
      `x=${config.residentX ?? 'na'}, y=${config.residentY ?? 'na'}, revision=${revision}`,
  );
  return { shown: true };
}

/** Answers whether the window served another device before. */
export function bindDeviceId(entry: ColorPickWindowEntry, deviceId: string): boolean {
  if (entry.deviceId === deviceId) return false;
  logger.info(
    `[color-pick] deviceId rebound: ${entry.deviceId} -> ${deviceId}, windowId=${entry.windowId}`,
  );
  // Its controller is no longer the picker's.
  windowTrackers.get(entry.window)?.announceLeave();
  entry.deviceId = deviceId;
  return true;
}

/** The first mode that a show names holds for the window's life. */
export function bindWindowMode(
  entry: ColorPickWindowEntry,
  data: ShowRequestData | undefined,
): void {
  const requested = resolveColorPickWindowMode(data ?? {});
  if (!requested) return;
  entry.windowMode ??= requested;
  if (entry.windowMode !== requested) {
    throw new Error(
      `color-pick windowMode mismatch: windowId=${entry.windowId}, ` +
        `bound=${entry.windowMode}, requested=${requested}`,
    );
  }
}

/** Also answers `hidden` when the user is typing and the window therefore stays. */
export function hideManagedColorPickWindow(deviceId: string, windowId: number): { hidden: true } {
  const entry = getColorPickWindowEntry(windowId);
  if (!entry) return { hidden: true };
  const { window } = entry;
  if (shouldKeepOwnerVisibleForFileDialog() || shouldSkipHideForTextEdit(windowId)) {
    logger.info(
      `[color-pick] skip hide while overlay input open: deviceId=${deviceId}, windowId=${windowId}`,
    );
    return { hidden: true };
  }

  endUserActions(entry);
  if (entry.residentHold) {
    entry.residentHold = undefined;
    returnFromHold(entry);
  }
  if (entry.windowMode === 'resident' && !shouldKeepStoredMonitorLocation(entry)) {
    flushResidentMoveNotification(entry);
  }
  announceHide(window);
  cancelFileDialog(window);
  window.hide();
  logger.info(`[color-pick] window hidden: deviceId=${deviceId}, windowId=${windowId}`);
  return { hidden: true };
}

/** From now on the window counts as gone; its entry stays until it reports that it has closed. */
export function destroyManagedColorPickWindow(
  deviceId: string,
  windowId: number,
): { destroyed: true } {
  const entry = getColorPickWindowEntry(windowId);
  if (!entry) return { destroyed: true };
  endUserActions(entry);
  cancelFileDialog(entry.window);
  entry.window.close();
  logger.info(`[color-pick] window destroyed: deviceId=${deviceId}, windowId=${windowId}`);
  return { destroyed: true };
}

/** Before a window goes: nothing that the user or a show has begun on it may finish later. */
function endUserActions(entry: ColorPickWindowEntry): void {
  invalidatePendingWindowShow(entry);
  endUserResizeOf(entry);
  if (isColorPickBandedPenDragFor(entry.windowId)) finishColorPickNativeWindowDrag(entry, 'pen');
  cancelUserResizeOpacityTransition(entry.window, true);
}

/** The device service, the page and the portal windows hear that the window is about to go. */
export function announceHide(window: DesktopWindow): void {
  windowTrackers.get(window)?.forceMouseOut();
  sendToPage(window.page, 'ColorPickWindowWillHide');
  hidePortalWindowsForParent(window);
}
