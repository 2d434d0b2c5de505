import type { Rgb } from '../../common/color/spaces';
import type { SwatchImagePixels } from './records';

/** The mean colour of a mosaic cell; its weight counts the pixels, clear ones less. */
export interface SwatchImageSample extends Rgb {
  weight: number;
  cellIndex: number;
}

/** Cells that are all but clear give no sample. */
const MIN_WEIGHT = 0.5;

export function sampleMosaicCells({ width, height, data }: SwatchImagePixels, blockSize: number) {
  const across = Math.max(1, Math.ceil(width / blockSize));
  const down = Math.max(1, Math.ceil(height / blockSize));
  const samples: SwatchImageSample[] = [];

  for (let cellIndex = 0; cellIndex < across * down; cellIndex++) {
    const left = (cellIndex % across) * blockSize;
    const top = Math.floor(cellIndex / across) * blockSize;
    const right = Math.min(left + blockSize, width);
    const bottom = Math.min(top + blockSize, height);
    let r = 0;
    let g = 0;
    let b = 0;
    let weight = 0;
    for (let y = top; y < bottom; y++) {
      for (let at = 4 * (y * width + left); at < 4 * (y * width + right); at += 4) {
        const alpha = (data[at + 3] as number) / 255;
        r += (data[at] as number) * alpha;
        g += (data[at + 1] as number) * alpha;
        b += (data[at + 2] as number) * alpha;
        weight += alpha;
      }
    }
    if (weight < MIN_WEIGHT) continue;
    samples.push({ r: r / weight, g: g / weight, b: b / weight, weight, cellIndex });
  }
  return { samples, across, down };
}

const MAX_KMEANS_SAMPLES = 12_000;

/** Picks evenly, in the samples' order, heavy ones more often. */
export function capSamples(
  samples: readonly SwatchImageSample[],
  random: () => number,
): readonly SwatchImageSample[] {
  if (samples.length <= MAX_KMEANS_SAMPLES) return samples;
  const stride = samples.reduce((sum, { weight }) => sum + weight, 0) / MAX_KMEANS_SAMPLES;
  const picked: SwatchImageSample[] = [];
  let target = random() * stride;
  let sum = 0;
  for (const sample of samples) {
    sum += sample.weight;
    while (sum >= target && picked.length < MAX_KMEANS_SAMPLES) {
      picked.push(sample);
      target += stride;
    }
  }
  return picked;
}

/** Colours that differ by less than 8 in every channel may count as one. */
export function countDistinctColors(samples: readonly SwatchImageSample[]): number {
  const coarse = (channel: number) => Math.round(channel) >> 3;
  return new Set(samples.map(({ r, g, b }) => (coarse(r) << 10) | (coarse(g) << 5) | coarse(b)))
    .size;
}
