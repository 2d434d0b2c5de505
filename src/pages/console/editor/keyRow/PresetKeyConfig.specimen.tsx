import type { Specimen } from '../../../workbench/specimen';
import { showSampleData } from '../../testing/sampleData';
import { TooltipProvider } from '../../ui/Tooltip';
import { PresetKeyConfig } from './PresetKeyConfig';

// A turning key with a function, with shortcuts and with nothing; buttons with a function, a named
// and a nameless shortcut, a macro; a double press; a combination.
const keyIds = [4, 9, 15, 0, 3, 16, 17, 24, 26];

export const KeyRows: Specimen = () => {
  showSampleData();
  return (
    <TooltipProvider>
      <div className="flex w-[820px] flex-col gap-1 p-4">
        {keyIds.map(id => (
          <PresetKeyConfig key={id} keyId={id} className="h-11 px-3" />
        ))}
      </div>
    </TooltipProvider>
  );
};

export const KeyRowsOfCards: Specimen = () => {
  showSampleData();
  return (
    <TooltipProvider>
      <div className="flex gap-4 p-4">
        {[false, true].map(disableEdit => (
          <div key={String(disableEdit)} className="flex w-74 flex-col rounded-xl border p-2">
            {keyIds.map(id => (
              <PresetKeyConfig
                key={id}
                keyId={id}
                compact={true}
                showName={false}
                disableEdit={disableEdit}
              />
            ))}
          </div>
        ))}
      </div>
    </TooltipProvider>
  );
};
