/*
 * Writes a chosen colour into the picker's controlled state and then posts it as a selection. A
 * held slider goes to the preview value and is posted as 'down'; a finished choice goes to the
 * settled value and is posted as 'up'. Stored colours are converted first and then share the
 * commit path. On each path the restored editable target is notified before the colour is written,
 * and the post comes last.
 */
import type { ColorInfo } from '../../../../common/color/colorInfo';
import type { Lch } from '../../../../common/color/spaces';
import { buildColorInfoForApplication } from '../../color/colorInfoBuilders';
import { postColorPickerMessage } from '../../state/messages/messageBus';
import {
  setControlledColorInfo,
  setControlledColorInfoPreview,
} from '../../sync/colors/controlledColor';
import { notifyRestoredEditableTarget } from '../../sync/colors/editableTarget';
import { postColorSelected } from '../../sync/colors/postColorSelected';
import { dismissColorPickerGuide } from '../../sync/controller/dismissColorPickerGuide';

/** A colour on the way: the slider is still held. */
export function previewEditedColor(color: ColorInfo): void {
  dismissColorPickerGuide(postColorPickerMessage);
  notifyRestoredEditableTarget(postColorPickerMessage);
  setControlledColorInfoPreview(color);
  announce(color, 'down');
}

export function commitEditedColor(color: ColorInfo): void {
  dismissColorPickerGuide(postColorPickerMessage);
  commit(color);
}

/** Of the history or a swatch card: its numbers go to the host application unchanged. */
export function applyStoredColor({ l, c, h }: Lch): void {
  // Only the three channels are copied, so further fields of a stored record stay behind.
  commit(buildColorInfoForApplication({ l, c, h }));
}

function commit(color: ColorInfo): void {
  notifyRestoredEditableTarget(postColorPickerMessage);
  setControlledColorInfo(color);
  announce(color, 'up');
}

function announce(originalValue: ColorInfo, mouseOption: 'down' | 'up'): void {
  postColorSelected(postColorPickerMessage, {
    originalValue,
    mouseOption,
    isDraggingHue: false,
    isDraggingCenter: true,
    isKnobAdjust: false,
  });
}
