import { normalizeColorPickConfig } from '../../../common/picker/windowConfig';
import type { ColorPickWindowConfig } from '../../../common/picker/windowRecords';
import {
  type ColorPickApplication,
  type ColorPickWindowMode,
  colorPickApplicationSchema,
} from '../../../common/protocol/colorPickConfig';
import { isGone, syncMovable } from '../../registry/lookups';
import { type ColorPickWindowEntry, colorPickWindows } from '../../registry/pickers';
import { logger } from '../../shell/logger';
import { describeConfig, sendConfigPayload } from '../page/configHandOver';
import { keepTabConfig } from '../page/rememberEdits';
import { openPicker } from './openPicker';
import { lookOf, takeWaitingPicker } from './waitingPicker';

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
  const owner = { deviceId, config, windowMode, application };
  const waiting = takeWaitingPicker();
  // Its page is laid out already. It keeps that until a show says how the picker looks.
  const look = waiting && lookOf(waiting.config);
  const entry = waiting ?? openPicker(owner);
  Object.assign(entry, owner);
  keepTabConfig(entry, undefined);
  const { window } = entry;
  syncMovable(entry);
  sendConfigPayload(window, { ...describeConfig(entry), config: { ...config, ...look } });
  logger.info(
    `[color-pick] window created: deviceId=${deviceId}, windowId=${window.id}, ` +
      `windowMode=${windowMode ?? 'unset'}, mode=${config.mode}, resident=${config.isResident}, ` +
      `size=${config.width}x${config.height}`,
  );
  return { windowId: window.id, created: true };
}

function findReusableWindow(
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
