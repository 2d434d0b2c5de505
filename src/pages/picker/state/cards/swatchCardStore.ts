import { computed, signal } from '@preact/signals-react';
import { SWATCH_CARDS_SIGNAL_KEY } from '../../../../common/protocol/swatchCardConfig';
import { afterFirstExchange } from '../../../kit/createIpcSignal';
import { createSharedSignal } from '../../../kit/createSharedSignal';
import { ColorPickerMessageKey, postColorPickerMessage } from '../messages/messageBus';
import { createDefaultSwatchCards } from './createDefaultSwatchCards';
import { sanitizeSwatchCardList } from './sanitizeSwatchCards';
import {
  createUniqueSwatchCardTitle,
  findSwatchCardColorIndex,
  nextSwatchCardId,
  type SwatchCardColor,
  type SwatchCardRecord,
} from './swatchCard';
import * as list from './swatchCardList';

type SwatchCards = readonly SwatchCardRecord[];
/** A card that the list has not given its id yet. */
type NewSwatchCard = Omit<SwatchCardRecord, 'id'>;

/** In memory only: the device service keeps the cards. */
const sharedCards = createSharedSignal<SwatchCards | null>(
  SWATCH_CARDS_SIGNAL_KEY,
  null,
  cards => cards && sanitizeSwatchCardList(cards),
);
const NO_CARDS: SwatchCards = [];

/** The cards, the same in every picker window. */
export const swatchCards = computed(() => sharedCards.value ?? NO_CARDS);
/** The list has come from the device service, or has been filled without one. */
export const swatchCardsReady = computed(() => sharedCards.value !== null);
/** What the other pickers know of the cards has reached this page. */
export const afterSharedSwatchCards = () => afterFirstExchange(SWATCH_CARDS_SIGNAL_KEY);

/** The last refused colour: the card that holds it already, and where. Each report has a new nonce. */
export const swatchCardDuplicateFeedback = signal<
  { cardId: number; colorIndex: number; nonce: number } | undefined
>(undefined);

let readRemovedSwatchCardIdsInEditSession: () => readonly number[] = () => [];

/** New cards never take the id of a card that was removed while the layout is still being edited. */
export function setRemovedSwatchCardIdsReader(read: () => readonly number[]): void {
  readRemovedSwatchCardIdsInEditSession = read;
}

/** Replaces the list and tells the device service, unless it is the very list that the store holds. */
function commitSwatchCards(cards: SwatchCards): void {
  if (cards === swatchCards.peek()) return;
  setSwatchCards(cards);
  postColorPickerMessage({
    type: 'sync',
    sender: 'web',
    payload: {
      key: ColorPickerMessageKey.ColorPickerSwatchCardsUpdate,
      data: { swatchCards: cards },
    },
  });
}

/** Without telling the device service. */
export function setSwatchCards(cards: SwatchCards): void {
  sharedCards.value = cards;
}

/** For a picker without a device service, once it is known that the other pickers have no cards. */
export async function seedDefaultSwatchCardsIfEmpty(): Promise<void> {
  await afterSharedSwatchCards();
  if (swatchCards.peek().length === 0) setSwatchCards(createDefaultSwatchCards());
}

export function allocateSwatchCard(card: NewSwatchCard, cards: SwatchCards): SwatchCardRecord {
  const idsToSkip = new Set(readRemovedSwatchCardIdsInEditSession());
  return { ...card, id: nextSwatchCardId(cards, idsToSkip) };
}

/** Gives the place of the new card, which is always the first. */
export function addSwatchCard(card: NewSwatchCard): 0 {
  addSwatchCards([card]);
  return 0;
}

export function addBlankSwatchCard(formatTitle: (number: number) => string): 0 {
  return addSwatchCard({
    title: createUniqueSwatchCardTitle(swatchCards.peek(), formatTitle),
    colors: [],
  });
}

/** Each card goes in front of the one before it. */
export function addSwatchCards(added: readonly NewSwatchCard[]): void {
  commitSwatchCards(
    added.reduce<SwatchCards>(
      (cards, card) => list.addSwatchCard(cards, allocateSwatchCard(card, cards)),
      swatchCards.peek(),
    ),
  );
}

export function createImageImportCardTitle(formatTitle: (number: number) => string): string {
  return createUniqueSwatchCardTitle(swatchCards.peek(), formatTitle);
}

export function moveSwatchCard(from: number, to: number): void {
  commitSwatchCards(list.moveSwatchCard(swatchCards.peek(), from, to));
}

export function renameSwatchCard(index: number, title: string): void {
  commitSwatchCards(list.renameSwatchCard(swatchCards.peek(), index, title));
}

export function removeSwatchCard(index: number): void {
  commitSwatchCards(list.removeSwatchCard(swatchCards.peek(), index));
}

export function moveSwatchCardColor(cardIndex: number, from: number, gap: number): void {
  commitSwatchCards(list.moveSwatchCardColor(swatchCards.peek(), cardIndex, from, gap));
}

export function removeSwatchCardColor(cardIndex: number, position: number): void {
  commitSwatchCards(list.removeSwatchCardColor(swatchCards.peek(), cardIndex, position));
}

export function renameSwatchCardColor(cardIndex: number, position: number, name: string): void {
  commitSwatchCards(list.renameSwatchCardColor(swatchCards.peek(), cardIndex, position, name));
}

// A card holds no colour twice: these refuse such a colour and report where the card has it.

export function appendSwatchCardColor(cardIndex: number, color: SwatchCardColor): void {
  if (rejectSwatchCardDuplicateColor(cardIndex, color)) return;
  commitSwatchCards(list.appendSwatchCardColor(swatchCards.peek(), cardIndex, color));
}

export function insertSwatchCardColor(
  cardIndex: number,
  position: number,
  color: SwatchCardColor,
): void {
  if (rejectSwatchCardDuplicateColor(cardIndex, color)) return;
  commitSwatchCards(list.insertSwatchCardColor(swatchCards.peek(), cardIndex, position, color));
}

export function replaceSwatchCardColor(
  cardIndex: number,
  position: number,
  color: SwatchCardColor,
): void {
  if (!swatchCards.peek()[cardIndex]?.colors[position]) return;
  if (rejectSwatchCardDuplicateColor(cardIndex, color)) return;
  commitSwatchCards(list.replaceSwatchCardColor(swatchCards.peek(), cardIndex, position, color));
}

export function transferSwatchCardColor(
  sourceCardIndex: number,
  position: number,
  targetCardIndex: number,
  targetPosition: number,
): void {
  const cards = swatchCards.peek();
  const color = cards[sourceCardIndex]?.colors[position];
  const isTransfer = color && sourceCardIndex !== targetCardIndex;
  if (isTransfer && rejectSwatchCardDuplicateColor(targetCardIndex, color)) return;
  commitSwatchCards(
    list.transferSwatchCardColor(cards, sourceCardIndex, position, targetCardIndex, targetPosition),
  );
}

/** True, after reporting, when the card holds the colour already. */
export function rejectSwatchCardDuplicateColor(cardIndex: number, color: SwatchCardColor): boolean {
  const card = swatchCards.peek()[cardIndex];
  const colorIndex = card ? findSwatchCardColorIndex(card, color) : -1;
  if (!card || colorIndex < 0) return false;
  reportSwatchCardDuplicate(card, colorIndex);
  return true;
}

function reportSwatchCardDuplicate(card: SwatchCardRecord, colorIndex: number): void {
  const nonce = (swatchCardDuplicateFeedback.peek()?.nonce ?? 0) + 1;
  swatchCardDuplicateFeedback.value = { cardId: card.id, colorIndex, nonce };
}
