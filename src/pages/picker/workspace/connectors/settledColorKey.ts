import { computed } from '@preact/signals-react';
import { colorInfoToOklch } from '../../color/colorInfoConversions';
import { getColorHistoryColorKey } from '../../state/colors/colorHistory';
import { colorPickerLocalDrag } from '../../state/colors/echoGuard';
import { controlledColorInfo } from '../../sync/colors/controlledColor';

let keyBeforeDrag: string | null = null;

/** The key of the present colour. It stands still during a drag, so that no mark jumps from dot to dot. */
export const settledColorKey = computed(() => {
  if (!colorPickerLocalDrag.value) {
    const color = colorInfoToOklch(controlledColorInfo.value);
    keyBeforeDrag = color ? getColorHistoryColorKey(color) : null;
  }
  return keyBeforeDrag;
});
