/*
 * Shows the whole workbench on sample data in a frame of 1440 by 844 pixels, with the tooltip
 * provider and the toaster around it.
 */
import type { Specimen } from '../../../workbench/specimen';
import { showSampleData } from '../../testing/sampleData';
import { Toaster2 } from '../../ui/Toaster2';
import { TooltipProvider } from '../../ui/Tooltip';
import { MappingModulesWorkbench } from './MappingModulesWorkbench';

export const CardWorkbench: Specimen = () => {
  showSampleData();
  return (
    <TooltipProvider>
      <div className="h-[844px] w-[1440px] overflow-hidden">
        <MappingModulesWorkbench />
      </div>
      <Toaster2 />
    </TooltipProvider>
  );
};
