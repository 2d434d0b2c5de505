/*
 * Renders the key list in a fixed frame of 1440 by 844 pixels, once for each of two data sets. The
 * data function runs inside the returned specimen, so data is set when that is called, not on
 * import.
 */
import type { Specimen } from '../../../workbench/specimen';
import { showSampleData } from '../../testing/sampleData';
import { showShippedPreset } from '../../testing/shippedData';
import { TooltipProvider } from '../../ui/Tooltip';
import { ListModeContainer } from './ListModeContainer';

function list(showData: () => void): Specimen {
  return () => {
    showData();
    return (
      <TooltipProvider>
        <div className="h-[844px] w-[1440px]">
          <ListModeContainer />
        </div>
      </TooltipProvider>
    );
  };
}

export const KeyList = list(() => showSampleData());
export const ShippedPresetInList = list(showShippedPreset);
