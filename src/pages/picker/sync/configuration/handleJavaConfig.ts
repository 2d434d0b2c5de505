/*
 * Takes a configuration that the device service sends into an open window: it becomes the window's
 * record, goes to the main process and is then told to the page. `kept.config` is replaced at
 * once, and the page is told from `kept` only after the main process has answered and
 * `afterColorDrag` runs the callback, so a patch made meanwhile is included.
 */
import { mapConfigItemToWindowConfig } from '../../../../common/picker/windowConfig';
import type { ColorPickWindowConfig } from '../../../../common/picker/windowRecords';
import type { ColorPickWindowMode } from '../../../../common/protocol/colorPickConfig';
import type { ColorPickConfigData } from '../../../../common/protocol/pickerMessages';
import { logger } from '../../../kit/logger';
import { updateDangerousPanelReports } from '../../state/cards/dangerousPanelReports';
import { residentHold, updateResidentHold } from '../../state/window/windowState';
import type { KeptWindow } from '../keptWindow';
import { pickerWindow } from '../pickerWindow';
import { afterColorDrag } from './afterColorDrag';
import { postColorPickConfigFromWindow, postHideResidentIcon } from './postDeviceMessages';

/** The device service configures the picker anew while it is open. */
export function handleJavaConfig(data: ColorPickConfigData, kept: KeptWindow): void {
  // Here the mode of the window's context wins over that of the message; the mapping below asks
  // the message first.
  const boundMode = kept.context.windowMode ?? data.windowMode ?? undefined;
  if (boundMode !== 'temporary' && !data.config.residentModeConfig?.isResident) {
    updateResidentHold(false);
  }
  const config = mapJavaConfigToWindowConfig(data, boundMode, kept.config);
  kept.config = config;
  updateDangerousPanelReports(data.dangerousPanelReports);
  // Comes after the hold may have been dropped above, as the answer depends on it.
  postHideResidentIcon(config.windowMode === 'resident' && residentHold.peek());
  pickerWindow()
    .updateConfig(config)
    .then(() => afterColorDrag(() => postColorPickConfigFromWindow(kept.config)))
    .catch(error => logger.error('[color-pick] updating the configuration failed:', error));
}

/** The window keeps the colour and the host application that it shows. */
function mapJavaConfigToWindowConfig(
  { config, windowMode, showWheelGuide, showLabGuide }: ColorPickConfigData,
  boundMode: ColorPickWindowMode | undefined,
  previous: ColorPickWindowConfig,
): ColorPickWindowConfig {
  const mode = windowMode ?? boundMode;
  // A plain `false` is an answer too. If the flag is absent, a temporary window that is pinned
  // stays pinned: `previous.isResident` of true is handed on as true.
  const saysResident = typeof config.tempModeConfig?.isResident === 'boolean';
  const keepsResident = mode === 'temporary' && boundMode === 'temporary' && !saysResident;
  const mapped = mapConfigItemToWindowConfig(config, {
    windowMode: mode,
    isResident: mode === 'resident' || (keepsResident ? previous.isResident : undefined),
    showWheelGuide: showWheelGuide ?? undefined,
    showLabGuide: showLabGuide ?? undefined,
  });
  // An empty previous colour gives way to the mapped one, whereas the application stays even when
  // it is undefined.
  return { ...mapped, color: previous.color || mapped.color, application: previous.application };
}
