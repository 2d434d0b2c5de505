/**
 * For a list with a scroll indicator: what goes on below fades out instead of being cut off. So does what
 * lies under something that covers the list's end, whose height "--covered-below" tells.
 */
export const fadingEndClass = [
  '[--covered:var(--covered-below,0px)]',
  '[--fade:min(24px,var(--covered)+var(--hidden-below,0px))]',
  '[mask-image:linear-gradient(black_calc(100%-var(--covered)-var(--fade)),transparent_calc(100%-var(--covered)))]',
].join(' ');
