import {
  type ColorPickCurrentTarget,
  type FullColorInfo,
  withCurrentTarget,
} from '../../color/fullColorInfo';
import {
  consumePendingEditableTargetRestore,
  getColorStateSnapshot,
  setColorStateTarget,
} from '../../state/colors/colorState';
import type { ColorPickerMessageListener } from '../../state/messages/messageBus';
import { getControlledFullColorInfo } from './controlledColor';
import { publishColorPickerCurrentTarget } from './currentTarget';
import { postLegacyTargetChange } from './postColorSelected';

/** The colours with another one selected; null when it is selected already. */
export function prepareControlledColorTargetChange(
  target: ColorPickCurrentTarget,
): FullColorInfo | null {
  const full = getControlledFullColorInfo();
  const changed = withCurrentTarget(full, target);
  return changed === full ? null : changed;
}

/** The transparent colour cannot be edited: selects the last one that can. Null when one was selected. */
function restoreEditableTargetFromTransparent(): FullColorInfo | null {
  const { currentTarget, lastEditableTarget } = getColorStateSnapshot();
  if (currentTarget === 'TRANSPARENT') {
    setColorStateTarget(lastEditableTarget);
    publishColorPickerCurrentTarget(lastEditableTarget);
    return getControlledFullColorInfo();
  }
  return consumePendingEditableTargetRestore() ? getControlledFullColorInfo() : null;
}

/** Called before each edit, so that the device service knows which colour it changes. */
export function notifyRestoredEditableTarget(post: ColorPickerMessageListener): void {
  const full = restoreEditableTargetFromTransparent();
  if (full) postLegacyTargetChange(post, full);
}
