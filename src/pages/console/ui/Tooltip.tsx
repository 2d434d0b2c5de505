/*
 * Styles Radix's tooltip and narrows down when it opens. The trigger looks at a focus event before
 * Radix does and holds back those that didn't come from the keyboard. Hovering is left to Radix,
 * with the provider's delay.
 */
import { Tooltip as Primitive } from 'radix-ui';
import type { ComponentProps } from 'react';
import { cn } from '../../kit/cn';

/** Tooltips of the page open at once. */
export function TooltipProvider({
  delayDuration = 0,
  ...rest
}: ComponentProps<typeof Primitive.Provider>) {
  return <Primitive.Provider delayDuration={delayDuration} {...rest} />;
}

export const Tooltip = Primitive.Root;

/** Only the keyboard's focus opens the tooltip, not that which a click or a closing menu leaves. */
export function TooltipTrigger({ onFocus, ...rest }: ComponentProps<typeof Primitive.Trigger>) {
  return (
    <Primitive.Trigger
      data-slot="tooltip-trigger"
      onFocus={event => {
        // The caller's handler goes first and may prevent the event itself. Radix runs its own
        // handler after this one and doesn't open on a prevented event.
        onFocus?.(event);
        if (!event.defaultPrevented && !event.currentTarget.matches(':focus-visible')) {
          event.preventDefault();
        }
      }}
      {...rest}
    />
  );
}

/**
 * `data-side` is the side Radix settled on, so a tooltip moved for lack of room still slides away
 * from its trigger. The shadow is a filter and not a box shadow, so it follows the arrow too.
 */
export function TooltipContent({
  sideOffset = 4,
  collisionPadding = 8,
  className,
  children,
  ...rest
}: ComponentProps<typeof Primitive.Content>) {
  return (
    <Primitive.Portal>
      <Primitive.Content
        data-slot="tooltip-content"
        sideOffset={sideOffset}
        collisionPadding={collisionPadding}
        className={cn(
          'pointer-events-none z-50 max-w-80 rounded-lg bg-white px-3 py-1.5 text-[#2b2b2c] text-xs',
          'animate-slide-in data-[side=bottom]:slide-in-from-top-2 data-[side=left]:slide-in-from-right-2',
          'data-[side=right]:slide-in-from-left-2 data-[side=top]:slide-in-from-bottom-2',
          'drop-shadow-[0_1px_4px_rgb(0_0_0/18%)]',
          className,
        )}
        {...rest}
      >
        {children}
        <Primitive.Arrow width={12} height={6} className="fill-white" />
      </Primitive.Content>
    </Primitive.Portal>
  );
}
