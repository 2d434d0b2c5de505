/*
 * Styles Radix's hover card. The content goes through a portal, so a clipping ancestor can't cut
 * it off. By default it is centred on the trigger, 4 px away from it, and keeps 8 px from the
 * edges of the window.
 */
import { HoverCard as Primitive } from 'radix-ui';
import type { ComponentProps } from 'react';
import { cn } from '../../kit/cn';

export function HoverCard(props: ComponentProps<typeof Primitive.Root>) {
  return <Primitive.Root data-slot="hover-card" {...props} />;
}

export const HoverCardTrigger = Primitive.Trigger;

export function HoverCardContent({
  align = 'center',
  sideOffset = 4,
  collisionPadding = 8,
  className,
  ...rest
}: ComponentProps<typeof Primitive.Content>) {
  return (
    <Primitive.Portal>
      <Primitive.Content
        data-slot="hover-card-content"
        align={align}
        sideOffset={sideOffset}
        collisionPadding={collisionPadding}
        className={cn(
          'z-50 w-60 rounded-xl border border-border bg-background p-3 text-[13px] text-foreground shadow-lg outline-none',
          className,
        )}
        {...rest}
      />
    </Primitive.Portal>
  );
}
