/*
 * Shows the slots in the work layout, where a click really moves the selection. The empty
 * background colour makes that slot fall back to its default.
 */
import { useState } from 'react';
import type { Specimen } from '../../../workbench/specimen';
import type { ColorSlotKind } from '../../state/looks/colorSlot';
import { ColorSlot } from './ColorSlot';

export const ColorSlots: Specimen = look => {
  const [selectedKind, setSelectedKind] = useState<ColorSlotKind>('foreground');
  return (
    <ColorSlot
      {...look}
      layoutMode="work"
      foregroundColor="#e6543c"
      backgroundColor=""
      selectedKind={selectedKind}
      onSelect={setSelectedKind}
    />
  );
};
