/*
 * Pins down where a tab rail stands in a picker window, which tab follows another, and which
 * placements are accepted. The work rail is checked with plain numbers: cursor offset, window
 * height and rail height go in, a top or a bottom comes out. The rail around the cursor is checked
 * by feeding one function's minimum height into another, so the two must agree on the distance
 * kept from the edges. The cases share no state and can run in any order.
 */
import { describe, expect, test } from 'vitest';
import {
  fitColorPickerCenteredTabRailScreenCenter,
  getColorPickerCenteredTabRailPositionStyle,
  getColorPickerCenteredWindowMinimumHeight,
} from './centeredTabRail';
import { getNextColorPickerTabId } from './shownTabs';
import {
  COLOR_PICKER_FIXED_TAB_PLACEMENT,
  isColorPickTabPlacement,
  resolveColorPickerEffectiveTabPlacement,
} from './tabPlacement';
import {
  getColorPickerWorkTabRailCanonicalTop,
  getColorPickerWorkTabRailVerticalStyle,
} from './tabRailPosition';

// With a rail of 160 and an inset of 40, a centred rail wants the cursor's offset less 80, held
// between 40 and the window's height less 200. At 280 of 300 it wants 200 and gets 100. In a
// window of 200 or 100 the lower limit would fall below 40, so the inset at the top wins.
test.each([
  ['center', 30, 300, 40],
  ['center', 150, 300, 70],
  ['center', 280, 300, 100],
  ['center', 280, 200, 40],
  ['bottom', 0, 500, 300],
  ['bottom', 0, 100, 40],
  ['top', 0, 500, 40],
] as const)(
  'a rail at the %s, cursor at %i of %i',
  (verticalAlign, cursorOffsetY, windowHeight, top) => {
    const rail = { verticalAlign, cursorOffsetY, windowHeight, railHeight: 160 };
    expect(getColorPickerWorkTabRailCanonicalTop(rail)).toBe(top);
  },
);

// For `bottom` the style must name `bottom` and not a computed top, so that the rail follows that
// edge when the window's height changes.
test.each([
  ['resident', 'bottom', { top: 40 }],
  ['pinned', 'center', { top: 40 }],
  ['follow-cursor', 'top', { top: 40 }],
  ['follow-cursor', 'bottom', { bottom: 40 }],
  ['follow-cursor', 'center', { top: 70 }],
] as const)(
  'only at the cursor the rail leaves the top: %s, %s',
  (placementMode, verticalAlign, style) => {
    const rail = { verticalAlign, cursorOffsetY: 150, windowHeight: 300, railHeight: 160 };
    expect(getColorPickerWorkTabRailVerticalStyle({ placementMode, ...rail })).toEqual(style);
  },
);

describe('a rail around the cursor', () => {
  // The offset is that of the rail's middle, while the style sets its top: half the rail, 80,
  // comes off first, so 100.5 leaves 20.5.
  test.each([
    [80, '50%'],
    [0, 'calc(50% - 80px)'],
    [100.5, 'calc(50% + 20.5px)'],
  ])('whose middle lies %d px below the window’s', (centerOffsetY, top) => {
    const style = getColorPickerCenteredTabRailPositionStyle({ centerOffsetY, railHeight: 160 });
    expect(style).toEqual({ top });
  });

  test('has room for itself in the smallest window, wherever its middle is', () => {
    for (const centerOffsetY of [-20, 0, 33.3]) {
      const railHeight = 160;
      const height = getColorPickerCenteredWindowMinimumHeight({ centerOffsetY, railHeight });
      // For an offset of -20 the height is 280, so the middle lies at 500 + 140 - 20 = 620. The
      // rail then spans 540 to 700 and keeps 40 from the window's top.
      const screenCenterY = 500 + height / 2 + centerOffsetY;
      const fitted = fitColorPickerCenteredTabRailScreenCenter({
        screenCenterY,
        windowY: 500,
        windowHeight: height,
        railHeight,
      });
      // Fitting may move the middle by half a pixel at most; a larger shift would mean that the
      // minimum height is too small for the rail.
      expect(Math.abs(fitted - screenCenterY)).toBeLessThanOrEqual(0.5);
    }
    const example = { centerOffsetY: -20, railHeight: 160 };
    expect(getColorPickerCenteredWindowMinimumHeight(example)).toBe(280);
  });
});

test('the next tab follows the order and starts again behind the last', () => {
  const tabs = ['a', 'b', 'c'].map(tabId => ({ tabId }));
  const nextOf = (id: string) => getNextColorPickerTabId(tabs, id);
  // An id that is not in the list leads to the first tab, as the last one does.
  expect(['a', 'c', 'unknown'].map(nextOf)).toEqual(['b', 'a', 'a']);
  expect(getNextColorPickerTabId([], 'a')).toBeNull();
});

test('a rail keeps its fixed place in resident windows and while the layout is edited', () => {
  const placement = { side: 'right', verticalAlign: 'center', cursorOffsetY: 5 } as const;
  const resolve = (layoutMode: 'work' | 'edit', windowMode: 'temporary' | 'resident') =>
    resolveColorPickerEffectiveTabPlacement({ layoutMode, windowMode, placement });
  // `toBe` compares identity: the caller's own object comes back, not a copy.
  expect(resolve('work', 'temporary')).toBe(placement);
  expect(resolve('edit', 'temporary')).toBe(COLOR_PICKER_FIXED_TAB_PLACEMENT);
  expect(resolve('work', 'resident')).toBe(COLOR_PICKER_FIXED_TAB_PLACEMENT);
});

test('a placement from outside is checked', () => {
  const good = { side: 'left', verticalAlign: 'top', cursorOffsetY: 0 };
  const { cursorOffsetY: _, ...withoutOffset } = good;
  expect(isColorPickTabPlacement(good)).toBe(true);
  // Infinity is of type number, so a mere `typeof` check of the offset would let it through.
  for (const bad of [
    null,
    'left',
    withoutOffset,
    { ...good, verticalAlign: 'middle' },
    { ...good, cursorOffsetY: Number.POSITIVE_INFINITY },
  ]) {
    expect(isColorPickTabPlacement(bad)).toBe(false);
  }
});
