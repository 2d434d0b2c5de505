import { signal } from '@preact/signals-react';
import { createSharedSignal } from '../../../kit/createSharedSignal';
import {
  findSwatchCardColorIndex,
  findSwatchCardIndexById,
  type SwatchCardColor,
} from '../../state/cards/swatchCard';
import {
  rejectSwatchCardDuplicateColor,
  replaceSwatchCardColor,
  swatchCards,
} from '../../state/cards/swatchCardStore';

/** By card and colour and not by their places, which may change while the user is being asked. */
interface SwatchReplaceRequest {
  cardId: number;
  replaced: SwatchCardColor;
  color: SwatchCardColor;
}

export const pendingSwatchReplaceConfirm = signal<SwatchReplaceRequest | null>(null);

/** The user wants to be asked no more, in any picker, until the program ends. */
export const swatchReplaceConfirmDismissed = createSharedSignal(
  'ColorPick.SwatchReplaceConfirmDismissed',
  false,
);

/** Replaces a colour, as soon as the user agrees. */
export function requestSwatchReplaceConfirm(
  cardIndex: number,
  colorIndex: number,
  color: SwatchCardColor,
): void {
  const card = swatchCards.peek()[cardIndex];
  const replaced = card?.colors[colorIndex];
  if (!card || !replaced || rejectSwatchCardDuplicateColor(cardIndex, color)) return;
  const request = { cardId: card.id, replaced, color };
  if (swatchReplaceConfirmDismissed.peek()) replace(request);
  else pendingSwatchReplaceConfirm.value = request;
}

export function confirmSwatchReplace(dontAskAgain: boolean): void {
  const request = pendingSwatchReplaceConfirm.peek();
  cancelSwatchReplace();
  if (!request) return;
  replace(request);
  if (dontAskAgain) swatchReplaceConfirmDismissed.value = true;
}

export function cancelSwatchReplace(): void {
  pendingSwatchReplaceConfirm.value = null;
}

function replace({ cardId, replaced, color }: SwatchReplaceRequest): void {
  const cardIndex = findSwatchCardIndexById(swatchCards.peek(), cardId);
  const card = swatchCards.peek()[cardIndex];
  const colorIndex = card ? findSwatchCardColorIndex(card, replaced) : -1;
  if (colorIndex >= 0) replaceSwatchCardColor(cardIndex, colorIndex, color);
}
