import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuTrigger,
} from '../../../kit/menu/DropdownMenu';
import type { Specimen } from '../../../workbench/specimen';
import { showSampleData } from '../../testing/sampleData';
import { TooltipProvider } from '../../ui/Tooltip';
import { CardKeyConfig } from './CardKeyConfig';
import { MoreMenuEntries } from './MoreMenuEntries';
import { PresetKeyConfig } from './PresetKeyConfig';
import { PresetKeyFeedbackMenu } from './PresetKeyFeedbackMenu';
import { ShortcutDescForm } from './ShortcutDescEditor';

// A turning key with a function, with shortcuts and with nothing; buttons with a function, a named
// shortcut, a macro; a double press; a combination.
const keyIds = [4, 9, 15, 0, 16, 17, 24, 26];
const [BUTTON, WHEEL] = [0, 9];

export const KeyRows: Specimen = () => {
  showSampleData();
  return (
    <TooltipProvider>
      <div className="flex w-[820px] flex-col gap-1 p-4">
        {keyIds.map(id => (
          <PresetKeyConfig key={id} keyId={id} />
        ))}
      </div>
    </TooltipProvider>
  );
};

/** The bar of the hovered row floats beside its card. Right: as in the list from which keys are chosen. */
export const KeyRowsOfCards: Specimen = () => {
  showSampleData();
  return (
    <TooltipProvider>
      <div className="flex gap-32 p-4">
        {[true, false].map(canEdit => (
          <div
            key={String(canEdit)}
            className="flex w-74 flex-col rounded-xl border border-border p-2"
          >
            {keyIds.map(id => (
              <CardKeyConfig key={id} keyId={id} canEdit={canEdit} />
            ))}
          </div>
        ))}
      </div>
    </TooltipProvider>
  );
};

export const KeyMenus: Specimen = () => {
  showSampleData();
  return (
    <div className="flex h-72 gap-48 p-4">
      {[BUTTON, WHEEL].map(keyId => (
        <DropdownMenu key={keyId} open={true} modal={false}>
          <DropdownMenuTrigger className="self-start">Key {keyId}</DropdownMenuTrigger>
          <DropdownMenuContent className="text-[13px]">
            <MoreMenuEntries keyId={keyId} canClear={true} onEditDescriptions={() => {}} />
          </DropdownMenuContent>
        </DropdownMenu>
      ))}
      <PresetKeyFeedbackMenu type="wave" value={1} onChange={() => {}} />
      <PresetKeyFeedbackMenu type="rotate" value={0} onChange={() => {}} />
    </div>
  );
};

export const ShortcutDescForms: Specimen = () => {
  showSampleData();
  return (
    <div className="flex items-start gap-4 p-4">
      {[16, WHEEL].map(keyId => (
        <div key={keyId} className="min-w-80 rounded-xl border border-border p-4 text-[13px]">
          <ShortcutDescForm keyId={keyId} onClose={() => {}} />
        </div>
      ))}
    </div>
  );
};
