import { widthToPanelSize } from '../../../common/picker/panelSize';
import {
  DEFAULT_COLOR_PICK_CONFIG,
  normalizeColorPickConfig,
} from '../../../common/picker/windowConfig';
import type { ColorPickWindowConfig } from '../../../common/picker/windowRecords';
import { desktop } from '../../../desktop/current';
import type { DesktopPage, DesktopWindow } from '../../../desktop/desktop';
import { getColorPickWindowEntry } from '../../registry/lookups';
import { type ColorPickWindowEntry, colorPickWindows } from '../../registry/pickers';
import { logger } from '../../shell/logger';
import { createManagedColorPickWindow } from './createWindow';
import { destroyManagedColorPickWindow } from './hideWindow';
import { showManagedColorPickWindow } from './showWindow';

// Pages can open pickers without a device: one resident and one temporary window, each bound to a device
// id of its own that no controller has.

function getLocalDeviceId(isResident: boolean): string {
  return isResident ? 'ipc-local-resident' : 'ipc-local-temporary';
}

export function getLocalEntry(isResident: boolean): ColorPickWindowEntry | undefined {
  const deviceId = getLocalDeviceId(isResident);
  const entry = [...colorPickWindows.values()].find(candidate => candidate.deviceId === deviceId);
  return entry && getColorPickWindowEntry(entry.windowId);
}

/**
 * Opens the local picker of that residency, or shows the open one again. A temporary one has no button that
 * closes it, so it goes with the page that has opened it.
 */
export async function showLocalWindow(
  config: Partial<ColorPickWindowConfig>,
  opener?: DesktopPage,
): Promise<DesktopWindow> {
  const windowMode = config.windowMode ?? (config.isResident ? 'resident' : 'temporary');
  const isResident = windowMode === 'resident';
  const normalized = normalizeColorPickConfig({ ...config, windowMode, isResident });
  const openEntry = getLocalEntry(isResident);
  const entry = openEntry ?? createLocalWindow(normalized);
  if (!openEntry && !isResident && opener) {
    entry.window.on(
      'closed',
      opener.on('destroyed', () => closeLocalWindow(isResident)),
    );
  }

  const { width, openDirection } = normalized;
  const panelSize = widthToPanelSize(width);
  const modeConfig = isResident
    ? { residentModeConfig: { panelSize } }
    : { tempModeConfig: { panelSize, openDirection } };
  await showManagedColorPickWindow(entry.deviceId, entry.windowId, {
    data: { windowMode, autoShow: isResident, config: modeConfig },
  });
  return entry.window;
}

function createLocalWindow(config: ColorPickWindowConfig): ColorPickWindowEntry {
  const deviceId = getLocalDeviceId(config.isResident);
  const { windowId } = createManagedColorPickWindow(deviceId, config);
  const entry = getColorPickWindowEntry(windowId);
  if (entry) return entry;
  const message = 'failed to create color-pick window for IPC';
  logger.error(`[color-pick] ${message}: deviceId=${deviceId}`);
  throw new Error(message);
}

export function closeLocalWindow(isResident: boolean): void {
  const entry = getLocalEntry(isResident);
  if (entry) destroyManagedColorPickWindow(entry.deviceId, entry.windowId);
}

/** Development runs only. */
export async function openLocalDevTools(isResident: boolean): Promise<void> {
  if (desktop.app.isPackaged) return;
  const window =
    getLocalEntry(isResident)?.window ??
    (await showLocalWindow({ ...DEFAULT_COLOR_PICK_CONFIG, isResident }));
  window.page.openDevTools();
}
