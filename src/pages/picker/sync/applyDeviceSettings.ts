/*
 * Lets through only "operate" messages of the console and writes what they carry into the picker's
 * window state. One key hides or shows the resident icon, another brings the configuration. Each
 * field is checked by itself, so a partial configuration changes just the fields that it holds in
 * the right type.
 */
import { colorPickApplicationSchema } from '../../../common/protocol/colorPickConfig';
import {
  type ColorPickerMessage,
  ColorPickerMessageKey as Key,
} from '../state/messages/messageBus';
import {
  updateApplication,
  updateShowLabGuide,
  updateShowWheelGuide,
  updateSizeFromWidth,
  updateTrackballSensitivity,
} from '../state/window/pickerSettings';
import { updateHideResidentIcon } from '../state/window/windowState';

/** Keeps what messages of the device service say about the picker as a whole. */
export function applyDeviceSettings({ type, sender, payload }: ColorPickerMessage): void {
  if (type !== 'operate' || sender !== 'console') return;
  if (payload.key === Key.HideResidentIcon && typeof payload.isHideResidentIcon === 'boolean') {
    updateHideResidentIcon(payload.isHideResidentIcon);
  }
  if (payload.key !== Key.ColorPickConfig) return;
  const { width, showWheelGuide, showLabGuide, trackballSensitivity } = payload;
  // A value that the schema rejects gives no exception, so the fields below still apply.
  const application = colorPickApplicationSchema.safeParse(payload.application);
  if (application.success) updateApplication(application.data);
  if (typeof width === 'number') updateSizeFromWidth(width);
  if (typeof showWheelGuide === 'boolean') updateShowWheelGuide(showWheelGuide);
  if (typeof showLabGuide === 'boolean') updateShowLabGuide(showLabGuide);
  if (typeof trackballSensitivity === 'number') updateTrackballSensitivity(trackballSensitivity);
}
