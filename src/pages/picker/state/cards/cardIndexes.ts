// Views keep sets of card places beside the list (say, the collapsed cards). Applied in the same step
// as the change of the list, these keep every place with its card.

type CardIndexes = ReadonlySet<number>;

/** Follows `moveSwatchCard`: `to` is the place at which the card ends up. */
export function remapIndexesAfterMove(indexes: CardIndexes, from: number, to: number): CardIndexes {
  return new Set(
    Array.from(indexes, index => {
      if (index === from) return to;
      const withoutCard = index > from ? index - 1 : index;
      return withoutCard >= to ? withoutCard + 1 : withoutCard;
    }),
  );
}

export function remapIndexesAfterRemove(indexes: CardIndexes, removed: number): CardIndexes {
  if (removed < 0) return indexes;
  const kept = Array.from(indexes).filter(index => index !== removed);
  return new Set(kept.map(index => (index > removed ? index - 1 : index)));
}

/** For that many cards put in front. */
export function remapIndexesAfterPrepend(indexes: CardIndexes, count: number): CardIndexes {
  return count <= 0 ? indexes : new Set(Array.from(indexes, index => index + count));
}
