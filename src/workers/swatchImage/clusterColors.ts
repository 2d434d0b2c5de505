import { clamp } from '../../common/color/clamp';
import type { Rgb } from '../../common/color/spaces';
import { createSeededRandom } from '../../common/createSeededRandom';
import type { SwatchImageSample } from './samples';
import { findNearest, squaredDistance } from './squaredDistance';

type Samples = readonly SwatchImageSample[];
/** Gets a share of the whole work, from 0 to 1, and waits until that has been told. */
type Report = (share: number) => Promise<void>;

const SEED = 0x9e3779b9;
const MAX_KMEANS_ITERATIONS = 12;

/** Weighted k-means++: at most `count` colours that stand for all samples, the heaviest first. */
export async function clusterColors(
  samples: Samples,
  count: number,
  report: Report,
): Promise<Rgb[]> {
  const centers = await seedCenters(samples, count, report);
  const assignments = new Int32Array(samples.length);

  let isMoving = true;
  for (let iteration = 0; isMoving && iteration < MAX_KMEANS_ITERATIONS; iteration++) {
    const isReassigned = assignSamples(samples, centers, assignments);
    isMoving = moveCenters(samples, centers, assignments) || isReassigned;
    await report(0.4 + (0.45 * (iteration + 1)) / MAX_KMEANS_ITERATIONS);
  }

  const weights = centers.map(() => 0);
  for (const [index, { weight }] of samples.entries()) {
    const center = assignments[index] as number;
    weights[center] = (weights[center] as number) + weight;
  }
  return centers
    .map((center, index) => ({ center, weight: weights[index] as number }))
    .sort((a, b) => b.weight - a.weight)
    .map(({ center }) => roundColor(center));
}

/** Each new centre is drawn from the samples, those far from the centres so far more likely. */
async function seedCenters(samples: Samples, count: number, report: Report): Promise<Rgb[]> {
  const random = createSeededRandom(SEED);
  const [first] = samples;
  if (!first) return [];
  const centers: Rgb[] = [first];
  const distances = new Float64Array(samples.length).fill(Number.POSITIVE_INFINITY);
  let newest: Rgb = first;

  while (centers.length < count) {
    let total = 0;
    for (const [index, sample] of samples.entries()) {
      // The other centres have been compared before.
      const distance = Math.min(distances[index] as number, squaredDistance(sample, newest));
      distances[index] = distance;
      total += distance * sample.weight;
    }
    if (total <= 0) break;
    let threshold = random() * total;
    const chosen = samples.find((sample, index) => {
      threshold -= (distances[index] as number) * sample.weight;
      return threshold <= 0;
    });
    newest = chosen ?? samples.at(-1) ?? first;
    centers.push(newest);
    await report((0.4 * (centers.length - 1)) / count);
  }
  return centers;
}

/** True when a sample has gone to another centre. */
function assignSamples(samples: Samples, centers: readonly Rgb[], assignments: Int32Array) {
  let isChanged = false;
  for (const [index, sample] of samples.entries()) {
    const nearest = findNearest(sample, centers);
    isChanged ||= assignments[index] !== nearest;
    assignments[index] = nearest;
  }
  return isChanged;
}

/** To the mean of their samples. True when one has gone farther than a step of a channel. */
function moveCenters(samples: Samples, centers: Rgb[], assignments: Int32Array): boolean {
  const sums = centers.map(() => ({ r: 0, g: 0, b: 0, weight: 0 }));
  for (const [index, { r, g, b, weight }] of samples.entries()) {
    const sum = sums[assignments[index] as number];
    if (!sum) continue;
    sum.r += r * weight;
    sum.g += g * weight;
    sum.b += b * weight;
    sum.weight += weight;
  }
  let isMoving = false;
  for (const [index, { r, g, b, weight }] of sums.entries()) {
    if (weight === 0) continue;
    const center = { r: r / weight, g: g / weight, b: b / weight };
    isMoving ||= squaredDistance(center, centers[index] as Rgb) > 1;
    centers[index] = center;
  }
  return isMoving;
}

function roundColor({ r, g, b }: Rgb): Rgb {
  const round = (channel: number) => Math.round(clamp(channel, 0, 255));
  return { r: round(r), g: round(g), b: round(b) };
}
