import { expect, test } from 'vitest';
import type { VisibleWorkContent } from '../../registry/pickers';
import {
  resolveBottomAnchoredPinCollapseBounds,
  resolveColorPickTopBandedDragPosition,
  resolveVisibleWorkBounds,
  shouldCollapsePinnedPanelTopBand,
  shouldSnapPinnedPanelToTop,
} from './visibleContent';

const windowBounds = { x: 10, y: 100, width: 260, height: 400 };
const top = (offsetY: number, height = 300): VisibleWorkContent => {
  return { height, offsetY, anchor: 'top' };
};

test.each<[VisibleWorkContent, y?: number]>([
  [top(40), 140],
  [top(-5), 100],
  [top(150), 200],
  [{ height: 300, offsetY: -20, anchor: 'center' }, 130],
  [{ height: 300, offsetY: 40, anchor: 'bottom' }, 200],
  [top(40, 400)],
])('%o shows at %s', (visibleContent, y) => {
  const panel = resolveVisibleWorkBounds({ windowBounds, visibleContent });
  expect(panel).toEqual(y && { x: 10, y, width: 260, height: 300 });
});

test('a panel is raised to the top edge when only its band touches it', () => {
  const workArea = { x: 0, y: 99, width: 1000, height: 900 };
  const isRaised = (visibleContent: VisibleWorkContent, areaTop = 99) =>
    shouldSnapPinnedPanelToTop({
      windowBounds,
      workArea: { ...workArea, y: areaTop },
      visibleContent,
    });
  expect(isRaised(top(16))).toBe(true);
  expect(isRaised(top(1), 101)).toBe(false);
  expect(isRaised(top(16), 98)).toBe(false);
  expect(isRaised({ ...top(16), anchor: 'bottom' })).toBe(false);
});

test('a window too short for its band collapses it', () => {
  const collapses = (height: number, visibleContent = top(40)) =>
    shouldCollapsePinnedPanelTopBand({
      plannedBounds: { ...windowBounds, height },
      visibleContent,
    });
  expect([collapses(340), collapses(339), collapses(300)]).toEqual([false, true, true]);
  expect(collapses(300, top(0))).toBe(false);
});

test('a drag takes a shallow band anywhere and stops a deep one at the panel', () => {
  const drag = (bandOffsetY: number) =>
    resolveColorPickTopBandedDragPosition({ x: 1.6, y: -500, bandOffsetY, workAreaTop: 0 });
  expect([drag(16), drag(17)]).toEqual([
    { x: 2, y: -500 },
    { x: 2, y: -17 },
  ]);
});

test.each([
  ['keeps the panel where it is', 90, 200, 10, { y: 180, height: 220 }],
  ['the panel is too near to the top', 11, 200, 10],
  ['just far enough', 11.5, 200, 10, { y: 102, height: 220 }],
  ['not shorter by more than a pixel', 90, 379, 10],
  ['shorter by two', 90, 378, 10, { height: 398 }],
  ['no panel', 90, 0, 10],
])('collapse to the panel: %s', (_, panelTop, panelHeight, shadowMargin, expected?: object) => {
  const bounds = resolveBottomAnchoredPinCollapseBounds({
    windowBounds,
    panelTop,
    panelHeight,
    shadowMargin,
  });
  if (expected) expect(bounds).toMatchObject(expected);
  else expect(bounds).toBeUndefined();
});
