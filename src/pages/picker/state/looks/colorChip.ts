import type { ColorPickTheme } from '../../../../common/picker/theme';

// Chips are the small pieces of colour in histories and on swatch cards.

/** Of rounded squares; round chips are as round as they are large. */
export function getColorChipBorderRadius(size: number): number {
  if (size >= 24) return 6;
  return size >= 21 ? 5 : 4;
}

export const COLOR_CHIP_PLACEHOLDER_BACKGROUND = 'rgba(128,128,128,0.25)';

const EMPTY_SWATCH_STRIPE_ANGLE = 60;
const EMPTY_SWATCH_STRIPE_COLORS: Readonly<
  Record<ColorPickTheme, { stripe: string; gap: string }>
> = {
  dark: { stripe: '#3d3d3d', gap: '#2e2e2e' },
  light: { stripe: '#d3d6e0', gap: '#e4e7f2' },
};

function getEmptySwatchStripeWidth(size: number): number {
  if (size >= 24) return 2.6;
  return size >= 21 ? 2.3 : 2;
}

/** Stripes where a colour could be. */
export function getEmptySwatchBackground(size: number, theme: ColorPickTheme): string {
  const { stripe, gap } = EMPTY_SWATCH_STRIPE_COLORS[theme];
  const width = getEmptySwatchStripeWidth(size);
  return `repeating-linear-gradient(${EMPTY_SWATCH_STRIPE_ANGLE}deg, ${stripe} 0 ${width}px, ${gap} ${width}px ${2 * width}px)`;
}
