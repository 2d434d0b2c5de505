/*
 * Builds a button's classes from one table, a shared base plus one entry each for variant and
 * size. Button looks them up, lets the classes of its user win through cn, and puts the result on
 * a button element or, by way of Slot, on its child.
 */
import { cva, type VariantProps } from 'class-variance-authority';
import { Slot } from 'radix-ui';
import type { ComponentProps } from 'react';
import { cn } from './cn';

/**
 * The base gives every variant a transparent border, so outline only colours it and keeps the
 * size. Sizes repeat properties of the base, as xs does with rounded-md and text-xs, and count on
 * cn to drop the earlier ones.
 */
const buttonVariants = cva(
  [
    'inline-flex shrink-0 items-center justify-center gap-1.5 rounded-lg border border-transparent',
    'font-medium text-sm whitespace-nowrap select-none outline-none transition-colors duration-100',
    'focus-visible:ring-2 focus-visible:ring-ring',
    'aria-invalid:border-destructive',
    'disabled:pointer-events-none disabled:opacity-50',
  ],
  {
    variants: {
      variant: {
        default: 'bg-primary text-primary-foreground hover:bg-primary-hover',
        outline: 'border-border bg-background text-foreground hover:bg-hover',
        secondary: 'bg-secondary text-foreground hover:bg-secondary-hover',
        ghost: 'text-foreground hover:bg-hover',
        destructive: 'bg-destructive text-primary-foreground hover:bg-destructive-hover',
        link: 'text-primary underline-offset-4 hover:underline',
      },
      size: {
        default: 'h-8 px-3',
        xs: 'h-6 rounded-md px-2 text-xs',
        sm: 'h-7 rounded-md px-2.5 text-[13px]',
        lg: 'h-9 px-4',
        icon: 'size-8',
        'icon-xs': 'size-6 rounded-md',
        'icon-sm': 'size-7 rounded-md',
        'icon-lg': 'size-9',
      },
    },
    defaultVariants: { variant: 'default', size: 'default' },
  },
);

interface ButtonProps extends ComponentProps<'button'>, VariantProps<typeof buttonVariants> {
  /** Gives the look and the properties to the single child in place of a button. */
  asChild?: boolean;
}

export function Button({
  variant = 'default',
  size = 'default',
  asChild = false,
  className,
  ...rest
}: ButtonProps) {
  // Slot takes exactly one child element and merges these properties into its own.
  const Element = asChild ? Slot.Root : 'button';
  return (
    <Element
      data-slot="button"
      data-variant={variant}
      data-size={size}
      className={cn(buttonVariants({ variant, size }), className)}
      {...rest}
    />
  );
}
