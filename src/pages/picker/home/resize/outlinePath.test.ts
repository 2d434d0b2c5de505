/*
 * Checks the outline's path and placement, and the opacity of the resize arrows at the ends of the
 * height range.
 */
import { expect, test } from 'vitest';
import { getResizeCaretOpacity } from './caretOpacity';
import { getColorPickerResizeOutline } from './outlinePath';

test('the outline runs around the panel and out along the rail, which a left rail mirrors', () => {
  const panel = { left: 48, top: 16, width: 248, height: 400 };
  const rail = { left: 296, top: 40, width: 32, height: 112 };
  const right = getColorPickerResizeOutline(panel, rail, 'right');
  expect(right.path).toMatch(/^M 16 0 H 232 A 16 16 0 0 1 248 16 V 24 c .* V 384 A/);
  expect(right.transform).toBe('translate(48 16)');
  // Mirroring keeps the path and moves the origin to the panel's right side: 48 + 248 = 296.
  const left = getColorPickerResizeOutline(panel, { ...rail, left: 16 }, 'left');
  expect(left).toEqual({ path: right.path, transform: 'translate(296 16) scale(-1 1)' });

  const plain = getColorPickerResizeOutline(panel, { ...rail, height: 0 }, 'right').path;
  expect(plain).toMatch(/^M 16 0 H 232 A 16 16 0 0 1 248 16 V 384 A/);
  // A height of 20 limits the corner radius to half of it, 10.
  expect(getColorPickerResizeOutline({ ...panel, height: 20 }, null, 'right').path).toMatch(
    /^M 10 0/,
  );
});

// The range has 1 px of tolerance at both ends: 225 still counts as the minimum of 224, and 447
// already as the maximum of 448.
test.each([
  ['top', 224, { up: 1, down: 0.2 }],
  ['bottom', 225, { up: 0.2, down: 1 }],
  ['top', 447, { up: 0.2, down: 1 }],
  ['bottom', 448, { up: 1, down: 0.2 }],
  ['top', 300, { up: 1, down: 1 }],
] as const)('the %s edge of a panel of %d px shows where it can go', (edge, height, opacity) => {
  expect(getResizeCaretOpacity(edge, height, { minimum: 224, maximum: 448 })).toEqual(opacity);
});
