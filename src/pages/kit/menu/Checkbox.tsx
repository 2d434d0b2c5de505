import { Checkbox as Primitive } from 'radix-ui';
import type { ComponentProps } from 'react';
import { cn } from '../cn';
import { MvCheckBoxLine, MvRectangleLine } from '../icons/sharedIcons';

interface CheckboxIconProps {
  checked?: boolean | 'indeterminate';
  /** Classes of the icon, by state. */
  checkedColor?: string;
  uncheckedColor?: string;
}

type CheckboxProps = ComponentProps<typeof Primitive.Root> & CheckboxIconProps;

export function Checkbox({
  checked,
  checkedColor,
  uncheckedColor,
  className,
  ...rest
}: CheckboxProps) {
  return (
    <Primitive.Root
      data-slot="checkbox"
      checked={checked}
      className={cn(
        'flex size-5 shrink-0 items-center justify-center rounded-sm outline-none',
        'focus-visible:ring-2 focus-visible:ring-ring disabled:opacity-50',
        className,
      )}
      {...rest}
    >
      <CheckboxIcon {...{ checked, checkedColor, uncheckedColor }} />
    </Primitive.Root>
  );
}

/** The box alone, for rows that are chosen as a whole. */
export function CheckboxIcon({ checked, checkedColor, uncheckedColor }: CheckboxIconProps) {
  return checked ? (
    <MvCheckBoxLine size={20} className={cn('text-primary', checkedColor)} />
  ) : (
    <MvRectangleLine size={20} className={cn('text-[#8e8e93]', uncheckedColor)} />
  );
}
