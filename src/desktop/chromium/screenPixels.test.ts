import { expect, test } from 'vitest';
import { roundScaleFactor, toLogical, toScreen } from './screenPixels';

test.each([96, 108, 110, 120, 144, 168, 192, 216])(
  'at %d dots per inch, every place and size comes back from the screen as it was',
  dotsPerInch => {
    const scaleFactor = roundScaleFactor(dotsPerInch / 96);
    for (let length = 1; length < 3000; length += 7) {
      const area = { x: length - 1500, y: -length, width: length, height: length + 7 };
      expect(toLogical(toScreen(area, scaleFactor), scaleFactor)).toEqual(area);
    }
  },
);
