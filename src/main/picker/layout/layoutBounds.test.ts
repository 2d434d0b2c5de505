import { describe, expect, test } from 'vitest';
import type { Rectangle } from '../../../common/geometry';
import type { ColorPickLayoutMetrics } from '../../../common/picker/windowRecords';
import { type LayoutInput, resolveLayoutBounds, resolveLayoutTransition } from './layoutBounds';

const workArea = { x: 0, y: 0, width: 1920, height: 1040 };
const window = (x: number, y: number, width: number, height: number): Rectangle => {
  return { x, y, width, height };
};
const metrics = (
  contentHeight: number,
  more: Partial<ColorPickLayoutMetrics> = {},
): ColorPickLayoutMetrics => ({ contentWidth: 260, contentHeight, layoutMode: 'work', ...more });

const layOut = (
  currentBounds: Rectangle,
  wanted: ColorPickLayoutMetrics,
  more: Partial<LayoutInput> = {},
) => resolveLayoutBounds({ currentBounds, workArea, metrics: wanted, ...more });

test.each([
  ['work minimum', metrics(100), workArea, 260, 192],
  ['edit minimum', metrics(100, { layoutMode: 'edit' }), workArea, 260, 486],
  ['the page’s own minimum', metrics(20, { minContentHeight: 50 }), workArea, 260, 50],
  ['wider than the area', metrics(300, { contentWidth: 4000 }), workArea, 1904, 300],
  ['no number', metrics(300, { contentWidth: Number.NaN }), workArea, 1, 300],
  ['a low area', metrics(100), { ...workArea, height: 150 }, 260, 150],
])('size: %s', (_, wanted, area, width, height) => {
  const bounds = layOut(window(100, 0, 260, 300), wanted, { workArea: area });
  expect(bounds).toMatchObject({ width, height });
});

describe('the edge that stays put', () => {
  test.each<[string, Partial<LayoutInput>, from: Rectangle, height: number, y: number]>([
    ['top', {}, window(100, 600, 260, 300), 400, 600],
    ['remembered top', { edgeScreenY: 580 }, window(100, 600, 260, 300), 400, 580],
    ['bottom', { shrinkAnchor: 'bottom', edgeScreenY: 900 }, window(100, 600, 260, 300), 400, 500],
    ['bottom, up to the top', { shrinkAnchor: 'bottom' }, window(100, 50, 260, 300), 400, 0],
    ['centre growing', { shrinkAnchor: 'center' }, window(100, 600, 260, 300), 305, 597],
    ['centre shrinking', { shrinkAnchor: 'center' }, window(100, 600, 260, 305), 300, 603],
    [
      'remembered centre',
      { shrinkAnchor: 'center', centerScreenY: 700 },
      window(100, 0, 260, 305),
      301,
      550,
    ],
    ['top, as far as the area allows', {}, window(100, 900, 260, 100), 300, 740],
  ])('%s', (_, anchor, from, height, y) => {
    expect(layOut(from, metrics(height), anchor)).toEqual(window(100, y, 260, height));
  });
});

test('keeps a gap to the sides of the work area, unless the window stands closer already', () => {
  const xFrom = (x: number, contentWidth = 260) =>
    layOut(window(x, 0, 260, 300), metrics(300, { contentWidth })).x;
  expect([xFrom(20), xFrom(1600, 360), xFrom(500, 1904)]).toEqual([20, 1552, 8]);
  expect([xFrom(0), xFrom(3), xFrom(1660), xFrom(1660, 360)]).toEqual([0, 3, 1660, 1560]);
});

test('the panel stays in view while its transparent band rises above the work area', () => {
  const band = metrics(400, {
    visibleContentHeight: 300,
    visibleContentOffsetY: 40,
    visibleContentAnchor: 'top',
  });
  expect(layOut(window(100, -30, 260, 400), band).y).toBe(-30);
  expect(layOut(window(100, -70, 260, 400), band).y).toBe(-40);
  expect(layOut(window(100, 1000, 260, 400), band).y).toBe(700);
});

test('a panel at the bottom of its window grows up to the top of the area, never below itself', () => {
  const panel = (visibleContentHeight: number) =>
    metrics(800, { visibleContentHeight, visibleContentAnchor: 'bottom' });
  const grow = (bottom: number) =>
    layOut(window(100, 100, 260, 300), panel(350), { shrinkAnchor: 'bottom', edgeScreenY: bottom });
  expect(grow(900)).toEqual(window(100, 100, 260, 800));
  expect(grow(500)).toEqual(window(100, 0, 260, 500));
  expect(grow(300)).toEqual(window(100, 0, 260, 350));
});

test('editing and back: the window returns to its work place unless the user moved it', () => {
  const edit = metrics(600, { layoutMode: 'edit' });
  const atWork = window(100, 700, 260, 300);
  const transition = (
    currentBounds: Rectangle,
    wanted: ColorPickLayoutMetrics,
    editExpansion?: Parameters<typeof resolveLayoutTransition>[0]['editExpansion'],
  ) =>
    resolveLayoutTransition({
      currentBounds,
      workArea,
      metrics: wanted,
      editExpansion,
    });

  const first = transition(atWork, edit);
  expect(first.bounds).toEqual(window(100, 440, 260, 600));
  const second = transition(first.bounds, { ...edit, contentHeight: 700 }, first.editExpansion);
  expect(second.bounds.y).toBe(340);
  expect(second.editExpansion).toMatchObject({ workX: 100, workY: 700 });

  expect(transition({ ...second.bounds, y: 341 }, metrics(300), second.editExpansion)).toEqual({
    bounds: atWork,
  });
  const moved = transition({ ...second.bounds, y: 20 }, metrics(300), second.editExpansion);
  expect(moved).toEqual({ bounds: window(100, 20, 260, 300) });
});
