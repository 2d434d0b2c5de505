import { type ComponentProps, use } from 'react';
import { colorInfoToHex } from '../../../../common/color/colorInfoConversions';
import { getColorInfoByTarget } from '../../../../common/color/fullColorInfo';
import { ColorSlot } from '../../components/colorSlot/ColorSlot';
import {
  type ColorSlotKind,
  colorSlotKindToTarget,
  colorSlotTargetToKind,
} from '../../state/looks/colorSlot';
import { postColorPickerMessage } from '../../state/messages/messageBus';
import {
  controlledFullColorInfo,
  setControlledFullColorInfo,
} from '../../sync/colors/controlledColor';
import { prepareControlledColorTargetChange } from '../../sync/colors/editableTarget';
import { postColorSelected, postLegacyTargetChange } from '../../sync/colors/postColorSelected';
import { TabShownContext } from './TabShownContext';

/** The picker's colours, of which one is selected for editing. */
export function LegacyColorSlotConnector(
  look: Pick<ComponentProps<typeof ColorSlot>, 'size' | 'theme' | 'layoutMode'>,
) {
  const { foreColor, backColor, currentTarget } = use(TabShownContext)
    ? controlledFullColorInfo.value
    : controlledFullColorInfo.peek();
  return (
    <ColorSlot
      {...look}
      foregroundColor={colorInfoToHex(foreColor) ?? ''}
      backgroundColor={colorInfoToHex(backColor) ?? ''}
      selectedKind={colorSlotTargetToKind(currentTarget)}
      onSelect={selectSlot}
    />
  );
}

function selectSlot(kind: ColorSlotKind): void {
  const target = colorSlotKindToTarget(kind);
  const full = prepareControlledColorTargetChange(target);
  if (!full) return;
  setControlledFullColorInfo(full);
  postLegacyTargetChange(postColorPickerMessage, full);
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
