import { expect, it } from 'vitest';
import { mergeChanges } from './mergeChanges';

const scene = (sceneId: number, selected: boolean, ...names: string[]) => ({
  sceneId,
  selected,
  presets: names.map((name, tableId) => ({ tableId, name })),
});

it.each([
  [
    'keys of a preset',
    { name: 'Mine', keys: { 1: { mode: 1, id: 5 }, 2: { mode: 1, id: 6 }, 3: { mode: 1, id: 7 } } },
    { name: 'Mine', keys: { 1: { mode: 1, id: 8 }, 3: { mode: 1, id: 7 } } },
    { name: 'Ours', keys: { 1: { mode: 2, id: 5 }, 2: { mode: 1, id: 6 }, 3: { mode: 2, id: 7 } } },
    { name: 'Ours', keys: { 1: { mode: 1, id: 8 }, 3: { mode: 2, id: 7 } } },
  ],
  [
    'entries with a number of their own, also where they stand elsewhere now',
    [scene(0, true, 'a', 'b'), scene(1, false, 'c')],
    [scene(1, true, 'c'), scene(0, false, 'a', 'ours')],
    [scene(0, true, 'theirs', 'b'), scene(1, false, 'c', 'new'), scene(2, false)],
    [scene(1, true, 'c', 'new'), scene(0, false, 'theirs', 'ours'), scene(2, false)],
  ],
  [
    'an application selected by each: ours alone is it then',
    [scene(0, true), scene(1, false), scene(2, false)],
    [scene(0, false), scene(1, true), scene(2, false)],
    [scene(0, false), scene(1, false), scene(2, true)],
    [scene(0, false), scene(1, true), scene(2, false)],
  ],
  [
    'an application selected by them alone',
    [scene(0, true), scene(1, false)],
    [scene(0, true), scene(1, false, 'ours')],
    [scene(0, false), scene(1, true)],
    [scene(0, false), scene(1, true, 'ours')],
  ],
  [
    'an application that we have renamed and they have removed, to select another one',
    [scene(0, true, 'a'), scene(1, false)],
    [scene(0, true, 'ours'), scene(1, false)],
    [scene(1, true)],
    [scene(0, false, 'ours'), scene(1, true)],
  ],
  [
    'colours, the newest first',
    { colors: [{ l: 1 }, { l: 2 }, { l: 3 }] },
    { colors: [{ l: 5 }, { l: 1 }, { l: 2 }, { l: 3 }] },
    { colors: [{ l: 4 }, { l: 1 }, { l: 3 }] },
    { colors: [{ l: 5 }, { l: 1 }, { l: 3 }, { l: 4 }] },
  ],
  [
    'entries that are told apart by their names',
    [{ name: 'Turning', items: [1, 2] }],
    [{ name: 'Turning', items: [2] }],
    [{ name: 'Turning', items: [1, 2, 3] }],
    [{ name: 'Turning', items: [2, 3] }],
  ],
  ['a list in which something stands twice', [1, 1], [1, 1, 2], [1, 1, 3], [1, 1, 2]],
  ['what has become something else', { a: { b: 1 } }, { a: { b: 2 } }, { a: [] }, { a: { b: 2 } }],
])('joins what two programs have changed: %s', (_, before, ours, theirs, merged) => {
  expect(mergeChanges(before, ours, theirs)).toEqual(merged);
});

it('leaves a document as it is when nobody else has changed anything', () => {
  const before = { keys: { a: 1, b: 2 }, name: 'old' };
  const after = { name: 'new', keys: { b: 2, a: 1 } };
  expect(JSON.stringify(mergeChanges(before, after, before))).toBe(JSON.stringify(after));
});
