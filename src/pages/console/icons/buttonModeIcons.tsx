/*
 * Draws four small line icons for the ways in which a key can fire, on a grid of 20. Each icon
 * passes its path and its own props on to Drawing, which puts the svg around them.
 */
import type { ComponentProps } from 'react';

type SvgProps = ComponentProps<'svg'>;

/** Fires when the key is pressed. */
export const SvgStd = (props: SvgProps) => (
  <Drawing d="M10 3v8.5M6.5 8l3.5 3.5L13.5 8M4 16.5h12" {...props} />
);

/** Fires when the key is let go. */
export const SvgUp = (props: SvgProps) => (
  <Drawing d="M10 11.5V3M6.5 6.5L10 3l3.5 3.5M4 16.5h12" {...props} />
);

/** Fires again and again. */
export const SvgRep = (props: SvgProps) => (
  <Drawing
    d="M3.5 9.5v-1a3 3 0 0 1 3-3h10M14 3l2.5 2.5L14 8M16.5 10.5v1a3 3 0 0 1-3 3h-10M6 12l-2.5 2.5L6 17"
    {...props}
  />
);

/** Two actions in turn. */
export const SvgAb = (props: SvgProps) => (
  <Drawing
    d="M2 15.5L5.5 4.5 9 15.5M3.2 12h4.6M12 4.5v11h3a2.9 2.9 0 0 0 0-5.8h-3 2.6a2.6 2.6 0 0 0 0-5.2z"
    {...props}
  />
);

/**
 * The size of 1em and currentColor make an icon follow the text around it. Props are spread after
 * the defaults, so a caller can replace them.
 */
function Drawing({ d, ...rest }: SvgProps & { d: string }) {
  return (
    <svg
      viewBox="0 0 20 20"
      width="1em"
      height="1em"
      fill="none"
      stroke="currentColor"
      strokeWidth={1.5}
      strokeLinecap="round"
      strokeLinejoin="round"
      aria-hidden
      {...rest}
    >
      <path d={d} />
    </svg>
  );
}
