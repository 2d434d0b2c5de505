/*
 * Runs the replacing of a swatch colour against the card store itself: a request waits for a yes,
 * runs at once or is turned down. Both cards start with the same three colours, so that a
 * replacement in the wrong card would show. The signals outlive a single test, which is why they
 * are reset before each one.
 */
import { beforeEach, expect, test } from 'vitest';
import {
  moveSwatchCard,
  removeSwatchCardColor,
  setSwatchCards,
  swatchCardDuplicateFeedback,
  swatchCards,
} from '../../state/cards/swatchCardStore';
import {
  cancelSwatchReplace,
  confirmSwatchReplace,
  pendingSwatchReplaceConfirm,
  requestSwatchReplaceConfirm,
  swatchReplaceConfirmDismissed,
} from './swatchReplaceConfirm';

const [dark, mid, light] = [0.2, 0.5, 0.8].map(l => ({ l, c: 0, h: 0 })) as [Color, Color, Color];
const fresh = { l: 0.6, c: 0.1, h: 40 };
type Color = { l: number; c: number; h: number };

const colorsOf = (id: number) => swatchCards.peek().find(card => card.id === id)?.colors;

beforeEach(() => {
  cancelSwatchReplace();
  swatchReplaceConfirmDismissed.value = false;
  setSwatchCards([
    { id: 7, title: 'A', colors: [dark, mid, light] },
    { id: 8, title: 'B', colors: [dark, mid, light] },
  ]);
});

test('the colour is replaced once the user agrees, wherever it is by then', () => {
  requestSwatchReplaceConfirm(0, 1, fresh);
  expect(colorsOf(7)).toEqual([dark, mid, light]);
  // Card 7 goes from place 0 to 1 and then loses `dark`, which moves `mid` from 1 to 0. The places
  // first asked for, 0 and 1, now lead to `mid` of card 8, which must stay.
  moveSwatchCard(0, 1);
  removeSwatchCardColor(1, 0);
  confirmSwatchReplace(false);
  expect(colorsOf(7)).toEqual([fresh, light]);
  expect(colorsOf(8)).toEqual([dark, mid, light]);
  expect(pendingSwatchReplaceConfirm.peek()).toBeNull();
});

test('nothing is replaced when the colour has gone meanwhile', () => {
  requestSwatchReplaceConfirm(0, 1, fresh);
  removeSwatchCardColor(0, 1);
  // `mid` is no longer found, so the yes has no effect; `light`, which has moved up to its place,
  // is left alone.
  confirmSwatchReplace(false);
  expect(colorsOf(7)).toEqual([dark, light]);
});

test('whoever wants no more questions gets none, but only after a yes', () => {
  requestSwatchReplaceConfirm(0, 1, fresh);
  confirmSwatchReplace(true);
  // Card 7 holds `fresh` by now, but duplicates count within one card, so card 8 may take it.
  requestSwatchReplaceConfirm(1, 0, fresh);
  expect(pendingSwatchReplaceConfirm.peek()).toBeNull();
  expect(colorsOf(8)).toEqual([fresh, mid, light]);
});

test('a colour that the card has already is shown there instead', () => {
  // A copy, so the match has to come from the values and not from the same object.
  requestSwatchReplaceConfirm(0, 1, { ...light });
  expect(pendingSwatchReplaceConfirm.peek()).toBeNull();
  expect(swatchCardDuplicateFeedback.peek()).toMatchObject({ cardId: 7, colorIndex: 2 });
});
