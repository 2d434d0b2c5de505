/*
 * Takes one stored history file through its life on a page: loading, mending, adding, removing and
 * overflowing. The steps share one module and one stored signal, so each builds on the list left
 * by the one before.
 */
import { expect, test } from 'vitest';
import { testTransport } from '../../../../bridge/testTransport';
import { hexToColorInfo } from '../../color/colorInfoConversions';
import type { ColorHistoryFile } from './colorHistoryFile';

const red = hexToColorInfo('#ff0000').oklchValue;
const green = hexToColorInfo('#00ff00').oklchValue;
const grays = Array.from({ length: 12 }, (_, index) => ({ l: index / 12, c: 0, h: 0 }));
const stored = () =>
  testTransport.signals.get('file.color-history') as { content: ColorHistoryFile };

// An old file with all that may be wrong in one; the page reads it once, when it loads.
testTransport.signals.set('file.color-history', {
  saveFilePath: 'color-picker',
  saveFileName: 'color-history',
  isLoaded: true,
  content: {
    version: 1,
    colors: [
      hexToColorInfo('#ff0000'),
      { ...red, name: 'Red' },
      'red',
      { originalType: 'HSV' },
      green,
    ],
  },
});
/**
 * Imported only now, since a static import would run before the file above is in place.
 */
const history = await import('./colorHistoryFile');

test('an old file is read, mended and changed', async () => {
  await expect.poll(() => history.colorHistoryIsLoading.value).toBe(false);

  history.normalizeColorHistoryFile();
  // Of five entries two remain: the first two have the same key and count once, and the string and
  // the colour without values can't be read.
  await expect.poll(() => stored().content).toEqual({ version: 2, colors: [red, green] });

  // Red is at the head already, so nothing changes; green moves in front of it in the next step.
  expect(history.commitColorHistoryColor(red)).toBe(false);
  expect(history.commitColorHistoryColor(green)).toBe(true);
  expect(history.removeColorHistoryColor('255|0|0')).toBe(true);
  expect(history.removeColorHistoryColor('255|0|0')).toBe(false);
  await expect.poll(() => stored().content.colors).toEqual([green]);

  for (const gray of grays) history.commitColorHistoryColor(gray);
  // Twelve greys go on top of green. Ten places hold greys 11 down to 2, so green and the two
  // oldest greys drop out.
  expect(history.colorHistoryColors.value).toEqual(grays.slice(2).reverse());
});
