import { clamp } from '../../common/color/clamp';
import type { Rgb } from '../../common/color/spaces';
import { createSeededRandom } from '../../common/createSeededRandom';
import { clusterColors } from './clusterColors';
import type { SwatchImagePixels, SwatchImageRecognitionResult } from './records';
import { capSamples, countDistinctColors, sampleMosaicCells } from './samples';
import { sortColorsForPresentation } from './sortColorsForPresentation';
import { findNearest } from './squaredDistance';

export const SWATCH_IMAGE_IMPORT_MAX_COLORS = 30;
const MAX_BLOCK_SIZE = 100;
const SAMPLE_SEED = 0x01234567;

/**
 * The colours of a picture, null when it is clear. The same picture always gives the same ones: a
 * painter who moves the slider back finds what was there.
 */
export async function recognizeSwatchImagePixels(
  pixels: SwatchImagePixels,
  blockSize: number,
  onProgress: (ratio: number) => void,
): Promise<SwatchImageRecognitionResult | null> {
  onProgress(0);
  const side = clamp(Math.round(blockSize), 1, MAX_BLOCK_SIZE);
  const { samples, across, down } = sampleMosaicCells(pixels, side);
  if (samples.length === 0) return null;
  await sleepToNextFrame();
  onProgress(0.3);

  const capped = capSamples(samples, createSeededRandom(SAMPLE_SEED));
  const count = Math.min(SWATCH_IMAGE_IMPORT_MAX_COLORS, countDistinctColors(capped));
  await sleepToNextFrame();
  onProgress(0.32);

  const colors = await clusterColors(capped, count, share => {
    onProgress(0.32 + 0.68 * share);
    return sleepToNextFrame();
  });
  const cells = new Uint8Array(3 * across * down);
  for (const sample of samples) {
    const { r, g, b } = colors[findNearest(sample, colors)] as Rgb;
    cells.set([r, g, b], 3 * sample.cellIndex);
  }
  onProgress(1);
  return {
    colors: sortColorsForPresentation(colors),
    mosaic: { width: across, height: down, cells },
  };
}

/** Lets the worker send what it has to say. */
function sleepToNextFrame(): Promise<void> {
  return new Promise(resolve => setTimeout(resolve));
}
