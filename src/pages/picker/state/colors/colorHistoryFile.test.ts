/*
 * Covers what the reader makes of odd content, and that a history not yet loaded refuses changes.
 */
import { expect, test } from 'vitest';
import { commitColorHistoryColor, sanitizeColorHistoryContent } from './colorHistoryFile';

const grays = Array.from({ length: 12 }, (_, index) => ({ l: index / 12, c: 0, h: 0 }));

// The last column is how many greys survive, counted from the front: twelve stored ones are cut to
// ten.
test.each([
  ['no content', undefined, 0],
  ['a later version', { version: 3, colors: grays }, 0],
  ['colours that are no list', { version: 2, colors: { 0: grays[0] } }, 0],
  ['more colours than there are places', { version: 2, colors: grays }, 10],
])('%s', (_, content, count) => {
  expect(sanitizeColorHistoryContent(content)).toEqual({
    version: 2,
    colors: grays.slice(0, count),
  });
});

test('nothing is written over a file that is not read yet', () => {
  // No file is set up here, so isLoaded is never true and the change is refused before the list is
  // looked at.
  expect(commitColorHistoryColor({ l: 0, c: 0, h: 0 })).toBe(false);
});
