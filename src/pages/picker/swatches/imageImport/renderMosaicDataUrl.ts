import type { SwatchImageMosaic } from '../../../../workers/swatchImage/records';

/** A pixel for each cell; the empty text when there is nothing to draw on. */
export function renderMosaicDataUrl({ width, height, cells }: SwatchImageMosaic): string {
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  const context = canvas.getContext('2d');
  if (!context) return '';
  const image = context.createImageData(width, height);
  for (let cell = 0; cell < width * height; cell++) {
    image.data.set(cells.subarray(3 * cell, 3 * cell + 3), 4 * cell);
    image.data[4 * cell + 3] = 255;
  }
  context.putImageData(image, 0, 0);
  return canvas.toDataURL();
}
