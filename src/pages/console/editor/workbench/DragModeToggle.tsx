/*
 * Draws a labelled switch in the top right corner of the area around it, or nothing while hidden.
 * It holds no state: the parent owns the checked value and learns of each change through the
 * callback.
 */
import { t } from '../../../kit/translations';
import { Label } from '../../ui/Field';
import { Switch } from '../../ui/Switch';

/**
 * Ties the label to the switch, so both must use it; the page test finds the switch by this id as
 * well.
 */
const SWITCH_ID = 'mapping-modules-drag';

interface DragModeToggleProps {
  checked: boolean;
  hidden: boolean;
  onCheckedChange: (checked: boolean) => void;
}

/** Lets the user exchange whole cards instead of their keys. */
export function DragModeToggle({ checked, hidden, onCheckedChange }: DragModeToggleProps) {
  if (hidden) return null;
  return (
    <div className="absolute top-6 right-6 z-20 flex [@media(max-height:719px)]:top-2 h-9 items-center gap-1.5 rounded-xl bg-white px-3 shadow-[0_1px_2px_rgb(0_0_0/6%),0_4px_16px_rgb(0_0_0/7%)]">
      <Switch
        id={SWITCH_ID}
        checked={checked}
        className="disabled:bg-[#d1d1d6] data-[state=checked]:bg-[#376fff]"
        onCheckedChange={onCheckedChange}
      />
      <Label htmlFor={SWITCH_ID}>{t('MappingModulesWorkbench.drag')}</Label>
    </div>
  );
}
