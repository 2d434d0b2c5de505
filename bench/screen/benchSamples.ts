import { bench } from 'vitest';

/** Shows what was measured already, in milliseconds, as a row of its own. */
export function benchSamples(name: string, samples: readonly number[]): void {
  let time = 0;
  let count = 0;
  bench(
    name,
    () => {
      time += samples[count % samples.length] ?? 0;
      count += 1;
    },
    { now: () => time, time: 0, iterations: samples.length, warmupTime: 0, warmupIterations: 0 },
  );
}
