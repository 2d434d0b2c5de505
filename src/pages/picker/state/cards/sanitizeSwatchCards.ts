/*
 * Turns an unknown value into well-formed swatch cards. Each entry is parsed loosely, then ids are
 * given out in two passes, and last the texts and colours are cleaned one by one. A bad field
 * costs only itself, not the whole card.
 */
import { z } from 'zod';
import type { SwatchCardColor, SwatchCardRecord } from './swatchCard';

export const DEFAULT_SWATCH_CARD_TITLE = 'Swatch';

/**
 * Every field is unknown here, so that a wrong type in one does not make the whole card fail.
 */
const swatchCardBodySchema = z.object({
  id: z.unknown().optional(),
  title: z.unknown().optional(),
  colors: z.unknown().optional(),
  image: z.unknown().optional(),
});
const swatchCardColorLooseSchema = z.object({
  l: z.number(),
  c: z.number(),
  h: z.number(),
  name: z.unknown().optional(),
});

/** Takes what is sound of the device service's cards. No two of them end up with the same id. */
export function sanitizeSwatchCardList(list: unknown): SwatchCardRecord[] {
  // Failed entries stay as undefined for now, which keeps the places in step with namedIds.
  const bodies = (Array.isArray(list) ? list : []).map(
    entry => swatchCardBodySchema.safeParse(entry).data,
  );
  const takenIds = new Set<number>();
  // The second card to name an id gets undefined, and later a free id like one that names none.
  const takeId = (id: unknown) => {
    if (!isCardId(id) || takenIds.has(id)) return undefined;
    takenIds.add(id);
    return id;
  };
  // Counts up from the card's own place: with 0 and 1 taken, a card at place 0 gets 2.
  const takeFreeId = (from: number) => {
    let id = from;
    while (takenIds.has(id)) id += 1;
    takenIds.add(id);
    return id;
  };
  // Cards that name their id come first, or one without could take it from them.
  const namedIds = bodies.map(body => takeId(body?.id));
  return bodies.flatMap((body, index) => {
    if (!body) return [];
    const image = toText(body.image);
    return {
      id: namedIds[index] ?? takeFreeId(index),
      title: toText(body.title) ?? DEFAULT_SWATCH_CARD_TITLE,
      ...(image && { image }),
      colors: sanitizeColors(body.colors),
    };
  });
}

function sanitizeColors(colors: unknown): SwatchCardColor[] {
  // A colour without all three numbers is dropped, while an unusable name only leaves the colour
  // unnamed.
  return (Array.isArray(colors) ? colors : []).flatMap(entry => {
    const { data } = swatchCardColorLooseSchema.safeParse(entry);
    if (!data) return [];
    const { l, c, h } = data;
    const name = toText(data.name);
    return { l, c, h, ...(name && { name }) };
  });
}

function isCardId(id: unknown): id is number {
  return Number.isInteger(id) && (id as number) >= 0;
}

function toText(value: unknown): string | undefined {
  return typeof value === 'string' ? value.trim() || undefined : undefined;
}
