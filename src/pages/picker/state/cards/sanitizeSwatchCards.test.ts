/*
 * Feeds damaged card lists to the sanitizer and checks what is kept, what is replaced and which
 * ids are given out.
 */
import { expect, test } from 'vitest';
import { DEFAULT_SWATCH_CARD_TITLE, sanitizeSwatchCardList } from './sanitizeSwatchCards';

const color = { l: 0.5, c: 0.1, h: 20 };

test('what is sound of a card list stays', () => {
  // 'no card' is dropped but still counts as a place, so the card with the unusable id 2.5 gets 3.
  const list = [
    { title: ' A ', colors: [{ ...color, name: ' ' }, { l: 1 }, 'red'], image: ' ' },
    { id: 7, title: '', colors: 'none', image: 'a.png' },
    'no card',
    { id: 2.5, title: 'C', colors: [{ ...color, name: ' sky ' }] },
  ];
  expect(sanitizeSwatchCardList(list)).toEqual([
    { id: 0, title: 'A', colors: [color] },
    { id: 7, title: DEFAULT_SWATCH_CARD_TITLE, colors: [], image: 'a.png' },
    { id: 3, title: 'C', colors: [{ ...color, name: 'sky' }] },
  ]);
  expect(sanitizeSwatchCardList({ 0: {} })).toEqual([]);
});

test('no two cards get the same id', () => {
  const ids = (list: unknown[]) => sanitizeSwatchCardList(list).map(({ id }) => id);
  // 0 and 3 are taken first. The first card starts at 0 and moves on to 1; the repeated 0 gets its
  // place, 2.
  expect(ids([{}, { id: 0 }, { id: 0 }, { id: 3 }, {}])).toEqual([1, 0, 2, 3, 4]);
});
