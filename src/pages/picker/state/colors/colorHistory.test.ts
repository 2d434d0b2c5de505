/*
 * Checks the pure list functions of the history on a full list, where a colour counts as the same
 * if its 8-bit channels are.
 */
import { expect, test } from 'vitest';
import { hexToOklch } from '../../../../common/color/oklch';
import type { Lch } from '../../../../common/color/spaces';
import {
  COLOR_HISTORY_LIMIT,
  getColorHistoryColorKey,
  moveColorToHistoryHead,
  removeColorFromHistory,
} from './colorHistory';

function oklch(hex: string): Lch {
  const color = hexToOklch(hex);
  if (!color) throw new Error(hex);
  return color;
}

/**
 * Ten blues that differ in red and green: index 3 gives #3030ff. The pattern yields six digits
 * only while the index has one digit, so it relies on a limit of at most 10.
 */
const full = Array.from({ length: COLOR_HISTORY_LIMIT }, (_, i) => oklch(`#${i}0${i}0ff`));

test('a colour that looks the same moves to the head with its new numbers', () => {
  const third = full[2] as Lch;
  // The lightness differs by too little to change an 8-bit channel, so the key stays the same. The
  // extra name must not get into the history.
  const almostThird = { ...third, l: third.l + 1e-5, name: 'violet' };
  const history = moveColorToHistoryHead(full, almostThird);
  expect(history).toEqual([
    { l: almostThird.l, c: third.c, h: third.h },
    ...full.slice(0, 2),
    ...full.slice(3),
  ]);
});

test('a new colour pushes the oldest one out', () => {
  // Each colour in the full list has a blue channel of 255, so this key is not among them.
  expect(getColorHistoryColorKey(oklch('#ff0000'))).toBe('255|0|0');
  expect(moveColorToHistoryHead(full, oklch('#ff0000'))).toEqual([
    oklch('#ff0000'),
    ...full.slice(0, -1),
  ]);
});

test('a colour is removed by its key', () => {
  expect(removeColorFromHistory(full, getColorHistoryColorKey(full[0] as Lch))).toEqual(
    full.slice(1),
  );
  // An unknown key is no error; the list comes back with the same colours.
  expect(removeColorFromHistory(full, '255|0|0')).toEqual(full);
});
