/*
 * Lays out a control together with its label and texts. The field picks its classes by orientation
 * and styles its children through selectors on their slots and roles. That is why `data-slot` of
 * `FieldContent` matters to the layout: renaming it would change how a horizontal field aligns.
 */
import { cva, type VariantProps } from 'class-variance-authority';
import { Label as Primitive } from 'radix-ui';
import type { ComponentProps } from 'react';
import { cn } from '../../kit/cn';

/**
 * Vertical stretches the children except `sr-only` ones, which must stay tiny to remain hidden.
 * Horizontal centres them, but with a `FieldContent` inside it aligns them to the top and lowers a
 * checkbox or radio by 1 px.
 */
const fieldVariants = cva('flex w-full gap-2', {
  variants: {
    orientation: {
      vertical: 'flex-col [&>*:not(.sr-only)]:w-full',
      horizontal: [
        'items-center has-data-[slot=field-content]:items-start [&>[data-slot=field-label]]:grow',
        'has-data-[slot=field-content]:[&>:is([role=checkbox],[role=radio])]:mt-px',
      ],
      responsive: 'flex-col sm:flex-row sm:items-center',
    },
  },
  defaultVariants: { orientation: 'vertical' },
});

/** A control with what stands beside it. */
export function Field({
  orientation = 'vertical',
  className,
  ...rest
}: ComponentProps<'div'> & VariantProps<typeof fieldVariants>) {
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset does not lay out its children
    <div
      role="group"
      data-slot="field"
      data-orientation={orientation}
      className={cn(fieldVariants({ orientation }), className)}
      {...rest}
    />
  );
}

/**
 * `min-w-0` lets long text wrap instead of pushing its neighbours out of the row.
 */
export function FieldContent({ className, ...rest }: ComponentProps<'div'>) {
  return (
    <div
      data-slot="field-content"
      className={cn('flex min-w-0 flex-1 flex-col gap-0.5 leading-snug', className)}
      {...rest}
    />
  );
}

export function Label({ className, ...rest }: ComponentProps<typeof Primitive.Root>) {
  return (
    <Primitive.Root
      data-slot="label"
      className={cn('select-none text-[13px]', className)}
      {...rest}
    />
  );
}
