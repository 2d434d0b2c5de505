/*
 * Draws an on/off switch on Radix's, which writes its state into `data-state` of both the track
 * and the thumb.
 */
import { Switch as Primitive } from 'radix-ui';
import type { ComponentProps } from 'react';
import { cn } from '../../kit/cn';

interface SwitchProps extends ComponentProps<typeof Primitive.Root> {
  thumbClassName?: string;
}

/**
 * The sizes depend on each other. At 16 px to the rem the track is 36 wide, less 2 of padding on
 * each side leaves 32, and the thumb of 16 moves by 16 to reach the end.
 */
export function Switch({ className, thumbClassName, ...rest }: SwitchProps) {
  return (
    <Primitive.Root
      data-slot="switch"
      className={cn(
        'h-5 w-9 shrink-0 rounded-full bg-[#d1d1d6] p-0.5 outline-none transition-colors',
        'data-[state=checked]:bg-primary focus-visible:ring-2 focus-visible:ring-ring',
        'disabled:cursor-not-allowed disabled:opacity-50',
        className,
      )}
      {...rest}
    >
      <Primitive.Thumb
        className={cn(
          'block size-4 rounded-full bg-white shadow-sm transition-transform',
          'data-[state=checked]:translate-x-4',
          thumbClassName,
        )}
      />
    </Primitive.Root>
  );
}
