import type { FunctionComponent } from 'react';
import type { ColorPickTheme } from '../../common/picker/theme';
import type { ColorPickerSizeLevel } from '../picker/state/looks/sizeLevel';

export interface SpecimenLook {
  size: ColorPickerSizeLevel;
  theme: ColorPickTheme;
}

/**
 * One thing to look at on the workbench. "ColorSlot.specimen.tsx" beside the component exports its
 * specimens by name: `export const ColorSlotInWork: Specimen = ({ size, theme }) => …`
 */
export type Specimen = FunctionComponent<SpecimenLook>;
