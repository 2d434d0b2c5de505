import { describe, expect, test } from 'vitest';
import { colorPickDevicePixelQuantum } from '../../../common/devicePixelQuantum';
import type { VisibleWorkContent } from '../../registry/pickers';
import { resolveColorPickDragBoundsKeepingSize, snapBoundsToDevicePixels } from './devicePixels';
import {
  clampInside,
  clampPanelInside,
  isBoundsVisible,
  resolveDragBounds,
  shouldPullInside,
} from './keepInView';

const workArea = { x: 0, y: 0, width: 1920, height: 1040 };
const window = (x: number, y: number, width = 300, height = 400) => ({ x, y, width, height });
const panel: VisibleWorkContent = { height: 300, offsetY: 40, anchor: 'top' };

describe('device pixels', () => {
  test('the quantum spans whole device pixels', () => {
    const scales = [1, 2, 1.5, 2.5, 1.25, 1.75, 2.25, 1.2, 1.1, 0, -1, Number.NaN];
    expect(scales.map(colorPickDevicePixelQuantum)).toEqual([1, 1, 2, 2, 4, 4, 4, 5, 1, 1, 1, 1]);
  });

  test.each([
    [1.25, window(101, 57, 301, 199), window(100, 56, 304, 200)],
    [2, window(101.5, 57, 301, 199), window(102, 57, 301, 199)],
    [1.5, window(-3, -4, 1, 0), window(-4, -4, 2, 2)],
  ])('bounds at scale %d', (scale, bounds, snapped) => {
    expect(snapBoundsToDevicePixels(bounds, scale)).toEqual(snapped);
  });

  test('a drag never changes the size', () => {
    const drag = { ...window(103.4, 9.6, 301, 199), scaleFactor: 1.25 };
    expect(resolveColorPickDragBoundsKeepingSize(drag)).toEqual(window(100, 8, 301, 199));
  });
});

test('touching a work area is not being visible on it', () => {
  expect(isBoundsVisible(window(-300, 0), [workArea])).toBe(false);
  expect(isBoundsVisible(window(-299, 0), [workArea])).toBe(true);
});

test.each([
  ['one pixel beyond the edge', window(1621, 641), undefined, false],
  ['two pixels beyond the right edge', window(1622, 100), undefined, true],
  ['above the top only', window(100, -40), undefined, false],
  ['above the top and beyond the left', window(-2, -40), undefined, true],
  ['below the bottom', window(100, 680), undefined, true],
  ['a band above the top, the panel inside', window(100, -40), panel, false],
  ['the panel above the top', window(100, -42), panel, true],
  ['transparent rest below the bottom', window(100, 700), panel, false],
])('pulled in or not: %s', (_, bounds, visibleContent, isPulled) => {
  expect(shouldPullInside(bounds, workArea, visibleContent)).toBe(isPulled);
});

test('clamping keeps the panel in view, or the top left corner of what does not fit', () => {
  const clamped = clampPanelInside(window(1900, -90), workArea, panel);
  expect(clamped).toEqual({ x: 1620, y: -40 });
  const low = clampPanelInside(window(-5, 900), workArea, panel);
  expect(low).toEqual({ x: 0, y: 700 });
  const area = { x: 10, y: 20, width: 200, height: 300 };
  expect(clampInside(window(50, 50), area)).toEqual({ x: 10, y: 20 });
});

test('a window under way goes anywhere, a settled one does not', () => {
  const drag = { bounds: window(5000, 10), workArea };
  expect(resolveDragBounds({ ...drag, phase: 'moving' })).toBe(drag.bounds);
  expect(resolveDragBounds({ ...drag, phase: 'settled' }).x).toBe(1620);
});

test('a clamped window never has to be pulled in again', () => {
  const anchors = ['top', 'center', 'bottom'] as const;
  let seed = 1;
  const random = (from: number, to: number) => {
    seed = (seed * 48271) % 2147483647;
    return from + (seed % (to - from + 1));
  };
  for (let round = 0; round < 2000; round++) {
    const bounds = window(random(-3000, 5000), random(-3000, 5000), random(1, 900), random(1, 900));
    const visibleContent = {
      height: random(1, 1000),
      offsetY: random(-50, 500),
      anchor: anchors[random(0, 2)] ?? 'top',
    };
    for (const content of [visibleContent, undefined]) {
      const position = clampPanelInside(bounds, workArea, content);
      const clamped = { ...bounds, ...position };
      if (shouldPullInside(clamped, workArea, content)) {
        expect.fail(JSON.stringify({ bounds, content, clamped }));
      }
    }
  }
});
