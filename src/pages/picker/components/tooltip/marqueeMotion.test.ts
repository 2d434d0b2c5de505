/*
 * Checks the running time: (200 + 24) / 40 gives 5.6 seconds, while (60 + 24) / 40 is raised to 3.
 */
import { expect, test } from 'vitest';
import { getMarqueeDuration } from './marqueeMotion';

test.each([
  ['a text as wide as its box', 50, 50, null],
  ['half a pixel too much', 50.5, 50, null],
  ['a short text in a narrow box', 60, 50, 3],
  ['a long text', 200, 124, 5.6],
])('%s', (_, textWidth, boxWidth, seconds) => {
  expect(getMarqueeDuration(textWidth, boxWidth)).toBe(seconds);
});
