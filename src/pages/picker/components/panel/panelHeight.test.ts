/*
 * Checks the height arithmetic with plain numbers, without rendering a panel. The cases follow a
 * height on its way: content gives a natural height, that gives a range, and a stored height is
 * fitted into the range or adapted to a new one.
 */
import { expect, test } from 'vitest';
import {
  adaptColorPickerTabPanelHeight,
  clampColorPickerPanelHeight,
  getColorPickerAppliedPanelHeight,
  getColorPickerPanelHeightRange,
  getColorPickerPanelMinimumHeight,
  getColorPickerRequestedHeight,
  shouldEnableColorPickerWorkspaceScroll,
} from './panelHeight';
import { getColorPickerPanelSize } from './panelSize';

/**
 * Configured widths, which only name a size level: 212 stands for the small panel, itself 248
 * wide.
 */
const SMALL = 212;
const MEDIUM = 252;
const LARGE = 292;

test('the configured widths lead to their size levels', () => {
  expect([SMALL, 246, 247, MEDIUM, 283, 284, LARGE].map(getColorPickerPanelSize)).toEqual([
    'small',
    'small',
    'medium',
    'medium',
    'medium',
    'large',
    'large',
  ]);
});

// Content adds 40 above and 8 below: 400 gives 448, while 100 gives 148 and is raised to the small
// floor of 192. Six tabs need a rail of 256, more than the large floor of 224.
test.each([
  ['little content', SMALL, 'work', 100, 1, 192],
  ['much content', MEDIUM, 'work', 400, 3, 448],
  ['few tabs', LARGE, 'work', 0, 5, 224],
  ['many tabs', LARGE, 'work', 0, 6, 256],
  ['an edited layout', LARGE, 'edit', 300, 1, 538],
] as const)('natural height of a panel with %s', (_, width, mode, content, tabs, height) => {
  expect(getColorPickerRequestedHeight(width, mode, content, tabs)).toBe(height);
});

test('the user may shrink a panel to half its natural height', () => {
  const range = getColorPickerPanelHeightRange(MEDIUM, 448);
  expect(range).toEqual({ minimum: 224, maximum: 448 });
  // In turn raised to the minimum, rounded, capped, and replaced by the maximum as no number.
  expect(
    [100, 300.4, 900, Number.NaN].map(height => clampColorPickerPanelHeight(height, range)),
  ).toEqual([224, 300, 448, 448]);
  expect(getColorPickerPanelMinimumHeight(MEDIUM, 'work', 448)).toBe(224);
  expect(getColorPickerPanelMinimumHeight(MEDIUM, 'edit', 600)).toBe(600);
});

test('a shrunk tab shows in full while its layout is edited', () => {
  const panel = { panelWidth: MEDIUM, naturalPanelHeight: 448, storedPanelHeight: 300 };
  expect(getColorPickerAppliedPanelHeight({ ...panel, layoutMode: 'work' })).toBe(300);
  expect(getColorPickerAppliedPanelHeight({ ...panel, layoutMode: 'edit' })).toBe(512);
});

// One pixel of rounding still counts as full: 447 reaches 448 - 1, but 446 doesn't. The new range
// is 250 to 500.
test.each([
  ['that was shown in full follows', 447, 448, 500],
  ['that was lower keeps its height', 446, 448, 446],
  ['of unchanged size keeps its height', 448, undefined, 448],
  ['below half the new height grows', 100, undefined, 250],
  ['without a height follows its content', undefined, 448, undefined],
  ['with a senseless height follows its content', -1, 448, undefined],
])('a tab %s', (_, height, previousNaturalPanelHeight, adapted) => {
  expect(
    adaptColorPickerTabPanelHeight({
      height,
      previousNaturalPanelHeight,
      currentPanelWidth: LARGE,
      currentNaturalPanelHeight: 500,
    }),
  ).toBe(adapted);
});

test('the workspace scrolls from two hidden pixels on', () => {
  expect(
    [299, 298, undefined].map(room => shouldEnableColorPickerWorkspaceScroll(300, room)),
  ).toEqual([false, true, false]);
});
