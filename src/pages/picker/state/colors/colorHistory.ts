import { oklchToRgb } from '../../../../common/color/oklch';
import type { Lch } from '../../../../common/color/spaces';

export const COLOR_HISTORY_LIMIT = 10;

/** Colours with the same 8-bit sRGB channels are the same colour, however their OKLCH differs. */
export function getColorHistoryColorKey(color: Readonly<Lch>): string {
  const { r, g, b } = oklchToRgb(color);
  return `${r}|${g}|${b}`;
}

/** Newest first; a colour that the history already holds moves to its head with its new numbers. */
export function moveColorToHistoryHead(history: readonly Lch[], { l, c, h }: Readonly<Lch>): Lch[] {
  const older = removeColorFromHistory(history, getColorHistoryColorKey({ l, c, h }));
  return [{ l, c, h }, ...older].slice(0, COLOR_HISTORY_LIMIT);
}

export function removeColorFromHistory(history: readonly Lch[], key: string): Lch[] {
  return history.filter(color => getColorHistoryColorKey(color) !== key);
}
