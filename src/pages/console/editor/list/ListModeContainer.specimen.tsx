import type { Specimen } from '../../../workbench/specimen';
import { showSampleData } from '../../testing/sampleData';
import { TooltipProvider } from '../../ui/Tooltip';
import { ListModeContainer } from './ListModeContainer';

export const KeyList: Specimen = () => {
  showSampleData();
  return (
    <TooltipProvider>
      <div className="h-[844px] w-[1440px]">
        <ListModeContainer />
      </div>
    </TooltipProvider>
  );
};
