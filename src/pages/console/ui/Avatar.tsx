/*
 * Draws a round frame on Radix's avatar, with a fallback for when no image shows. The root is the
 * CSS group `avatar` and writes its size into `data-size`. The fallback reads it from there, so
 * the size is passed once, to the root.
 */
import { Avatar as Primitive } from 'radix-ui';
import type { ComponentProps } from 'react';
import { cn } from '../../kit/cn';

export function Avatar({
  size = 'default',
  className,
  ...rest
}: ComponentProps<typeof Primitive.Root> & { size?: 'default' | 'sm' }) {
  return (
    <Primitive.Root
      data-slot="avatar"
      data-size={size}
      className={cn(
        'group/avatar flex size-8 shrink-0 overflow-hidden rounded-full select-none data-[size=sm]:size-6',
        className,
      )}
      {...rest}
    />
  );
}

export function AvatarFallback({ className, ...rest }: ComponentProps<typeof Primitive.Fallback>) {
  return (
    <Primitive.Fallback
      data-slot="avatar-fallback"
      className={cn(
        'flex size-full items-center justify-center rounded-full bg-secondary text-[13px]',
        'group-data-[size=sm]/avatar:text-xs',
        className,
      )}
      {...rest}
    />
  );
}
