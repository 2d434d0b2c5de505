/*
 * Puts news for the page on its message bus as `operate` messages from `console`. The exported
 * functions share one helper and differ in key and fields; they return nothing, so a caller cannot
 * tell whether anyone listened.
 */
import type { ColorPickWindowConfig } from '../../../../common/picker/windowRecords';
import type { ColorPickMode } from '../../../../common/protocol/colorPickConfig';
import { getActiveColorPickMode } from '../../state/layout/getActiveColorPickMode';
import { ColorPickerMessageKey, postColorPickerMessage } from '../../state/messages/messageBus';
import { residentHold } from '../../state/window/windowState';

// What the device service and the main process say, as the rest of the page hears it.

function postDeviceMessage(key: string, fields: Record<string, unknown>): void {
  postColorPickerMessage({ type: 'operate', sender: 'console', payload: { key, ...fields } });
}

/** `more` has what only a numbered hand-over knows, or is to leave out. */
export function postColorPickConfigFromWindow(
  config: ColorPickWindowConfig,
  more: Record<string, unknown> = {},
): void {
  // The mode depends on the hold at this moment, so whoever changes the hold has to do so before
  // posting. `more` is spread last: its entries replace those above, and one that is undefined
  // blanks its field.
  postDeviceMessage(ColorPickerMessageKey.ColorPickConfig, {
    mode: getActiveColorPickMode(config, residentHold.peek()),
    color: config.color,
    width: config.width,
    height: config.height,
    isResident: config.isResident,
    windowMode: config.windowMode,
    application: config.application,
    showWheelGuide: config.showWheelGuide,
    showLabGuide: config.showLabGuide,
    trackballSensitivity: config.trackballSensitivity,
    openDirection: config.openDirection,
    theme: config.theme,
    ...more,
  });
}

export function postHideResidentIcon(isHideResidentIcon: boolean): void {
  // Callers in the configuration code pass true for a held window in resident mode, and false
  // whenever pinning or following changes.
  postDeviceMessage(ColorPickerMessageKey.HideResidentIcon, { isHideResidentIcon });
}

export function postResidentModeChange(isResident: boolean): void {
  postDeviceMessage(ColorPickerMessageKey.ResidentModeChange, { isResident });
}

export function postColorPickModeChangeToWindow(mode: ColorPickMode): void {
  postDeviceMessage(ColorPickerMessageKey.ModeChange, { mode });
}
