/*
 * Checks which picture stands for a component: the hidden colour panel goes by mode, theme and
 * size, the other types by their name alone, with the wheel for names that are not known.
 */
import { expect, test } from 'vitest';
import { getComponentPlaceholder } from './componentPlaceholders';

test('the hidden colour panel has a picture for each mode, theme and size', () => {
  const pictures = (['full-gamut', 'hidden-gamut'] as const).flatMap(mode =>
    (['dark', 'light'] as const).flatMap(theme =>
      (['small', 'medium', 'large'] as const).map(size => {
        const picture = getComponentPlaceholder('hidden-color-panel', theme, mode, size);
        expect(picture).toContain(`${mode}-panel-${theme}-${size}`);
        return picture;
      }),
    ),
  );
  // Two modes, two themes and three sizes make 12; a smaller set means that two combinations share
  // a picture.
  expect(new Set(pictures).size).toBe(12);
});

test('components that look alike share a picture; unknown ones get the wheel', () => {
  expect(getComponentPlaceholder('vhsv-slider')).toBe(getComponentPlaceholder('hsv-slider'));
  expect(getComponentPlaceholder('swatch-card')).toBe(getComponentPlaceholder('history'));
  expect(getComponentPlaceholder('foo')).toBe(getComponentPlaceholder('color-wheel'));
});
