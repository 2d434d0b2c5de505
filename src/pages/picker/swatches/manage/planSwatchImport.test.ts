/*
 * Checks the import plan from the text of palette files to titles and reasons, with the real
 * parser in between. The helpers write small files, run the plan and condense its result into two
 * lists that are easy to compare. Existing cards are made by the same route, so they have the
 * shape that an import gives them.
 */
import { expect, test } from 'vitest';
import { oklchToHex } from '../../../../common/color/oklch';
import type { SwatchCardRecord } from '../../state/cards/swatchCard';
import { planSwatchImport } from './planSwatchImport';

/** A palette file "Sea: 1 2 3, 4 5 6", named like its title unless told otherwise. */
function file(text: string, fileName?: string) {
  // 'Sea: 1 2 3, 4 5 6' becomes the title 'Sea' and two colour lines, '1 2 3' and '4 5 6'.
  const [title = '', list = ''] = text.split(': ');
  const lines = ['GIMP Palette', `Name: ${title}`, ...list.split(', ')];
  return { fileName: fileName ?? `${title}.gpl`, data: new TextEncoder().encode(lines.join('\n')) };
}

/**
 * A new title takes the place of the reason 'renamed', so one list shows both; a row without a
 * reason reads 'new'.
 */
function plan(files: ReturnType<typeof file>[], cards: readonly SwatchCardRecord[] = []) {
  const { added, rows } = planSwatchImport(files, cards);
  return {
    // As the list begins afterwards.
    titles: added.map(({ title }) => title).reverse(),
    reasons: rows.map(({ reason, renamedTitle }) => renamedTitle ?? reason ?? 'new'),
  };
}

const red = '255 0 0';
const blue = '0 0 255';
/** Cards of a list, from files. */
const cards = (...texts: string[]): SwatchCardRecord[] =>
  planSwatchImport(
    texts.map(text => file(text)),
    [],
  )
    .added.reverse()
    .map((card, id) => ({ ...card, id }));

test('files keep their order', () => {
  expect(plan([file(`A: ${red}`), file(`B: ${red}`), file(`C: ${red}`)])).toEqual({
    titles: ['A', 'B', 'C'],
    reasons: ['new', 'new', 'new'],
  });
});

test('a card that is there already is not imported again', () => {
  const list = cards(`Sea: ${red}, ${blue}`);
  // The colours are swapped against the card in the list: their order makes no difference to the
  // comparison.
  expect(plan([file(`Sea: ${blue}, ${red}`)], list)).toEqual({
    titles: [],
    reasons: ['duplicate'],
  });
  // Equal colours alone make no duplicate; the title has to match too.
  expect(plan([file(`Lake: ${blue}, ${red}`)], list).reasons).toEqual(['new']);
});

test('a title that is taken gets a number, also by a file of the same import', () => {
  const list = cards(`Sea: ${red}`, `Sea 1: ${red}`);
  // Read from the end, as the plan does: the last 'Lake' keeps its title and the one before it
  // becomes 'Lake 1'. 'Sea' and 'Sea 1' are taken, so the later 'Sea' file gets 2 and the earlier
  // one 3.
  const files = [file('Sea: 1 1 1'), file('Sea: 2 2 2'), file('Lake: 1 1 1'), file('Lake: 2 2 2')];
  expect(plan(files, list)).toEqual({
    titles: ['Sea 3', 'Sea 2', 'Lake 1', 'Lake'],
    reasons: ['Sea 3', 'Sea 2', 'Lake 1', 'new'],
  });
  // Of two equal files the last is kept, because it is planned first.
  expect(plan([file(`Lake: ${red}`), file(`Lake: ${red}`)]).reasons).toEqual(['duplicate', 'new']);
});

test('files that hold no card are told apart, and do not hold up the others', () => {
  // In the order of the expected reasons: an extension that is not supported, a channel above 255,
  // GIMP text under the name of another format, and a good file.
  const files = [
    file(`Sea: ${red}`, 'Sea.txt'),
    file('Sea: 256 0 0'),
    file(`Sea: ${red}`, 'Sea.ase'),
    file(`Sea: ${red}, 1 2 3 Dot`),
  ];
  expect(plan(files).reasons).toEqual(['unsupported', 'corrupt', 'no-palette', 'new']);
  const [card] = planSwatchImport(files, []).added;
  expect(card?.colors.map(color => [oklchToHex(color), color.name])).toEqual([
    ['#ff0000', undefined],
    ['#010203', 'Dot'],
  ]);
});

test('a palette with more colours than a card may bring is left out', () => {
  // The limit itself still passes, and one more is refused. The same red is repeated, so the limit
  // counts entries, not different colours.
  const withColors = (count: number) => file(`Sea ${count}: ${Array(count).fill(red).join(', ')}`);
  expect(plan([withColors(10_000), withColors(10_001)])).toEqual({
    titles: ['Sea 10000'],
    reasons: ['new', 'too-many-colors'],
  });
});
