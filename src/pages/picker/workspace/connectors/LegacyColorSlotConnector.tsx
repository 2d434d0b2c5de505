/*
 * Hands the picker's two colours and the current target to the colour slot, and turns the slot
 * that the user selects back into a colour target.
 */
import { type ComponentProps, use } from 'react';
import { colorInfoToHex } from '../../color/colorInfoConversions';
import { ColorSlot } from '../../components/colorSlot/ColorSlot';
import {
  type ColorSlotKind,
  colorSlotKindToTarget,
  colorSlotTargetToKind,
} from '../../state/looks/colorSlot';
import { controlledFullColorInfo } from '../../sync/colors/controlledColor';
import { selectColorTarget } from '../../sync/colors/selectColorTarget';
import { TabShownContext } from './TabShownContext';

const selectKind = (kind: ColorSlotKind) => selectColorTarget(colorSlotKindToTarget(kind));

/** The picker's colours, of which one is selected for editing. */
export function LegacyColorSlotConnector(
  look: Pick<ComponentProps<typeof ColorSlot>, 'size' | 'theme' | 'layoutMode'>,
) {
  // Reading the value follows the signal, peeking does not, so a hidden tab is not rendered for
  // each change of colour. When the tab is shown again, the changed context renders it with the
  // present colours.
  const { foreColor, backColor, currentTarget } = use(TabShownContext)
    ? controlledFullColorInfo.value
    : controlledFullColorInfo.peek();
  return (
    <ColorSlot
      {...look}
      foregroundColor={colorInfoToHex(foreColor) ?? ''}
      backgroundColor={colorInfoToHex(backColor) ?? ''}
      selectedKind={colorSlotTargetToKind(currentTarget)}
      onSelect={selectKind}
    />
  );
}
