/*
 * Checks the pure functions behind the board, without rendering: the layout of the cards,
 * swapping, reordering and the scale.
 */
import { expect, it } from 'vitest';
import { getBoardScale } from './boardLayout';
import {
  createMappingModulesFromPresetDezuder,
  getPresetDezuderLayout,
  reorderRows,
  swapPresetDezuderByModuleId,
} from './mappingModules';

const card = (type: number, ...items: number[]) => ({ type, items });
const types = (cards: { type: number }[]) => cards.map(({ type }) => type).join(' ');

it('gives every group of keys one card, in the order of the preset', () => {
  // Type 8 comes twice: it keeps its first place but takes the keys of the last entry, 17. Missing
  // types follow in the default order, and of nine unknown ones the ninth finds no slot.
  const layout = getPresetDezuderLayout([card(8, 16), card(5, 0), card(8, 17)]);
  expect(types(layout)).toBe('8 5 1 4 2 6 3 7');
  expect(layout.slice(0, 2)).toEqual([card(8, 17), card(5, 0)]);
  expect(
    types(getPresetDezuderLayout([20, 21, 22, 23, 24, 25, 26, 27, 28].map(t => card(t)))),
  ).toBe('20 21 22 23 24 25 26 27');
});

it('draws cards in one order, whatever their places, and tells equal keys apart', () => {
  // Card 7 is first in the preset and so gets the slot 'top-left', yet it is drawn seventh. The
  // place within the row id separates the two keys 4.
  const modules = createMappingModulesFromPresetDezuder([card(7, 4, 4), card(1, 9)]);
  expect(modules.map(({ id }) => id).join(' ')).toBe('1 4 2 5 6 3 7 8');
  expect(modules.find(({ id }) => id === '7')).toEqual({
    ...{ id: '7', dezuderType: 7, slotId: 'top-left' },
    rows: [
      { id: '7-4-0', keyId: 4 },
      { id: '7-4-1', keyId: 4 },
    ],
  });
});

it.each([
  ['7', '1', '1 7 4 2 5 6 3 8'],
  ['7', '7', '7 1 4 2 5 6 3 8'],
  ['7', '99', '7 1 4 2 5 6 3 8'],
])('exchanges the cards %s and %s', (a, b, order) => {
  // A card swapped with itself or with an unknown id leaves the layout as it was.
  const swapped = swapPresetDezuderByModuleId([card(7, 4), card(1, 9)], a, b);
  expect(types(swapped)).toBe(order);
  expect(swapped.find(({ type }) => type === 7)?.items).toEqual([4]);
});

it.each([
  ['0', '2', 'bottom', [1, 2, 0, 3]],
  ['0', '2', 'top', [1, 0, 2, 3]],
  ['3', '1', 'top', [0, 3, 1, 2]],
  ['1', '1', 'top', undefined],
  ['9', '1', 'top', undefined],
] as const)('puts row %s to row %s, %s', (dragged, target, edge, order) => {
  // In the first case, taking out 0 leaves 1 2 3; row 2 is then at index 1, and 'bottom' inserts
  // at 2. A row dropped on itself finds no target among the others.
  const rows = [0, 1, 2, 3].map(keyId => ({ id: String(keyId), keyId }));
  expect(reorderRows(rows, dragged, target, edge)).toEqual(order);
});

it('makes the cards smaller where they would not fit beside each other', () => {
  // The default layout needs 1024 pixels and the scale stops at 1; mini needs 300 + 2 × (186 + 16)
  // = 704, so 575 gives about 0.82.
  expect(getBoardScale('default', 1388)).toBe(1);
  expect(getBoardScale('mini', 575)).toBeLessThan(1);
});
