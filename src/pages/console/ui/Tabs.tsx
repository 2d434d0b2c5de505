/*
 * Styles Radix's tabs, where a trigger and its content belong together by an equal `value`. The
 * list writes its variant into `data-variant` and is the CSS group `list`. Triggers read the
 * variant from there, so they take no prop for it but must stand inside the list.
 */
import { Tabs as Primitive } from 'radix-ui';
import type { ComponentProps } from 'react';
import { cn } from '../../kit/cn';

/**
 * Radix needs the orientation for its arrow keys, the classes for the layout: horizontal tabs
 * stand above their panel, others beside it.
 */
export function Tabs({
  orientation = 'horizontal',
  className,
  ...rest
}: ComponentProps<typeof Primitive.Root>) {
  return (
    <Primitive.Root
      data-slot="tabs"
      data-orientation={orientation}
      orientation={orientation}
      className={cn('flex gap-3 data-[orientation=horizontal]:flex-col', className)}
      {...rest}
    />
  );
}

export function TabsList({
  variant = 'default',
  className,
  ...rest
}: ComponentProps<typeof Primitive.List> & { variant?: 'default' | 'line' }) {
  return (
    <Primitive.List
      data-slot="tabs-list"
      data-variant={variant}
      className={cn(
        'group/list inline-flex w-fit items-center gap-1',
        variant === 'default' && 'rounded-lg bg-[#f2f2f7] p-1',
        className,
      )}
      {...rest}
    />
  );
}

/**
 * With 'line' the bottom border is there from the start, only transparent, and the active tab
 * colours it. So nothing shifts when the tab changes.
 */
export function TabsTrigger({ className, ...rest }: ComponentProps<typeof Primitive.Trigger>) {
  return (
    <Primitive.Trigger
      data-slot="tabs-trigger"
      className={cn(
        'h-7 rounded-md px-3 text-[13px] text-foreground/60 outline-none transition-colors',
        'hover:text-foreground focus-visible:ring-2 focus-visible:ring-ring',
        'data-[state=active]:bg-background data-[state=active]:text-foreground data-[state=active]:shadow-sm',
        'group-data-[variant=line]/list:rounded-none group-data-[variant=line]/list:border-transparent group-data-[variant=line]/list:border-b-2 group-data-[variant=line]/list:shadow-none',
        'group-data-[variant=line]/list:data-[state=active]:border-primary',
        className,
      )}
      {...rest}
    />
  );
}

/**
 * `min-h-0` lets the panel become lower than its content, so that something inside can scroll.
 */
export function TabsContent({ className, ...rest }: ComponentProps<typeof Primitive.Content>) {
  return (
    <Primitive.Content
      data-slot="tabs-content"
      className={cn('min-h-0 flex-1 outline-none', className)}
      {...rest}
    />
  );
}
