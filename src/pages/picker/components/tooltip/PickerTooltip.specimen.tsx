import type { Specimen } from '../../../workbench/specimen';
import { MvColorSettingLine } from '../../state/looks/icons';
import { PickerTooltip } from './PickerTooltip';
import { PickerTooltipProvider } from './PickerTooltipProvider';

/** Hover an icon for a second. */
export const Tooltips: Specimen = ({ theme }) => (
  <PickerTooltipProvider>
    <div className="flex justify-between p-4 pt-12">
      {['Settings', 'A text that is too long for its bubble', 'Right'].map(label => (
        <PickerTooltip key={label} label={label} theme={theme}>
          <button type="button" aria-label={label}>
            <MvColorSettingLine size={20} />
          </button>
        </PickerTooltip>
      ))}
    </div>
  </PickerTooltipProvider>
);
