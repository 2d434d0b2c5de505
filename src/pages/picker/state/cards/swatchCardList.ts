import type { SwatchCardColor, SwatchCardRecord } from './swatchCard';

// Every operation returns the very list it was given when it changes nothing: that is how the store
// knows that there is nothing to share.

type SwatchCards = readonly SwatchCardRecord[];
type SwatchCardColors = readonly SwatchCardColor[];

export function addSwatchCard(cards: SwatchCards, card: SwatchCardRecord): SwatchCards {
  return [card, ...cards];
}

export function removeSwatchCard(cards: SwatchCards, index: number): SwatchCards {
  return cards[index] ? cards.toSpliced(index, 1) : cards;
}

/** `to` is the place at which the card ends up. */
export function moveSwatchCard(cards: SwatchCards, from: number, to: number): SwatchCards {
  const card = cards[from];
  if (!card || !cards[to] || from === to) return cards;
  return cards.toSpliced(from, 1).toSpliced(to, 0, card);
}

/** Leaves it to the caller to refuse a title that another card has. */
export function renameSwatchCard(cards: SwatchCards, index: number, title: string): SwatchCards {
  const card = cards[index];
  const trimmed = title.trim();
  if (!card || !trimmed || card.title === trimmed) return cards;
  return cards.with(index, { ...card, title: trimmed });
}

export function appendSwatchCardColor(
  cards: SwatchCards,
  cardIndex: number,
  color: SwatchCardColor,
): SwatchCards {
  return changeColors(cards, cardIndex, colors => [...colors, unnamed(color)]);
}

export function insertSwatchCardColor(
  cards: SwatchCards,
  cardIndex: number,
  position: number,
  color: SwatchCardColor,
): SwatchCards {
  return changeColors(cards, cardIndex, colors =>
    isGap(colors, position) ? colors.toSpliced(position, 0, unnamed(color)) : colors,
  );
}

export function replaceSwatchCardColor(
  cards: SwatchCards,
  cardIndex: number,
  position: number,
  color: SwatchCardColor,
): SwatchCards {
  return changeColors(cards, cardIndex, colors =>
    colors[position] ? colors.with(position, unnamed(color)) : colors,
  );
}

/** `gap` counts the gaps between the colours before the move; the two beside the colour mean no move. */
export function moveSwatchCardColor(
  cards: SwatchCards,
  cardIndex: number,
  from: number,
  gap: number,
): SwatchCards {
  return changeColors(cards, cardIndex, colors => {
    const color = colors[from];
    if (!color || !isGap(colors, gap) || gap === from || gap === from + 1) return colors;
    return colors.toSpliced(from, 1).toSpliced(gap > from ? gap - 1 : gap, 0, color);
  });
}

/** The colour keeps its name; the target position is a gap between the target card's colours. */
export function transferSwatchCardColor(
  cards: SwatchCards,
  sourceCardIndex: number,
  position: number,
  targetCardIndex: number,
  targetPosition: number,
): SwatchCards {
  const color = cards[sourceCardIndex]?.colors[position];
  const target = cards[targetCardIndex];
  if (!color || !target || sourceCardIndex === targetCardIndex) return cards;
  if (!isGap(target.colors, targetPosition)) return cards;
  const added = changeColors(cards, targetCardIndex, colors =>
    colors.toSpliced(targetPosition, 0, color),
  );
  return removeSwatchCardColor(added, sourceCardIndex, position);
}

export function removeSwatchCardColor(
  cards: SwatchCards,
  cardIndex: number,
  position: number,
): SwatchCards {
  return changeColors(cards, cardIndex, colors =>
    colors[position] ? colors.toSpliced(position, 1) : colors,
  );
}

/** An empty name takes the colour's name away; a name that the card already uses is refused. */
export function renameSwatchCardColor(
  cards: SwatchCards,
  cardIndex: number,
  position: number,
  name: string,
): SwatchCards {
  return changeColors(cards, cardIndex, colors => {
    const color = colors[position];
    const trimmed = name.trim();
    // The colour's own name is among them: renaming it to itself changes nothing either.
    const isTaken = colors.some(held => held.name?.trim() === trimmed);
    if (!color || (trimmed ? isTaken : !color.name?.trim())) return colors;
    return colors.with(position, trimmed ? { ...color, name: trimmed } : unnamed(color));
  });
}

function changeColors(
  cards: SwatchCards,
  cardIndex: number,
  change: (colors: SwatchCardColors) => SwatchCardColors,
): SwatchCards {
  const card = cards[cardIndex];
  if (!card) return cards;
  const colors = change(card.colors);
  return colors === card.colors ? cards : cards.with(cardIndex, { ...card, colors });
}

function isGap(colors: SwatchCardColors, position: number): boolean {
  return position >= 0 && position <= colors.length;
}

function unnamed({ l, c, h }: SwatchCardColor): SwatchCardColor {
  return { l, c, h };
}
