/*
 * Wraps the Radix slider in the picker's look and lets the caller restyle the track, range and
 * knob separately. Props that are not about these parts, such as value and change handlers, go to
 * the Radix root unchanged.
 */
import { Slider as RadixSlider } from 'radix-ui';
import type { ComponentProps, CSSProperties } from 'react';
import { cn } from '../../kit/cn';

/**
 * `className` applies to the root; these extra ones reach the inner parts.
 */
interface SliderProps extends ComponentProps<typeof RadixSlider.Root> {
  trackClassName?: string;
  trackStyle?: CSSProperties;
  rangeClassName?: string;
  thumbClassName?: string;
  thumbStyle?: CSSProperties;
}

/** A plain horizontal slider with one round knob. */
export function Slider({
  className,
  trackClassName,
  trackStyle,
  rangeClassName,
  thumbClassName,
  thumbStyle,
  'aria-label': label,
  ...root
}: SliderProps) {
  // The label is taken out of the root props and put on the knob, as that is the element to which
  // Radix gives the slider role and the focus. Only one knob is rendered, so the value array
  // should hold a single number.
  return (
    <RadixSlider.Root
      {...root}
      className={cn(
        'mv-native-pointer relative flex h-full touch-none items-center select-none',
        className,
      )}
    >
      <RadixSlider.Track
        className={cn('relative h-1.5 grow overflow-hidden rounded-full', trackClassName)}
        style={trackStyle}
      >
        <RadixSlider.Range className={cn('absolute h-full', rangeClassName)} />
      </RadixSlider.Track>
      <RadixSlider.Thumb
        aria-label={label}
        className={cn(
          'block size-4 rounded-full bg-white shadow-[0_1px_3px_rgb(0_0_0/35%)] outline-none',
          'focus-visible:ring-3 focus-visible:ring-ring',
          'data-[disabled]:pointer-events-none data-[disabled]:opacity-50',
          thumbClassName,
        )}
        style={thumbStyle}
      />
    </RadixSlider.Root>
  );
}
