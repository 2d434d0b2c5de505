/*
 * Draws a text field as a bordered box with an optional prefix and a bare input. Size and rounding
 * belong to the box, while the remaining props go to the input.
 */
import { cva, type VariantProps } from 'class-variance-authority';
import type { ComponentProps, ReactNode } from 'react';
import { cn } from '../../kit/cn';

/**
 * The box takes the focus colour through `focus-within`, since the input inside has no outline.
 */
const inputVariants = cva(
  [
    'flex items-center gap-1.5 border border-border bg-background px-2.5 text-[13px] text-foreground',
    'transition-colors focus-within:border-[#7c6cf2]',
  ],
  {
    variants: {
      inputSize: {
        xs: 'h-6 w-24',
        small: 'h-8 w-[286px]',
        medium: 'h-9 w-full',
        large: 'h-10 w-full',
      },
      rounded: { default: 'rounded-lg', round: 'rounded-full' },
    },
    defaultVariants: { inputSize: 'small', rounded: 'default' },
  },
);

/**
 * HTML's own `prefix` attribute is a string, so it is left out to make room for a node.
 */
type InputProps = Omit<ComponentProps<'input'>, 'prefix'> &
  VariantProps<typeof inputVariants> & {
    /** Stands before the text. */
    prefix?: ReactNode;
  };

/** A text field in its box; `className` is that of the box. */
export function Input({ className, inputSize, rounded, prefix, ...rest }: InputProps) {
  return (
    <span className={cn(inputVariants({ inputSize, rounded }), className)}>
      {prefix}
      <input className="min-w-0 flex-1 bg-transparent outline-none" {...rest} />
    </span>
  );
}
