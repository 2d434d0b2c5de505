/*
 * Makes another colour the selected one, then announces it twice: as a change of target and as a
 * chosen colour. Selecting the present target again changes and posts nothing.
 */
import { type ColorPickCurrentTarget, getColorInfoByTarget } from '../../color/fullColorInfo';
import { postColorPickerMessage } from '../../state/messages/messageBus';
import { setControlledFullColorInfo } from './controlledColor';
import { prepareControlledColorTargetChange } from './editableTarget';
import { postColorSelected, postLegacyTargetChange } from './postColorSelected';

/** The user selects another of the picker's colours for editing. */
export function selectColorTarget(target: ColorPickCurrentTarget): void {
  const full = prepareControlledColorTargetChange(target);
  if (!full) return;
  setControlledFullColorInfo(full);
  postLegacyTargetChange(postColorPickerMessage, full);
  // Carries the newly selected slot's colour, with isChangingTarget set to tell this from an edit;
  // no drag is under way.
  postColorSelected(postColorPickerMessage, {
    originalValue: getColorInfoByTarget(full, target),
    originalForeBackValue: full,
    mouseOption: 'up',
    isDraggingHue: false,
    isDraggingCenter: false,
    isKnobAdjust: false,
    isChangingTarget: true,
  });
}
