import { findSwatchCardById, type SwatchCardRecord } from './swatchCard';

export const SWATCH_CARD_ID_CONFIG_KEY = 'swatchCardId';
/** A card named by its place in the list, until the list is there to tell its id. */
export const SWATCH_CARD_PENDING_INDEX_CONFIG_KEY = 'swatchCardIndex';

/** The configuration of a workspace component, as it travels to the device service. */
export type ComponentConfig = Readonly<Record<string, unknown>>;

/** Configurations come from outside: only a whole number under the key counts. */
export function readBoundNumber(
  config: ComponentConfig | undefined,
  key: string,
): number | undefined {
  const value = config?.[key];
  return Number.isSafeInteger(value) ? (value as number) : undefined;
}

/** The id that a component names, also when the list has no such card (any more). */
export function getBoundSwatchCardId(
  cards: readonly SwatchCardRecord[],
  config: ComponentConfig | undefined,
): number | undefined {
  const id = readBoundNumber(config, SWATCH_CARD_ID_CONFIG_KEY);
  if (id !== undefined) return id;
  const pendingIndex = readBoundNumber(config, SWATCH_CARD_PENDING_INDEX_CONFIG_KEY);
  return pendingIndex === undefined ? undefined : cards[pendingIndex]?.id;
}

export function getBoundSwatchCard(
  cards: readonly SwatchCardRecord[],
  config: ComponentConfig | undefined,
): SwatchCardRecord | undefined {
  return findSwatchCardById(cards, getBoundSwatchCardId(cards, config));
}

export function withBoundSwatchCardId(
  config: ComponentConfig | undefined,
  cardId: number,
): ComponentConfig {
  const { [SWATCH_CARD_PENDING_INDEX_CONFIG_KEY]: _pending, ...rest } = config ?? {};
  return { ...rest, [SWATCH_CARD_ID_CONFIG_KEY]: cardId };
}
