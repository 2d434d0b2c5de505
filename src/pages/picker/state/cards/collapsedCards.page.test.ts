/*
 * Checks how folded card places are read and written per preset, with raw values put into the test
 * transport's signals. Reading joins two of them, the current preset and the stored map; writing
 * goes through the shared snapshot. Both outlive a test, so they are emptied before each one.
 */
import { beforeEach, expect, test } from 'vitest';
import { testTransport } from '../../../../bridge/testTransport';
import {
  readSwatchCardCollapsedState,
  setSwatchCardCollapsedIndexes,
  swatchCardCollapsedSnapshot,
} from './collapsedCards';

const key = 'store.swatch-card-collapsed';
const { signals } = testTransport;

beforeEach(() => {
  signals.clear();
  swatchCardCollapsedSnapshot.value = {};
});

// Zero is a valid table id. A negative number or a text fails the schema, and so does a missing
// preset.
test.each([
  [{ content: { tableId: 12 } }, '12'],
  [{ content: { tableId: 0 } }, '0'],
  [{ content: { tableId: -1 } }, 'unknown'],
  [{ content: { tableId: '12' } }, 'unknown'],
  [undefined, 'unknown'],
])('the preset %j has the key %s', async (preset, presetKey) => {
  signals.set('file.preset', preset);
  expect((await readSwatchCardCollapsedState()).presetKey).toBe(presetKey);
});

// With no preset set, the list under 'unknown' is read. In the second row that is a 3, not a list,
// so it is dropped, and the list under 5 belongs to another preset. An array as the whole map is
// refused, which leaves the empty snapshot.
test.each([
  [{ unknown: [0, 2, -1, 1.5, 'a'] }, [0, 2]],
  [{ unknown: 3, 5: [1] }, []],
  [[1, 2], []],
])('of %j only places of cards are taken', async (stored, indexes) => {
  signals.set(key, stored);
  expect((await readSwatchCardCollapsedState()).indexes).toEqual(new Set(indexes));
});

test('cards stay folded for their own preset', async () => {
  signals.set('file.preset', { content: { tableId: 7 } });
  setSwatchCardCollapsedIndexes('7', new Set([3, 1]));
  setSwatchCardCollapsedIndexes('8', [2]);
  const snapshot = swatchCardCollapsedSnapshot.peek();
  expect(snapshot).toEqual({ 7: [1, 3], 8: [2] });
  await expect.poll(readSwatchCardCollapsedState).toEqual({
    presetKey: '7',
    indexes: new Set([1, 3]),
  });

  // Neither call changes anything: the first list equals the stored one, and an empty list equals
  // the default for the absent '9'. The same object must therefore remain.
  setSwatchCardCollapsedIndexes('7', [1, 3]);
  setSwatchCardCollapsedIndexes('9', []);
  expect(swatchCardCollapsedSnapshot.peek()).toBe(snapshot);
  setSwatchCardCollapsedIndexes('7', []);
  expect(swatchCardCollapsedSnapshot.peek()).toEqual({ 8: [2] });
});
