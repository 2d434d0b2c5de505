import type { ProtocolColorInfo } from '../../../../common/color/colorInfo';
import type { FullColorInfo } from '../../color/fullColorInfo';
import {
  ColorPickerMessageKey,
  type ColorPickerMessageListener,
} from '../../state/messages/messageBus';

/** A press, a move, a release, or a turn of the controller's knob or ball. */
export type ColorSelectedMouseOption = 'down' | 'move' | 'up' | 'knob';

/** What a component tells of a colour that was chosen on it. */
export interface ColorSelectedData {
  originalValue: ProtocolColorInfo;
  /** Without it, the picker's present colours. */
  originalForeBackValue?: FullColorInfo;
  mouseOption: ColorSelectedMouseOption;
  isDraggingHue: boolean;
  isDraggingCenter: boolean;
  isKnobAdjust: boolean;
  isChangingTarget?: boolean;
  /** The colour as text, and where its indicator stands on the page. */
  color?: string;
  x?: number;
  y?: number;
}

/** Announces a chosen colour; the device service hands it to the host application. */
export function postColorSelected(post: ColorPickerMessageListener, data: ColorSelectedData): void {
  post({
    type: 'sync',
    sender: 'web',
    payload: { key: ColorPickerMessageKey.ColorSelected, data },
  });
}

/** Announces that another colour is selected: fore, back or transparent. */
export function postLegacyTargetChange(
  post: ColorPickerMessageListener,
  originalForeBackValue: FullColorInfo,
): void {
  post({
    type: 'sync',
    sender: 'web',
    payload: { key: ColorPickerMessageKey.TargetChange, data: { originalForeBackValue } },
  });
}
