/*
 * Computes a window's corner for a fixed cursor, then feeds that corner back in as the window
 * bounds, so position and tab rail are checked as one chain. Index fallbacks and pinned windows
 * are checked apart.
 */
import { expect, test } from 'vitest';
import {
  type ColorPickOpenDirection,
  computeColorPickWindowPosition,
  resolveColorPickOpenDirection,
  resolveColorPickPinnedTabPlacement,
  resolveColorPickTabPlacement,
} from './openDirection';

const mouse = { x: 1000, y: 500 };
const size = { width: 200, height: 300 };
/**
 * Differs from half the size, 100 and 150, so a result shows which of the two was used.
 */
const centerOffset = { x: 90, y: 120 };

// TOP_LEFT gives x = 1000 - 200 - 50 = 750 and y = 500 - 300 - 50 = 150. LEFT has the wider gap of
// 70 and takes y = 500 - 120 from the offset.
test.each<[ColorPickOpenDirection, x: number, y: number, side: string, verticalAlign: string]>([
  ['TOP', 900, 130, 'right', 'bottom'],
  ['BOTTOM', 900, 570, 'right', 'top'],
  ['LEFT', 730, 380, 'left', 'center'],
  ['RIGHT', 1070, 380, 'right', 'center'],
  ['TOP_LEFT', 750, 150, 'left', 'bottom'],
  ['TOP_RIGHT', 1050, 150, 'right', 'bottom'],
  ['BOTTOM_LEFT', 750, 550, 'left', 'top'],
  ['BOTTOM_RIGHT', 1050, 550, 'right', 'top'],
  ['CENTER', 910, 380, 'right', 'center'],
])('%s of the cursor', (direction, x, y, side, verticalAlign) => {
  const position = computeColorPickWindowPosition({ mouse, size, direction, centerOffset });
  expect(position).toEqual({ x, y });
  const placement = resolveColorPickTabPlacement({
    direction,
    mouse,
    windowBounds: { ...position, ...size },
  });
  expect(placement).toEqual({ side, verticalAlign, cursorOffsetY: 500 - y, windowY: y });
});

test('a direction that does not exist opens to the upper right', () => {
  // A missing index counts as 5; 9 and -1 lie outside the list and fall back.
  for (const index of [undefined, null, 9, -1, 5]) {
    expect(resolveColorPickOpenDirection(index)).toBe('TOP_RIGHT');
  }
});

test('a pinned window turns its tab rail with the open direction, keeping the record if it can', () => {
  const placement = { side: 'left', verticalAlign: 'top', cursorOffsetY: 30 } as const;
  expect(resolveColorPickPinnedTabPlacement(placement, undefined)).toBe(placement);
  // 6 is BOTTOM_LEFT, which already means left and top, so the same object must come back.
  expect(resolveColorPickPinnedTabPlacement(placement, 6)).toBe(placement);
  expect(resolveColorPickPinnedTabPlacement(placement, 0)).toEqual({
    side: 'right',
    verticalAlign: 'bottom',
    cursorOffsetY: 30,
  });
});
