import { getColorHistoryColorKey } from '../colors/colorHistory';

/** A colour of a card in OKLCH; a name is trimmed, not empty and unique within its card. */
export interface SwatchCardColor {
  readonly l: number;
  readonly c: number;
  readonly h: number;
  readonly name?: string;
}

/** A titled, ordered set of colours. The id never changes, and no other card of the list has it. */
export interface SwatchCardRecord {
  readonly id: number;
  readonly title: string;
  /** Path of the picture that the card was made from. */
  readonly image?: string;
  readonly colors: readonly SwatchCardColor[];
}

export function findSwatchCardById(
  cards: readonly SwatchCardRecord[],
  id: unknown,
): SwatchCardRecord | undefined {
  return cards.find(card => card.id === id);
}

export function findSwatchCardIndexById(cards: readonly SwatchCardRecord[], id: unknown): number {
  return cards.findIndex(card => card.id === id);
}

/** Colours are the same when they show the same 8-bit sRGB colour, whatever their names. */
export function findSwatchCardColorIndex(card: SwatchCardRecord, color: SwatchCardColor): number {
  const key = getColorHistoryColorKey(color);
  return card.colors.findIndex(held => getColorHistoryColorKey(held) === key);
}

/** Tells a card that is imported a second time, also with its colours in another order. */
export function isSameSwatchCardColorSet(
  a: readonly SwatchCardColor[],
  b: readonly SwatchCardColor[],
): boolean {
  if (a.length !== b.length) return false;
  const keysOfB = b.map(getColorHistoryColorKey).sort();
  return a
    .map(getColorHistoryColorKey)
    .sort()
    .every((key, index) => key === keysOfB[index]);
}

/** One above the highest id: the id of a removed card must not come back to life in a layout. */
export function nextSwatchCardId(
  cards: readonly SwatchCardRecord[],
  idsToSkip: ReadonlySet<number> = new Set(),
): number {
  let id = cards.reduce((highest, card) => Math.max(highest, card.id), -1) + 1;
  while (idsToSkip.has(id)) id += 1;
  return id;
}

/** The formatter's title for the lowest number, from 1, whose title is still free. */
export function createUniqueSwatchCardTitle(
  cards: readonly Pick<SwatchCardRecord, 'title'>[],
  formatTitle: (number: number) => string,
): string {
  const titles = new Set(cards.map(card => card.title));
  let number = 1;
  while (titles.has(formatTitle(number))) number += 1;
  return formatTitle(number);
}
