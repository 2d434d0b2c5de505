/*
 * Posts a confirmation of the wheel guide if the guide is showing; the flag itself stays as it is,
 * for the listener to change.
 */
import {
  ColorPickerMessageKey,
  type ColorPickerMessageListener,
} from '../../state/messages/messageBus';
import { showWheelGuide } from '../../state/window/pickerSettings';

/** Who changes a colour has understood the wheel. */
export function dismissColorPickerGuide(post: ColorPickerMessageListener): void {
  if (!showWheelGuide.peek()) return;
  post({
    type: 'sync',
    sender: 'web',
    payload: { key: ColorPickerMessageKey.GuidanceConfirm, guideType: 'wheel' },
  });
}
