import type { ComponentProps } from 'react';
import { cn } from '../../kit/cn';

/** Stands where something is still to come. */
export function Skeleton({ className, ...rest }: ComponentProps<'div'>) {
  return (
    <div
      data-slot="skeleton"
      className={cn('animate-pulse rounded-lg bg-[#ececf1]', className)}
      {...rest}
    />
  );
}
