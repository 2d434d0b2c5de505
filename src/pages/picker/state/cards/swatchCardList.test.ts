/*
 * Checks the pure operations on the card list: first that one without effect returns the same
 * array, then what the others do to colours, and last that sets of places can follow the cards.
 * The fixtures are shared by all tests, which works because the operations copy and never change
 * their input.
 */
import { describe, expect, test } from 'vitest';
import { remapIndexesAfterMove, remapIndexesAfterRemove } from './cardIndexes';
import type { SwatchCardColor, SwatchCardRecord } from './swatchCard';
import * as list from './swatchCardList';

const red = { l: 0.628, c: 0.2577, h: 29.23, name: 'Red' };
const green = { l: 0.8664, c: 0.2948, h: 142.5 };
const blue = { l: 0.452, c: 0.3132, h: 264.05, name: 'Blue' };
const white = { l: 1, c: 0, h: 0 };

/**
 * The ids 4, 2 and 9 match no place, so an id used as an index would fail.
 */
const first: SwatchCardRecord = { id: 4, title: 'First', colors: [red, green, blue] };
const second: SwatchCardRecord = { id: 2, title: 'Second', colors: [white] };
const third: SwatchCardRecord = { id: 9, title: 'Third', colors: [] };
const cards = [first, second, third];

describe('an operation that changes nothing gives the very list back', () => {
  // The operations run while the table is built; the test only compares results. The limits are
  // tight: card 1 has one colour, so gap 1 is its last and an insert at 2 is refused. Green at
  // place 1 lies between gaps 1 and 2, and a move to either leaves it there.
  test.each<[string, readonly SwatchCardRecord[]]>([
    ['remove beyond the end', list.removeSwatchCard(cards, 3)],
    ['move to one place beyond the last', list.moveSwatchCard(cards, 0, 3)],
    ['move to its own place', list.moveSwatchCard(cards, 1, 1)],
    ['blank title', list.renameSwatchCard(cards, 0, '  ')],
    ['title that it has', list.renameSwatchCard(cards, 0, ' First ')],
    ['colour for a card that is not there', list.appendSwatchCardColor(cards, -1, red)],
    ['insert beyond the end', list.insertSwatchCardColor(cards, 1, 2, red)],
    ['replace behind the last colour', list.replaceSwatchCardColor(cards, 1, 1, red)],
    ['move to the gap before the colour', list.moveSwatchCardColor(cards, 0, 1, 1)],
    ['move to the gap behind the colour', list.moveSwatchCardColor(cards, 0, 1, 2)],
    ['transfer within one card', list.transferSwatchCardColor(cards, 0, 0, 0, 2)],
    ['transfer beyond the end', list.transferSwatchCardColor(cards, 0, 0, 1, 2)],
    ['remove a colour that is not there', list.removeSwatchCardColor(cards, 2, 0)],
    ['name of another colour', list.renameSwatchCardColor(cards, 0, 1, ' Blue ')],
    ['name that it has', list.renameSwatchCardColor(cards, 0, 0, 'Red ')],
    ['no name for an unnamed colour', list.renameSwatchCardColor(cards, 0, 1, ' ')],
  ])('%s', (_case, result) => {
    // Identity, not equality: an equal copy would look like a change to the store.
    expect(result).toBe(cards);
  });
});

describe('colours of a card', () => {
  const { name: _name, ...unnamedRed } = red;

  // Gaps are counted before the move. Red goes from place 0 to gap 2; once it is taken out, that
  // gap is place 1, which gives green, red, blue. Blue moving to gap 0 needs no such shift.
  test.each<[string, readonly SwatchCardRecord[], SwatchCardColor[]]>([
    ['append drops the name', list.appendSwatchCardColor([second], 0, red), [white, unnamedRed]],
    ['insert at the end', list.insertSwatchCardColor([second], 0, 1, red), [white, unnamedRed]],
    [
      'replace drops the name',
      list.replaceSwatchCardColor([first], 0, 2, white),
      [red, green, white],
    ],
    ['move on by one', list.moveSwatchCardColor([first], 0, 0, 2), [green, red, blue]],
    ['move to the front', list.moveSwatchCardColor([first], 0, 2, 0), [blue, red, green]],
    ['remove', list.removeSwatchCardColor([first], 0, 1), [red, blue]],
    ['take a name away', list.renameSwatchCardColor([first], 0, 0, ''), [unnamedRed, green, blue]],
    [
      'rename',
      list.renameSwatchCardColor([first], 0, 1, ' Leaf '),
      [red, { ...green, name: 'Leaf' }, blue],
    ],
  ])('%s', (_case, [card], colors) => {
    // Strict, because a dropped name must be an absent key and not one that holds undefined.
    expect(card?.colors).toStrictEqual(colors);
  });

  test('a transferred colour keeps its name, and only the two cards change', () => {
    // Blue, at place 2 of the first card, goes in front of white in the second.
    const result = list.transferSwatchCardColor(cards, 0, 2, 1, 0);
    expect(result.map(card => card.colors)).toEqual([[red, green], [blue, white], []]);
    // The untouched card is still the same object, not a copy.
    expect(result[2]).toBe(third);
  });
});

test('sets of places keep to their cards through every move and removal', () => {
  // Each id equals the card's starting place, so the ids found afterwards tell which cards a set
  // of places points to.
  const many = Array.from({ length: 5 }, (_, id) => ({ id, title: `${id}`, colors: [] }));
  const places = new Set([0, 2, 3]);
  // Sorted, since a move may change the order of the cards but not which ones are in the set. The
  // default sort compares text, which is enough for one-digit ids.
  const idsAt = (moved: readonly SwatchCardRecord[], indexes: ReadonlySet<number>) =>
    Array.from(indexes, index => moved[index]?.id).sort();

  for (const from of many.keys()) {
    // A removed card leaves the set too: without card 2, cards 0 and 3 remain, now at places 0 and
    // 2.
    const kept = [0, 2, 3].filter(id => id !== from);
    const removed = list.removeSwatchCard(many, from);
    expect(idsAt(removed, remapIndexesAfterRemove(places, from))).toEqual(kept);
    // Covers every pair, including a move of a card to its own place.
    for (const to of many.keys()) {
      const moved = list.moveSwatchCard(many, from, to);
      expect(idsAt(moved, remapIndexesAfterMove(places, from, to))).toEqual([0, 2, 3]);
    }
  }
});
