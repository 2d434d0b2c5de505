/*
 * Styles Radix's popover; root, trigger and anchor are passed on as they are. The content goes
 * through a portal, out of reach of clipping ancestors. By default it is centred, 4 px from its
 * anchor and 8 px clear of the window's edges.
 */
import { Popover as Primitive } from 'radix-ui';
import type { ComponentProps } from 'react';
import { cn } from '../../kit/cn';

export const Popover = Primitive.Root;
export const PopoverTrigger = Primitive.Trigger;
/** With `virtualRef` the popover opens at any rectangle, without an element. */
export const PopoverAnchor = Primitive.Anchor;

export function PopoverContent({
  align = 'center',
  sideOffset = 4,
  collisionPadding = 8,
  className,
  ...rest
}: ComponentProps<typeof Primitive.Content>) {
  return (
    <Primitive.Portal>
      <Primitive.Content
        data-slot="popover-content"
        align={align}
        sideOffset={sideOffset}
        collisionPadding={collisionPadding}
        className={cn(
          'z-50 rounded-xl border border-border bg-background p-2 text-[13px] text-foreground shadow-lg outline-none',
          className,
        )}
        {...rest}
      />
    </Primitive.Portal>
  );
}
