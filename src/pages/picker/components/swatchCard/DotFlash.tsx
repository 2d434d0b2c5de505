import type { ColorPickTheme } from '../../../../common/picker/theme';
import { getColorChipBorderRadius } from '../../state/looks/colorChip';

export const SWATCH_CARD_DOT_FLASH_DURATION_MS = 600;

const frames: Keyframe[] = [
  { offset: 0, opacity: 1, scale: 1 },
  { offset: 0.3, opacity: 0.15, scale: 1.25 },
  { offset: 0.55, opacity: 1, scale: 1.15 },
  { offset: 1, opacity: 0, scale: 1.45 },
];

/** Outside the component: a new function in each render would play it again. */
function play(ring: HTMLElement | null): void {
  const duration = SWATCH_CARD_DOT_FLASH_DURATION_MS;
  ring?.animate(frames, { duration, easing: 'ease-out', fill: 'forwards' });
}

/** A ring that leaves the dot, once: the card has this colour already. */
export function DotFlash({ dotSize, theme }: { dotSize: number; theme: ColorPickTheme }) {
  return (
    <span
      ref={play}
      aria-hidden="true"
      data-color-picker-swatch-card-dot-flash=""
      className={`pointer-events-none absolute border-2 ${theme === 'light' ? 'border-primary' : 'border-white'}`}
      style={{ width: dotSize, height: dotSize, borderRadius: getColorChipBorderRadius(dotSize) }}
    />
  );
}
