/*
 * Shows the component library in a column 440px high, with one HSV slider counted as in use and no
 * drag going on, inside the tooltip provider.
 */
import type { Specimen } from '../../../workbench/specimen';
import { PickerTooltipProvider } from '../../components/tooltip/PickerTooltipProvider';
import { ComponentLibraryPanel } from './ComponentLibraryPanel';

export const ComponentLibrary: Specimen = look => (
  <PickerTooltipProvider>
    <div className="flex h-[440px] flex-col p-2">
      <ComponentLibraryPanel
        {...look}
        activeComponentCounts={new Map([['hsv-slider', 1]])}
        dragSession={null}
      />
    </div>
  </PickerTooltipProvider>
);
