/*
 * Checks the viewer's sizes for pictures of four shapes, the window being 16 wider and 40 higher
 * than the image each time.
 */
import { expect, test } from 'vitest';
import { computeOriginalImageViewerWindowSize } from './viewerSize';

// For the line, 480 * 2 / 5000 rounds to 0, so its height is raised to 1.
test.each([
  ['square but for the strip at its foot', [1000, 1080], [400, 432], [416, 472]],
  ['upright', [1000, 1500], [320, 480], [336, 520]],
  ['wide', [1600, 900], [480, 270], [496, 310]],
  ['a line', [5000, 2], [480, 1], [496, 41]],
])('a picture that is %s', (_what, [naturalWidth = 0, naturalHeight = 0], image, window) => {
  const size = computeOriginalImageViewerWindowSize({ naturalWidth, naturalHeight });
  expect([size.imageWidth, size.imageHeight]).toEqual(image);
  expect([size.windowWidth, size.windowHeight]).toEqual(window);
});
