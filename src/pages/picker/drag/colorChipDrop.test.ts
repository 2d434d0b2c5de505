/*
 * Checks where a chip over a swatch card's grid would land, and where the card then opens a gap.
 * The grid cases go through `dropAt`, which fixes the grid and binds it to card 3, so a case gives
 * just an offset and, where it matters, a source or colour count. The gap cases pass plain indexes
 * straight to the ghost functions.
 */
import { describe, expect, test } from 'vitest';
import type { ColorChip } from './colorChipDragData';
import {
  getColorChipInsertGhostIndex,
  getSwatchCardReorderGhostIndex,
  resolveColorChipDropTarget,
} from './colorChipDrop';

const fromHistory: ColorChip = { sourceKind: 'history', hex: '#ff0000' };
const fromCard = (cardIndex: number): ColorChip => ({
  sourceKind: 'swatch-card',
  hex: '#ff0000',
  cardIndex,
  colorIndex: 1,
});

/** A grid of ten 20 px cells in each row at (100, 50), 10 px wider than its cells. */
function dropAt(x: number, y: number, { source = fromHistory, colorCount = 5 } = {}) {
  return resolveColorChipDropTarget({
    source,
    boundCardIndex: 3,
    colorCount,
    pointerX: 100 + x,
    pointerY: 50 + y,
    gridRect: { left: 100, top: 50, right: 310, bottom: 90 },
    columns: 10,
    hotZone: 20,
  });
}

describe('a chip over the grid of a card', () => {
  test.each([
    ['the first cell', 0, 0, { kind: 'insert', index: 0 }],
    ['the third colour', 59.9, 19, { kind: 'insert', index: 2 }],
    ['a free cell', 150, 5, { kind: 'append', index: 5 }],
    ['the row below the colours', 5, 30, { kind: 'append', index: 5 }],
    ['the right edge', 210, 5, null],
    ['the bottom edge', 5, 40, null],
    ['the left side', -1, 5, null],
  ])('%s', (_, x, y, expected) => {
    expect(dropAt(x, y)).toEqual(expected);
  });

  test('right of the last column it belongs to the last column', () => {
    // 205 / 20 gives column 10, which is cut to 9. With 15 colours an uncut 10 would pass as the
    // first colour of the second row.
    expect(dropAt(205, 5, { colorCount: 15 })).toEqual({ kind: 'insert', index: 9 });
  });

  test('lands behind the hovered colour when it comes from this card, before it from another', () => {
    expect(dropAt(65, 5, { source: fromCard(3) })).toEqual({ kind: 'reorder', index: 4 });
    expect(dropAt(65, 5, { source: fromCard(2) })).toEqual({ kind: 'insert', index: 3 });
  });
});

// From 1 to insert index 4 the colour ends at 3, as taking it out moves the later ones up; insert
// indexes 1 and 2 both leave it in place.
test.each([
  ['onto the fourth colour', 5, 1, 4, 3],
  ['onto itself', 5, 1, 2, 1],
  ['before itself', 5, 1, 1, 1],
  ['to the front', 5, 3, 0, 0],
  ['to the end', 5, 0, 5, 4],
  ['from a place that is gone', 5, 5, 0, -1],
  ['behind the end', 5, 1, 6, -1],
])('a colour moved %s opens its gap there', (_, count, from, insert, expected) => {
  expect(getSwatchCardReorderGhostIndex(count, from, insert)).toBe(expected);
});

test('a colour from elsewhere opens a gap where it lands, one of this card does not', () => {
  const gap = (source: ColorChip, index: number) =>
    getColorChipInsertGhostIndex(source, 3, 5, { kind: 'insert', index });
  // An index equal to the count is still a gap, behind the last colour; 6 is beyond it.
  expect(gap(fromHistory, 5)).toBe(5);
  expect(gap(fromCard(2), 0)).toBe(0);
  expect(gap(fromCard(3), 0)).toBe(-1);
  expect(gap(fromHistory, 6)).toBe(-1);
  expect(getColorChipInsertGhostIndex(fromHistory, 3, 5, null)).toBe(-1);
});
