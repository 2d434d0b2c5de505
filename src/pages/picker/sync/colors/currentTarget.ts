import { createSharedSignal } from '../../../kit/createSharedSignal';
import type { ColorPickCurrentTarget } from '../../color/fullColorInfo';
import { getColorStateSnapshot, setColorStateTarget } from '../../state/colors/colorState';
import { application } from '../../state/window/pickerSettings';

const COLOR_PICKER_CURRENT_TARGET_SIGNAL_KEY = 'store.color-pick-current-target';

interface SharedColorTarget {
  application: string | null;
  target: ColorPickCurrentTarget;
}

/** The colour that is selected in the pickers of one host application: fore, back or transparent. */
const colorPickerCurrentTargetSignal = createSharedSignal<SharedColorTarget>(
  COLOR_PICKER_CURRENT_TARGET_SIGNAL_KEY,
  { application: null, target: 'FORE' },
);

/** Windows of a host application that is not known yet share nothing. */
export function shouldApplySharedColorToWindow(
  ofColor: string | null | undefined,
  ofWindow: string | null | undefined,
): boolean {
  return !!ofColor && !!ofWindow && ofColor === ofWindow;
}

export function publishColorPickerCurrentTarget(target: ColorPickCurrentTarget): void {
  const own = application.peek() ?? null;
  const published = colorPickerCurrentTargetSignal.peek();
  if (published.application === own && published.target === target) return;
  colorPickerCurrentTargetSignal.value = { application: own, target };
}

function setColorPickerCurrentTargetFromPeer(target: ColorPickCurrentTarget): void {
  if (getColorStateSnapshot().currentTarget === target) return;
  setColorStateTarget(target);
  publishColorPickerCurrentTarget(target);
}

/** Selects what another window of the same host application selects, until the function is called. */
export function followCurrentTarget(): () => void {
  let isFirst = true;
  return colorPickerCurrentTargetSignal.subscribe(shared => {
    const isOwn = shouldApplySharedColorToWindow(shared.application, application.peek());
    if (!isFirst && isOwn) setColorPickerCurrentTargetFromPeer(shared.target);
    isFirst = false;
  });
}
