/*
 * Draws one row as a button, with a chevron for something that opens or a checkbox for something
 * that is chosen, and the line between groups of rows. It has no behaviour of its own: click
 * handler and ref arrive among the remaining button props.
 */
import type { ComponentProps } from 'react';
import { cn } from '../../../kit/cn';
import { CheckboxIcon } from '../../../kit/menu/Checkbox';
import { MvDynamicIcon } from '../../icons/MvDynamicIcon';

interface OptionItemProps extends ComponentProps<'button'> {
  text: string;
  /** An open category, or the function of the selected key. */
  active: boolean;
  canDrag?: boolean;
  showChevron?: boolean;
  showCheckbox?: boolean;
}

/** A row of the panel's lists. */
export function BuiltInFunctionOptionItem({
  text,
  active,
  canDrag = false,
  showChevron = false,
  showCheckbox = false,
  className,
  ...rest
}: OptionItemProps) {
  // A row with a chevron reports aria-expanded and the others aria-pressed, never both. The rest
  // is spread last, so a caller's attribute wins over those set here; className is taken out
  // beforehand and merged instead.
  return (
    <button
      type="button"
      data-active={active}
      aria-expanded={showChevron ? active : undefined}
      aria-pressed={showChevron ? undefined : active}
      className={cn(
        'flex h-9 w-full shrink-0 items-center gap-1 rounded-lg pr-1.5 pl-2.5 text-left text-[13px] text-[#4c4c4e]',
        'outline-none transition-colors duration-100 hover:bg-[#f5f5f8]',
        'focus-visible:ring-2 focus-visible:ring-ring focus-visible:ring-inset',
        active && 'bg-[#f2f5ff] text-[#376fff] hover:bg-[#e9eeff]',
        canDrag && 'cursor-grab active:cursor-grabbing',
        className,
      )}
      {...rest}
    >
      <span className="min-w-0 flex-1 truncate">{text}</span>
      {showChevron && <MvDynamicIcon name="chevron-right-line" size={14} className="opacity-50" />}
      {showCheckbox && <CheckboxIcon checked={active} />}
    </button>
  );
}

export function BuiltInFunctionOptionSeparator() {
  return <div aria-hidden className="mx-3 my-1.5 h-px shrink-0 bg-[#ececf1]" />;
}
