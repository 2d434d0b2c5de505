/*
 * Checks the helpers that choose ids and titles, compare colour sets and find the card that a
 * component's configuration names. They are pure functions over a card list, so one small list
 * serves most tests.
 */
import { expect, test } from 'vitest';
import {
  createUniqueSwatchCardTitle,
  findSwatchCardIndexById,
  isSameSwatchCardColorSet,
  nextSwatchCardId,
} from './swatchCard';
import {
  getBoundSwatchCard,
  getBoundSwatchCardId,
  withBoundSwatchCardId,
} from './swatchCardBinding';

/**
 * Ids differ from places, so a mix-up shows: id 0 is at place 1.
 */
const cards = [5, 0].map(id => ({ id, title: `Card ${id}`, colors: [] }));

test('a new card gets an id above all others, past those it has to skip', () => {
  expect(nextSwatchCardId([])).toBe(0);
  expect(nextSwatchCardId(cards)).toBe(6);
  // One above the highest id, 5, is 6; 6 and 7 are skipped.
  expect(nextSwatchCardId(cards, new Set([6, 7]))).toBe(8);
});

test('a new title takes the first free number', () => {
  const taken = [1, 3].map(id => ({ id, title: `New ${id}`, colors: [] }));
  expect(createUniqueSwatchCardTitle(taken, number => `New ${number}`)).toBe('New 2');
});

test('colour sets are the same in any order, but not with other repeats', () => {
  const black = { l: 0, c: 0, h: 0 };
  // The same 8-bit colour as black.
  const nearlyBlack = { l: 0.0001, c: 0, h: 200, name: 'Ink' };
  const white = { l: 1, c: 0, h: 0 };
  expect(isSameSwatchCardColorSet([black, white], [white, nearlyBlack])).toBe(true);
  // Length and distinct colours agree here; only the sorted keys differ, at the second place.
  expect(isSameSwatchCardColorSet([black, black, white], [black, white, white])).toBe(false);
});

test('a component names its card by id, else by place; only whole numbers count', () => {
  const idOf = (config?: Record<string, unknown>) => getBoundSwatchCardId(cards, config);
  // An id counts even when no card has it; only the lookup of the card itself then finds nothing.
  expect(idOf({ swatchCardId: 7 })).toBe(7);
  expect(getBoundSwatchCard(cards, { swatchCardId: 7 })).toBeUndefined();
  // 1.5 is no whole number, so place 1 decides, and the card there has id 0.
  expect(idOf({ swatchCardId: 1.5, swatchCardIndex: 1 })).toBe(0);
  expect(idOf({ swatchCardId: '5' })).toBeUndefined();
  expect(idOf({ swatchCardIndex: -1 })).toBeUndefined();
  expect(idOf()).toBeUndefined();
  expect(findSwatchCardIndexById(cards, '5')).toBe(-1);
  // The pending place must go once the id is known. The strict comparison would also notice the
  // key left behind as undefined.
  expect(withBoundSwatchCardId({ swatchCardIndex: 1, note: 'kept' }, 5)).toStrictEqual({
    note: 'kept',
    swatchCardId: 5,
  });
});
