/*
 * Shows the colour history and keeps one entry marked by its key. Choosing an entry applies its
 * colour and then marks it; an effect takes the mark away once the colour under edit has another
 * key. Entries are chosen from the list that atPress returns, but removed by the keys of the
 * latest render.
 */
import { useSignalEffect } from '@preact/signals-react';
import type { ComponentProps } from 'react';
import { oklchToHex } from '../../../../common/color/oklch';
import { useAimed } from '../../../kit/useAimed';
import { colorInfoToOklch } from '../../color/colorInfoConversions';
import { History } from '../../components/history/History';
import { getColorHistoryColorKey } from '../../state/colors/colorHistory';
import {
  colorHistoryColors,
  colorHistoryIsLoading,
  normalizeColorHistoryFile,
  removeColorHistoryColor,
} from '../../state/colors/colorHistoryFile';
import {
  clearColorPickerHistorySelection,
  colorPickerHistorySelectedKey,
  selectColorPickerHistoryColor,
} from '../../state/colors/historySelection';
import { controlledColorInfo } from '../../sync/colors/controlledColor';
import { applyStoredColor } from './chooseColor';

/** The last used colours; the one that was chosen stays marked until the colour changes. */
export function LegacyHistoryConnector(
  look: Pick<ComponentProps<typeof History>, 'size' | 'theme' | 'layoutMode'>,
) {
  // Reading the loading flag makes the effect run again when it changes, so the file is normalized
  // only once loading is over.
  useSignalEffect(() => {
    if (!colorHistoryIsLoading.value) normalizeColorHistoryFile();
  });
  useSignalEffect(unmarkChangedColor);

  const colors = colorHistoryColors.value;
  const keys = colors.map(getColorHistoryColorKey);
  // With each stroke a colour enters the row and moves the others.
  const { atPress, changesItself } = useAimed(colors);
  return (
    <History
      {...look}
      colors={colors.map(oklchToHex)}
      selectedIndex={keys.indexOf(colorPickerHistorySelectedKey.value ?? '')}
      onSelect={index => {
        const color = atPress()[index];
        if (!color) return;
        // The mark comes after the colour, so that a change of colour during this call cannot
        // clear it.
        applyStoredColor(color);
        selectColorPickerHistoryColor(getColorHistoryColorKey(color));
      }}
      getHexAtPress={index => {
        const color = atPress()[index];
        return color && oklchToHex(color);
      }}
      onRemove={index => {
        const key = keys[index];
        if (key === undefined) return;
        changesItself();
        removeColorHistoryColor(key);
        // The mark goes together with its colour, or the key of a removed entry would stay
        // selected.
        if (key === colorPickerHistorySelectedKey.peek()) clearColorPickerHistorySelection();
      }}
    />
  );
}

function unmarkChangedColor(): void {
  // The colour is read before the early return, so the effect follows it even while nothing is
  // marked; otherwise a later mark would not be cleared. The key is only peeked, so setting a mark
  // does not start this check.
  const color = colorInfoToOklch(controlledColorInfo.value);
  const selectedKey = colorPickerHistorySelectedKey.peek();
  if (selectedKey === null) return;
  // A colour that has no OKLCH form clears the mark as well.
  if (!color || getColorHistoryColorKey(color) !== selectedKey) clearColorPickerHistorySelection();
}
