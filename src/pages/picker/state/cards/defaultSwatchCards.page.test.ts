/*
 * Draws the picture of each built-in card in a real browser canvas and looks up every colour of
 * the card among its pixels.
 */
import { expect, test } from 'vitest';
import { getColorHistoryColorKey } from '../colors/colorHistory';
import { DEFAULT_SWATCH_CARDS } from './defaultSwatchCards';

const pictures = import.meta.glob<string>('./colorChartImage/*.png', {
  eager: true,
  import: 'default',
});

test.each(DEFAULT_SWATCH_CARDS)('the picture of $title shows all its colours', async card => {
  const image = new Image();
  image.src = pictures[`./${card.image}`] ?? '';
  await image.decode();
  const canvas = new OffscreenCanvas(image.naturalWidth, image.naturalHeight);
  const context = canvas.getContext('2d');
  context?.drawImage(image, 0, 0);
  const pixels = context?.getImageData(0, 0, canvas.width, canvas.height).data ?? [];

  const shown = new Set<string>();
  // Four bytes make a pixel; the fourth, alpha, is left out of the key.
  for (let i = 0; i < pixels.length; i += 4) {
    // Must be spelled just like the keys of getColorHistoryColorKey, or no colour would be found.
    shown.add(`${pixels[i]}|${pixels[i + 1]}|${pixels[i + 2]}`);
  }
  expect(card.colors.map(getColorHistoryColorKey).filter(key => !shown.has(key))).toEqual([]);
});
